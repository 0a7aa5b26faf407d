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

/** The browser's own cache shows no files, so the picture is laid into one, over the one before. */
async function cachedFile(url: string): Promise<string | null> {
  // It tells only of the page's own origin, and under live reload the backend has another.
  if (/^https?:/.test(url) && !url.startsWith(`${location.origin}/`)) return null;
  const answer = await fetch(url, { cache: 'only-if-cached', mode: 'same-origin' }).catch(
    () => null,
  );
  if (!answer?.ok) return null;
  const uri = `${files.cacheDirectory()}viewed-picture`;
  await files.writeBytes(uri, new Uint8Array(await answer.arrayBuffer()));
  return uri;
}

export const images: ImageLibrary = {
  decode: async (uri) => ({ ...(await load(uri)), scale: 1 }),
  pixelSize: load,
  cachedFile,
  source: (uri) => ({ uri: files.viewable(uri) }),
};
