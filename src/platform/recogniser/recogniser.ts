/*
 * Builds the phone's recogniser from the shared handwriting part and a native text reader for
 * photos. A photo is first copied at a bounded size, then read whole or by a crop; both ways end
 * in `read`, which turns the words' frames into one box per letter. The caller owns the prepared
 * copy and gives it back through `releaseAsync`, while the copy made for a crop is removed here.
 */
import { NativeModules } from 'react-native';
import { files } from '../files';
import { manipulateImage } from '../imageManipulator';
import { MODEL_BYTES, MODEL_NAME, modelAsset } from './generated/modelFile';
import { createHandwriting, type ModelStore } from './handwriting';
import { placedIn, symbolsOfWord } from './photoSymbols';
import { preparePhoto } from './preparePhoto';
import type { HanziRecognition, PhotoRecognitionResult, PhotoRect } from './recogniserTypes';

// Among the documents, since the system empties the cache when it likes.
function modelUri(): string {
  const { File, Paths } = require('expo-file-system') as typeof import('expo-file-system');
  return new File(Paths.document, MODEL_NAME).uri;
}

const modelStore: ModelStore = {
  async fetch() {
    const { Asset } = require('expo-asset') as typeof import('expo-asset');
    const { localUri, uri } = await Asset.fromModule(modelAsset()).downloadAsync();
    return files.readBytes(localUri ?? uri);
  },
  keep: (bytes) => files.writeBytes(modelUri(), bytes),
  kept: async () => (files.exists(modelUri()) ? files.readBytes(modelUri()) : null),
};

/** The text recogniser refuses a picture with a side below 32 pixels. */
const SHORTEST_SIDE = 48;

/**
 * `place` maps a frame of the picture that was read to the whole image. A word whose frame is
 * missing or has no area keeps its letters, with null bounds.
 */
async function read(
  uri: string,
  place: (frame: PhotoRect) => PhotoRect,
): Promise<PhotoRecognitionResult> {
  const { recognizeText } = require('rn-mlkit-ocr') as typeof import('rn-mlkit-ocr');
  const { text, blocks } = await recognizeText(uri, 'chinese');
  const words = blocks.flatMap(({ lines }) => lines).flatMap(({ elements }) => elements);
  const symbols = words.flatMap(({ text, frame }) =>
    symbolsOfWord(text, frame?.width > 0 && frame.height > 0 ? place(frame) : null),
  );
  return { text, symbols };
}

async function readCrop(uri: string, crop: PhotoRect): Promise<PhotoRecognitionResult> {
  const { x, y, width, height } = crop;
  // Never shrinks. A crop of 33 by 20 gets 48 / 20 = 2.4, so its width of 79.2 is rounded up to 80
  // and its height comes to about 48.
  const enlargement = Math.max(1, SHORTEST_SIDE / Math.min(width, height));
  const part = await manipulateImage(uri, [
    { crop: { originX: x, originY: y, width, height } },
    { resize: { width: Math.ceil(width * enlargement) } },
  ]);
  try {
    // The factor is taken from the width that came out, 80 / 33 in that example, since rounding
    // moved it off 2.4. Without `await` the part would be deleted while it is still being read.
    return await read(part.uri, (frame) => placedIn(frame, crop, part.width / width));
  } finally {
    files.remove(part.uri);
  }
}

/** Null in a build without the text recogniser's native side. */
export function createRecogniser(): HanziRecognition | null {
  if (!NativeModules.RnMlkitOcr) return null;
  return {
    ...createHandwriting(modelStore, MODEL_BYTES),
    prepareImageAsync: async (source) => (await preparePhoto(source))[0],
    recognizeAsync: (uri, crop) => (crop ? readCrop(uri, crop) : read(uri, (frame) => frame)),
    releaseAsync: async (uri) => files.remove(uri),
  };
}
