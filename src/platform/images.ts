import type { ImageRef, ImageSource } from 'expo-image';

/** A picture held in memory, ready to be drawn without a decode pause. */
export type DecodedImage = ImageRef;

/** What a `PictureView` draws. */
export type PictureSource = ImageSource | DecodedImage;

export interface ImageLibrary {
  decode(uri: string): Promise<DecodedImage>;
  pixelSize(uri: string): Promise<{ width: number; height: number }>;
  /** Path of the file in which picture views keep a remote picture; null when they don't. */
  cachedFile(url: string): Promise<string | null>;
  source(uri: string): PictureSource;
}

// Loaded with the first call, so that what merely imports this file stays light.
const library = () => (require('expo-image') as typeof import('expo-image')).Image;

export const images: ImageLibrary = {
  decode: async (uri) => library().loadAsync({ uri }),
  pixelSize: (uri) =>
    new Promise((resolve, reject) => {
      const { Image } = require('react-native') as typeof import('react-native');
      Image.getSize(uri, (width, height) => resolve({ width, height }), reject);
    }),
  cachedFile: async (url) => library().getCachePathAsync(url),
  source: (uri) => ({ uri }),
};
