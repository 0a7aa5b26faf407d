/*
 * Carries out `FileStore` on the phone by handing the work to expo-file-system. File operations
 * build a fresh `File` or `Directory` from the URI, so no handle outlives a call. Downloads go
 * through the legacy half, where an abort becomes a cancelled task and a null answer.
 */
import type { Directory, File } from 'expo-file-system';
import { type FileStore, lowerCaseNames } from './fileStore';

export type {
  FileDetails,
  FileDownload,
  FileDownloadOptions,
  FileStore,
  ListedFile,
} from './fileStore';

// Loaded with the first call, so that what merely imports this file stays light.
const library = () => require('expo-file-system') as typeof import('expo-file-system');
// Only the older half of the library tells a download's status and headers.
const downloads = () =>
  require('expo-file-system/legacy') as typeof import('expo-file-system/legacy');

const fileAt = (uri: string): File => new (library().File)(uri);
const directoryAt = (uri: string): Directory => new (library().Directory)(uri);

function detailsOf(file: File) {
  const exists = file.exists;
  return {
    exists,
    bytes: exists ? (file.size ?? 0) : 0,
    modifiedAt: exists ? file.lastModified : null,
  };
}

export const files: FileStore = {
  cacheDirectory() {
    const uri: string | undefined = library().Paths.cache.uri;
    return uri ? `${uri.replace(/\/+$/, '')}/` : null;
  },
  exists: (uri) => fileAt(uri).exists,
  details: (uri) => detailsOf(fileAt(uri)),
  list(directory) {
    const folder = directoryAt(directory);
    if (!folder.exists) return [];
    const base = directory.replace(/\/+$/, '');
    return folder
      .list()
      .filter((entry): entry is File => entry instanceof library().File)
      .map((file) => ({ name: file.name, uri: `${base}/${file.name}`, ...detailsOf(file) }));
  },
  makeDirectory: (uri) => directoryAt(uri).create({ intermediates: true, idempotent: true }),
  copy: async (from, to) => fileAt(from).copy(fileAt(to)),
  move: async (from, to) => fileAt(from).move(fileAt(to), { overwrite: true }),
  remove(uri) {
    const file = fileAt(uri);
    if (file.exists) file.delete();
  },
  readBytes: async (uri) => fileAt(uri).bytes(),
  readBase64: async (uri) => fileAt(uri).base64(),
  async writeBytes(uri, bytes) {
    const file = fileAt(uri);
    file.create({ intermediates: true, overwrite: true });
    await file.write(bytes);
  },
  async download(url, to, { signal, headers = {}, onProgress } = {}) {
    if (signal?.aborted) return null;
    const task = downloads().createDownloadResumable(url, to, { headers }, (progress) =>
      onProgress?.(progress.totalBytesWritten),
    );
    const cancel = () => {
      // Nobody awaits this call, so a failed cancel would otherwise surface as an unhandled
      // rejection.
      task.cancelAsync().catch(() => {});
    };
    signal?.addEventListener('abort', cancel);
    try {
      const result = await task.downloadAsync();
      // The abort may come when the last byte is already written, so the signal is asked again and
      // outranks a result.
      if (!result || signal?.aborted) return null;
      return { status: result.status, headers: lowerCaseNames(Object.entries(result.headers)) };
    } catch (error) {
      // An abort can also show as a rejection. The signal tells it from a real failure, which the
      // caller must hear of.
      if (signal?.aborted) return null;
      throw error;
    } finally {
      signal?.removeEventListener('abort', cancel);
      // The task would listen for its progress, and hear that of all others, as long as the app runs.
      cancel();
    }
  },
  async pick({ initialUri, mimeType } = {}) {
    const picked = await library().File.pickFileAsync({
      ...(initialUri ? { initialUri } : {}),
      ...(mimeType ? { mimeTypes: mimeType } : {}),
    });
    return picked.canceled ? null : picked.result.uri;
  },
  viewable: (uri) => uri,
};
