/*
 * Builds the browser's recogniser, with a trial switch that can leave it out, limit it to photos
 * or make its calls fail. Photos are not really read: preparing one takes the symbols written in
 * the source file and holds them under the copy's address, and recognising looks them up there.
 * Handwriting runs the shared code over a model kept in IndexedDB.
 */
import { Asset } from 'expo-asset';
import { createStore, get, set } from 'idb-keyval';
import { files } from '../files';
import { trialSwitch } from '../trialSwitches';
import { MODEL_BYTES, MODEL_NAME, modelAsset } from './generated/modelFile';
import { createHandwriting, type ModelStore } from './handwriting';
import { preparePhoto } from './preparePhoto';
import type { HanziRecognition, PhotoRecogniser, RecognizedSymbol } from './recogniserTypes';
import { readSample, symbolsOfSample } from './samplePhoto';

const models = createStore('quorvelin-models', 'models');

const modelStore: ModelStore = {
  fetch: () => files.readBytes(Asset.fromModule(modelAsset()).uri),
  keep: (bytes) => set(MODEL_NAME, bytes, models),
  kept: async () => (await get<Uint8Array>(MODEL_NAME, models)) ?? null,
};

/** Fails while the trial switch says so. */
const onTrial =
  <Given extends unknown[], Result>(operation: (...given: Given) => Promise<Result>) =>
  async (...given: Given): Promise<Result> => {
    // Looked up at each call, so the switch also acts on a recogniser that already exists. Being
    // in an async function, the throw reaches the caller as a rejection.
    if (trialSwitch('recogniser') === 'failing') throw new Error('The recogniser is set to fail.');
    return operation(...given);
  };

function createPhotoRecogniser(): PhotoRecogniser {
  const prepared = new Map<string, readonly RecognizedSymbol[]>();
  return {
    async prepareImageAsync(source) {
      const [image, scale] = await preparePhoto(source);
      // The symbols come from the source, not from the copy. If they can't be read, the caller
      // never learns the copy's address and could not release it, so it is removed here.
      try {
        prepared.set(image.uri, symbolsOfSample(await files.readBytes(source), scale));
        return image;
      } catch (failure) {
        files.remove(image.uri);
        throw failure;
      }
    },
    recognizeAsync: onTrial(async (uri, crop) => {
      const symbols = prepared.get(uri);
      if (!symbols) throw new Error('This photo was released.');
      return readSample(symbols, crop);
    }),
    async releaseAsync(uri) {
      prepared.delete(uri);
      files.remove(uri);
    },
  };
}

export function createRecogniser(): HanziRecognition | null {
  // Read once, when the recogniser is made. Without handwriting the three methods are missing
  // altogether, as the type allows.
  const presence = trialSwitch('recogniser');
  if (presence === 'absent') return null;
  if (presence === 'photoOnly') return createPhotoRecogniser();
  const handwriting = createHandwriting(modelStore, MODEL_BYTES);
  return {
    ...createPhotoRecogniser(),
    isHandwritingModelDownloadedAsync: onTrial(handwriting.isHandwritingModelDownloadedAsync),
    downloadHandwritingModelAsync: onTrial(handwriting.downloadHandwritingModelAsync),
    recognizeHandwritingAsync: onTrial(handwriting.recognizeHandwritingAsync),
  };
}
