// Keeps remote sounds as files, so that a replay comes from the phone. Playback must never fail
// because of it: whatever goes wrong here, the caller gets the remote URL back.
import { sha256OfText } from '../../platform/crypto';
import { type FileStore, files as phoneFiles } from '../../platform/files';
import { createLogger } from '../logging/logger';

const MAX_BYTES = 64 * 1024 * 1024;
const MAX_FILES = 256;
const DIRECTORY = 'audio-playback-v1';
const PARTIAL = '.part';

const log = createLogger('audio-cache');

export interface CachedAudioFile {
  /** The local file, or the remote URL when the cache can't serve it. */
  readonly uri: string;
  /** Gives the file back; until then it is never deleted. Only the first call counts. */
  release(): void;
}

interface AudioFileCache {
  acquire(url: string): Promise<CachedAudioFile>;
  /** Like `acquire`, but silent, and failing with an "AbortError" once the signal is aborted. */
  preload(url: string, signal?: AbortSignal): Promise<CachedAudioFile>;
}

export function createAudioFileCache(files: FileStore = phoneFiles): AudioFileCache {
  const downloads = new Map<string, Promise<string>>();
  const handles = new Map<string, number>();
  const lastUse = new Map<string, number>();
  let pruneNeeded = true;

  function directory(): string {
    const cache = files.cacheDirectory();
    if (!cache) throw new Error('Audio cache unavailable');
    return `${cache}${DIRECTORY}/`;
  }

  function giveBack(name: string) {
    const others = (handles.get(name) ?? 0) - 1;
    if (others > 0) handles.set(name, others);
    else handles.delete(name);
    prune();
  }

  async function open(url: string, signal?: AbortSignal): Promise<CachedAudioFile> {
    const digest = await sha256OfText(url);
    if (signal?.aborted) throw cancellation();
    const name = `${digest}.${extensionOf(url)}`;
    // Counted before the wait, so that no prune takes the file before its handle is given out.
    handles.set(name, (handles.get(name) ?? 0) + 1);
    try {
      const uri = await sharedDownload(name, url);
      if (signal?.aborted) throw cancellation();
      lastUse.set(uri, Date.now());
      prune();
      return { uri, release: once(() => giveBack(name)) };
    } catch (error) {
      giveBack(name);
      throw error;
    }
  }

  async function sharedDownload(name: string, url: string): Promise<string> {
    const download = downloads.get(name) ?? downloadFile(name, url);
    downloads.set(name, download);
    try {
      return await download;
    } finally {
      if (downloads.get(name) === download) downloads.delete(name);
    }
  }

  async function downloadFile(name: string, url: string): Promise<string> {
    const uri = directory() + name;
    const partial = uri + PARTIAL;
    files.makeDirectory(directory());
    const existing = files.details(uri);
    if (existing.exists && existing.bytes > 0) return uri;
    files.remove(uri);
    try {
      const bytes = await fetchInto(partial, url);
      if (bytes === 0) throw new Error('Empty audio download');
      if (bytes > MAX_BYTES) throw new Error('Audio exceeds playback cache budget');
      await files.move(partial, uri);
      pruneNeeded = true;
      return uri;
    } finally {
      files.remove(partial);
    }
  }

  /** Gives the size of what came. A file that outgrows the cache is not loaded to its end. */
  async function fetchInto(partial: string, url: string): Promise<number> {
    const stop = new AbortController();
    let written = 0;
    const answer = await files.download(url, partial, {
      signal: stop.signal,
      onProgress(bytes) {
        written = bytes;
        if (bytes > MAX_BYTES) stop.abort();
      },
    });
    if (answer && (answer.status < 200 || answer.status >= 300)) {
      throw new Error(`Audio download failed with status ${answer.status}`);
    }
    return answer ? files.details(partial).bytes : written;
  }

  function prune() {
    if (!pruneNeeded) return;
    try {
      pruneNeeded = !pruneFiles();
    } catch {
      // The next call tries again.
    }
  }

  /** Deletes what was not used for longest; true when the rest keeps within both limits. */
  function pruneFiles(): boolean {
    const cached = files.list(directory()).filter((file) => {
      if (!file.name.endsWith(PARTIAL)) return true;
      if (!downloads.has(file.name.slice(0, -PARTIAL.length))) files.remove(file.uri);
      return false;
    });
    let total = cached.reduce((sum, file) => sum + file.bytes, 0);
    const left = new Set(cached.map((file) => file.uri));
    const fits = () => total <= MAX_BYTES && left.size <= MAX_FILES;
    const byAge = cached
      .map((file) => ({ ...file, usedAt: lastUse.get(file.uri) ?? file.modifiedAt ?? 0 }))
      .sort((a, b) => a.usedAt - b.usedAt);
    for (const file of byAge) {
      if (fits()) break;
      if (handles.has(file.name)) continue;
      files.remove(file.uri);
      left.delete(file.uri);
      total -= file.bytes;
    }
    for (const uri of [...lastUse.keys()]) if (!left.has(uri)) lastUse.delete(uri);
    return fits();
  }

  return {
    async acquire(url) {
      if (!isRemote(url)) return unchanged(url);
      try {
        return await open(url);
      } catch {
        log.warn('audio cache unavailable; using remote playback');
        return unchanged(url);
      }
    },
    async preload(url, signal) {
      if (signal?.aborted) throw cancellation();
      if (!isRemote(url)) return unchanged(url);
      try {
        return await open(url, signal);
      } catch {
        if (signal?.aborted) throw cancellation();
        return unchanged(url);
      }
    },
  };
}

export const audioFileCache = createAudioFileCache();

const isRemote = (url: string) => /^https?:\/\//i.test(url);

const extensionOf = (url: string) =>
  /\.([a-z0-9]{1,8})$/i.exec(url.replace(/[?#].*$/s, ''))?.[1] ?? 'audio';

const unchanged = (uri: string): CachedAudioFile => ({ uri, release() {} });

function cancellation(): Error {
  const error = new Error('Audio preload cancelled');
  error.name = 'AbortError';
  return error;
}

function once(action: () => void): () => void {
  let done = false;
  return () => {
    if (done) return;
    done = true;
    action();
  };
}
