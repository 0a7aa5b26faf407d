import type { ImageSource } from 'expo-image';
import { files } from './files';

/** The browser keeps decoded pictures itself; what remains is where the picture is, and its size. */
export type DecodedImage = ImageSource & {
  uri: string;
  width: number;
  height: number;
  scale: number;
};

export type PictureSource = ImageSource | DecodedImage;

export interface ImageLibrary {
  decode(uri: string): Promise<DecodedImage>;
  pixelSize(uri: string): Promise<{ width: number; height: number }>;
  cachedFile(url: string): Promise<string | null>;
  source(uri: string): PictureSource;
}

async function load(uri: string) {
  const element = document.createElement('img');
  element.src = files.viewable(uri);
  await element.decode();
  return { uri: element.src, width: element.naturalWidth, height: element.naturalHeight };
}

export const images: ImageLibrary = {
  decode: async (uri) => ({ ...(await load(uri)), scale: 1 }),
  pixelSize: load,
  cachedFile: async () => null,
  source: (uri) => ({ uri: files.viewable(uri) }),
};
