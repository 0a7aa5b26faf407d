import { CodedError } from '../border/refuse';
import { SharedObject } from '../expo/emitter';
import { device, outside, time } from '../outside';
import { live } from './live';

const FILES = 'file:///data/files/';
export const CACHE = 'file:///data/cache/';

const folders = new Set<string>();
const plain = (uri: string) => uri.replace(/\/+$/, '');

export function bytesOf(uri: string): Uint8Array {
  const bytes = device.files.get(plain(uri));
  if (!bytes) throw new CodedError('ERR_UNABLE_TO_READ', `There is no file ${uri}`);
  return new Uint8Array(bytes);
}

export function storeFile(uri: string, bytes: Uint8Array): void {
  if (device.disk.isFull)
    throw new CodedError('ERR_UNABLE_TO_WRITE', 'write failed: ENOSPC (No space left on device)');
  device.files.set(plain(uri), new Uint8Array(bytes));
}

interface Place {
  readonly uri: string;
}

class FileSystemPath extends SharedObject {
  protected address: string;

  constructor(uri: unknown) {
    super();
    this.address = String(uri);
  }
}

/** What files and folders have in common. */
function remove({ uri }: Place): void {
  const isThere = device.files.delete(plain(uri)) || folders.delete(plain(uri));
  if (!isThere) throw new CodedError('ERR_UNABLE_TO_DELETE', `${uri} does not exist`);
}

class FileSystemFile extends FileSystemPath {
  get uri() {
    return this.address;
  }

  get exists() {
    return device.files.has(plain(this.address));
  }

  get size() {
    return device.files.get(plain(this.address))?.length ?? 0;
  }

  /** Whatever is there has just been written. */
  get lastModified() {
    return time.now();
  }

  validatePath() {}

  create(options?: { overwrite?: boolean }) {
    if (this.exists && !options?.overwrite)
      throw new CodedError('ERR_UNABLE_TO_CREATE', `${this.address} already exists`);
    storeFile(this.address, new Uint8Array());
  }

  write(content: string | Uint8Array) {
    const bytes = typeof content === 'string' ? outside.toBytes(content, 'utf8') : content;
    storeFile(this.address, bytes);
  }

  delete() {
    remove(this);
  }

  copy(to: Place) {
    storeFile(to.uri, bytesOf(this.address));
  }

  move(to: Place) {
    device.files.set(plain(to.uri), bytesOf(this.address));
    device.files.delete(plain(this.address));
    this.address = to.uri;
  }

  bytes() {
    return bytesOf(this.address);
  }

  base64() {
    return outside.toBase64(bytesOf(this.address));
  }

  text() {
    return outside.toText(bytesOf(this.address));
  }
}

class FileSystemDirectory extends FileSystemPath {
  get uri() {
    return this.address;
  }

  get exists() {
    const inside = `${plain(this.address)}/`;
    const holds = [...device.files.keys()].some((file) => file.startsWith(inside));
    return holds || folders.has(plain(this.address));
  }

  validatePath() {}

  create() {
    folders.add(plain(this.address));
  }

  delete() {
    remove(this);
  }

  listAsRecords() {
    const inside = `${plain(this.address)}/`;
    return [...device.files.keys()]
      .filter((file) => file.startsWith(inside) && !file.slice(inside.length).includes('/'))
      .map((uri) => ({ isDirectory: false, uri }));
  }
}

/** What the APK carries is unpacked on first use. */
function downloadAsync(uri: string, hash: string | null, type: string): string {
  const carried = hash && outside.asset(hash);
  if (!carried) return uri;
  const copy = `${CACHE}ExponentAsset-${hash}.${type}`;
  storeFile(copy, carried);
  return copy;
}

interface Download {
  readonly headers?: Record<string, string> | null;
}

const downloads = new Map<string, () => void>();

function download(url: string, to: string, uuid: string, { headers }: Download = {}) {
  return new Promise((done, fail) => {
    const request = { method: 'GET', url, headers: { ...headers }, body: null };
    const cancel = outside.send(request, (answer) => {
      downloads.delete(uuid);
      if (!answer) return fail(new CodedError('ERR_FILESYSTEM', 'Unable to resolve host'));
      try {
        storeFile(to, answer.body);
      } catch (error) {
        return fail(error);
      }
      const { length } = answer.body;
      live('ExponentFileSystem').emit('expo-file-system.downloadProgress', {
        uuid,
        data: { totalBytesWritten: length, totalBytesExpectedToWrite: length },
      });
      done({ uri: to, status: answer.status, headers: { ...answer.headers }, md5: null });
    });
    downloads.set(uuid, () => {
      cancel();
      done(null);
    });
  });
}

export const fileAnswers = {
  ExponentFileSystem: {
    documentDirectory: FILES,
    cacheDirectory: CACHE,
    bundleDirectory: 'asset:///',
    downloadResumableStartAsync: download,
    networkTaskCancelAsync(uuid: string) {
      downloads.get(uuid)?.();
      downloads.delete(uuid);
    },
  },
  FileSystem: {
    documentDirectory: FILES,
    cacheDirectory: CACHE,
    bundleDirectory: 'asset:///',
    totalDiskSpace: 1e10,
    availableDiskSpace: 1e9,
    info: (uri: string) => ({
      exists: device.files.has(plain(uri)) || folders.has(plain(uri)),
      isDirectory: folders.has(plain(uri)),
    }),
    classes: { FileSystemFile, FileSystemDirectory },
  },
  ExpoAsset: { downloadAsync },
};
