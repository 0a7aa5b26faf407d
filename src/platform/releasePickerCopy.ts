import { type FileStore, files } from './files';

const PLAIN_NAME = /^[\w-]+\.(jpe?g|png|webp|hei[cf])$/i;

/** Deletes the picker's own temporary copy, and never anything else, such as a person's photo. */
export async function releasePickerCopy(
  uri: string,
  store: Pick<FileStore, 'cacheDirectory' | 'remove'> = files,
): Promise<void> {
  const cache = store.cacheDirectory();
  if (cache === null) return;
  const folder = `${cache}ImagePicker/`;
  if (uri.startsWith(folder) && PLAIN_NAME.test(uri.slice(folder.length))) store.remove(uri);
}
