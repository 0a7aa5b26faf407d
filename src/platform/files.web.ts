// A file system in memory under made-up file URIs, so that the caches run in the browser unchanged.
import { chooseFiles } from './fileChooser';
import { type FileDetails, type FileStore, lowerCaseNames } from './fileStore';
import { forgetFile, keepFile, recoverFiles } from './keptFiles';

export type {
  FileDetails,
  FileDownload,
  FileDownloadOptions,
  FileStore,
  ListedFile,
} from './fileStore';

interface StoredFile {
  content: Blob;
  modifiedAt: number;
  /** Made when the file is first shown or played; lives as long as the file. */
  blobUrl?: string;
}

const CACHE_DIRECTORY = 'file:///cache/';
/** Little enough for one turn; a multiple of three, so that pieces of Base64 join unpadded. */
const SLICE = 3 * 131_072;
/**
 * All files of this run by their full URI. Directories have no entry of their own: they are just
 * prefixes of file URIs, so `makeDirectory` has nothing to do.
 */
const stored = new Map<string, StoredFile>();

/**
 * Removes first, so that a replaced file gives up the blob URL of its old content and `forgetFile`
 * is told.
 */
function write(uri: string, content: Blob) {
  remove(uri);
  stored.set(uri, { content, modifiedAt: Date.now() });
}

function remove(uri: string) {
  const file = stored.get(uri);
  // A blob URL keeps its content in memory until it is revoked; deleting the entry alone would not
  // free it.
  if (file?.blobUrl) URL.revokeObjectURL(file.blobUrl);
  stored.delete(uri);
  forgetFile(uri);
}

function contentOf(uri: string): Blob {
  const file = stored.get(uri);
  if (!file) throw new Error(`No file at ${uri}`);
  return file.content;
}

/** Recordings and picked pictures are blob URLs, which only fetch can read. */
async function readable(uri: string): Promise<Blob> {
  return stored.get(uri)?.content ?? (await fetch(uri)).blob();
}

async function bytesOf(content: Blob): Promise<Uint8Array> {
  const bytes = new Uint8Array(content.size);
  // Each slice is awaited by itself, so no single step handles the whole file. 1,000,000 bytes
  // take three: at 0, 393,216 and 786,432, the last one 213,568 long.
  for (let at = 0; at < content.size; at += SLICE) {
    bytes.set(new Uint8Array(await content.slice(at, at + SLICE).arrayBuffer()), at);
  }
  return bytes;
}

/**
 * Each slice is read as a data URL, whose part after the comma is the Base64. A full slice of
 * 393,216 bytes gives 524,288 characters without padding, so only the last piece can end in `=`.
 * An empty file skips the loop and gives an empty text.
 */
async function base64Of(content: Blob): Promise<string> {
  const pieces: string[] = [];
  for (let at = 0; at < content.size; at += SLICE) {
    const address = await new Promise<string>((resolve, reject) => {
      const reader = new FileReader();
      reader.onload = () => resolve(String(reader.result));
      reader.onerror = () => reject(reader.error);
      reader.readAsDataURL(content.slice(at, at + SLICE));
    });
    pieces.push(address.slice(address.indexOf(',') + 1));
  }
  const text = pieces.join('');
  // Joining a photo fills a turn; what the caller draws next gets one of its own.
  await new Promise((resolve) => setTimeout(resolve, 0));
  return text;
}

/** Copies in slices. A chosen file is only a pointer, and its original may change or go. */
export async function writeBlob(uri: string, content: Blob): Promise<void> {
  const parts: Blob[] = [];
  for (let at = 0; at < content.size; at += SLICE) {
    parts.push(new Blob([await content.slice(at, at + SLICE).arrayBuffer()]));
  }
  // Stored after the last slice is read, so a read that fails leaves an earlier file of this name
  // in place.
  write(uri, new Blob(parts));
}

function details(uri: string): FileDetails {
  const file = stored.get(uri);
  return {
    exists: file !== undefined,
    bytes: file?.content.size ?? 0,
    modifiedAt: file?.modifiedAt ?? null,
  };
}

/**
 * Repeated calls give the same URL until `remove` revokes it. A URI that is not in the map comes
 * back unchanged.
 */
function viewable(uri: string): string {
  const file = stored.get(uri);
  if (!file) return uri;
  file.blobUrl ??= URL.createObjectURL(file.content);
  return file.blobUrl;
}

/**
 * Reports the running total after each chunk: chunks of 10 and 5 bytes give 10, then 15. A
 * response without a body ends the loop at once and yields an empty blob.
 */
async function readBody(response: Response, onProgress?: (bytes: number) => void) {
  const parts: Uint8Array<ArrayBuffer>[] = [];
  const reader = response.body?.getReader();
  let bytes = 0;
  for (;;) {
    const part = await reader?.read();
    if (!part || part.done) break;
    parts.push(part.value);
    bytes += part.value.byteLength;
    onProgress?.(bytes);
  }
  return new Blob(parts, { type: response.headers.get('content-type') ?? '' });
}

export const files: FileStore = {
  cacheDirectory: () => CACHE_DIRECTORY,
  exists: (uri) => stored.has(uri),
  details,
  list(directory) {
    const base = `${directory.replace(/\/+$/, '')}/`;
    return [...stored.keys()]
      .filter((uri) => uri.startsWith(base) && !uri.slice(base.length).includes('/'))
      .map((uri) => ({ name: uri.slice(base.length), uri, ...details(uri) }));
  },
  makeDirectory: () => {},
  // The source is looked up before `write` clears the target, so a missing source throws and the
  // target survives. A Blob cannot change, so both names may share one.
  copy: async (from, to) => write(to, contentOf(from)),
  async move(from, to) {
    write(to, contentOf(from));
    remove(from);
  },
  remove,
  readBytes: async (uri) => bytesOf(await readable(uri)),
  readBase64: async (uri) => base64Of(await readable(uri)),
  writeBytes: async (uri, bytes) => write(uri, new Blob([new Uint8Array(bytes)])),
  async download(url, to, { signal, headers = {}, onProgress } = {}) {
    if (signal?.aborted) return null;
    try {
      const response = await fetch(url, { headers, ...(signal ? { signal } : {}) });
      const body = await readBody(response, onProgress);
      // Nothing is stored until the whole body is in, so an abort or a broken connection leaves an
      // earlier file at `to` as it was.
      if (signal?.aborted) return null;
      write(to, body);
      return { status: response.status, headers: lowerCaseNames(response.headers) };
    } catch (error) {
      if (signal?.aborted) return null;
      throw error;
    }
  },
  async pick({ mimeType } = {}) {
    const [file] = await chooseFiles({ accept: mimeType });
    if (!file) return null;
    // A random directory for each pick keeps two files of the same name apart, while the URI still
    // ends in the chosen name.
    const uri = `${CACHE_DIRECTORY}picked-${crypto.randomUUID()}/${file.name}`;
    write(uri, file);
    return uri;
  },
  viewable,
  keep(uri) {
    const file = stored.get(uri);
    if (file) keepFile(uri, file.content);
  },
  async recover(uris) {
    for (const [uri, content] of await recoverFiles(uris)) {
      // A file written meanwhile wins over the recovered one. `write` is avoided here, since it
      // would call `forgetFile` for the very file being brought back.
      if (!stored.has(uri)) stored.set(uri, { content, modifiedAt: Date.now() });
    }
  },
};
