/*
 * Picks one recogniser on import: the native module where there is one, otherwise whatever
 * `createRecogniser` gives. Handwriting is offered from that same object, and only if it has all
 * three handwriting functions; callers must expect null from both.
 */
import { optionalNativeModule } from './nativeModules';
import { createRecogniser } from './recogniser/recogniser';
import type { HandwritingRecogniser, HanziRecognition } from './recogniser/recogniserTypes';

const readsInk = (module: HanziRecognition): module is HanziRecognition & HandwritingRecogniser =>
  [
    module.isHandwritingModelDownloadedAsync,
    module.downloadHandwritingModelAsync,
    module.recognizeHandwritingAsync,
  ].every((operation) => typeof operation === 'function');

/** Reads characters on the phone itself; null where nothing can. */
export const hanziRecognition: HanziRecognition | null =
  optionalNativeModule<HanziRecognition>('HanziRecognition') ?? createRecogniser();

export const hanziHandwriting: HandwritingRecogniser | null =
  hanziRecognition && readsInk(hanziRecognition) ? hanziRecognition : null;
