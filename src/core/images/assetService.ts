// No screen asks this service: it is part of the app's interfaces. Pictures are shown through
// `publicImageCache.ts` and go out through `imageUpload.ts`.
import { randomUuid, sha256OfText } from '../../platform/crypto';
import { type FileStore, files as phoneFiles } from '../../platform/files';
import { createLogger } from '../logging/logger';
import { AssetFoundationError } from './assetErrors';
import {
  cacheFileName,
  guessMimeType,
  isRemoteAsset,
  resolveAssetUrl,
  safeFileName,
} from './assetRefs';
import { publicImageCache } from './publicImageCache';

export { AssetFoundationError } from './assetErrors';

const log = createLogger('asset-service');

interface LocalFileInfo {
  uri: string;
  exists: boolean;
  sizeBytes: number | null;
  mimeType: string | null;
}

interface PickedFile {
  uri: string;
  name: string;
  mimeType: string | null;
  sizeBytes: number | null;
}

/**
 * The functions share the store given here, so a test can pass another one than the phone's.
 */
export function createAssetService(files: FileStore = phoneFiles) {
  async function readLocalFileInfo(uri: string): Promise<LocalFileInfo> {
    // The answer for a remote URI, an absent file and a failed read alike; the type is guessed
    // from the name, so it is there even when the file isn't.
    const missing = { uri, exists: false, sizeBytes: null, mimeType: guessMimeType(uri) };
    if (isRemoteAsset(uri)) return missing;
    try {
      const { exists, bytes } = files.details(uri);
      return exists ? { ...missing, exists, sizeBytes: bytes } : missing;
    } catch (error) {
      log.warn('file info read failed', { uri, error });
      return missing;
    }
  }

  /** Downloads beside the target, so that half a file never passes for the whole one. */
  async function download(url: string, target: string): Promise<void> {
    // A new name for each attempt, so two downloads of one target never write into the same
    // partial file.
    const partial = `${target}.${randomUuid()}.part`;
    try {
      const answer = await files.download(url, partial);
      // An error page also arrives as a file; throwing before the move keeps it from becoming the
      // target, which later calls would take for the asset.
      if (!answer || answer.status < 200 || answer.status >= 300) {
        throw new Error(`Asset download failed with status ${answer?.status}`);
      }
      await files.move(partial, target);
    } finally {
      // Clears what a failed attempt left behind; after a successful move the content is already
      // under the target's name.
      files.remove(partial);
    }
  }

  return {
    publicImages: publicImageCache,

    get cacheDirectory(): string | null {
      return files.cacheDirectory();
    },

    readLocalFileInfo,

    async cacheRemoteAsset(url: string, fileName?: string): Promise<string | null> {
      // Local addresses are only resolved: nothing is copied, and fileName plays no part.
      if (!isRemoteAsset(url)) return resolveAssetUrl({ url });
      try {
        // The digest keeps apart URLs that end in the same name.
        const name = fileName
          ? safeFileName(fileName)
          : `${(await sha256OfText(url)).slice(0, 16)}-${cacheFileName(url)}`;
        const directory = files.cacheDirectory();
        if (!directory) throw new Error('Cache directory unavailable');
        const target = directory + name;
        // A file that exists is returned without a request. With a caller's own fileName, that
        // name alone decides which file comes back, whatever the URL.
        if (!files.exists(target)) await download(url, target);
        return target;
      } catch (error) {
        log.warn('asset download failed', { url, error });
        return null;
      }
    },

    // True only if a file was there and its removal didn't throw; an absent file and a failure
    // both give false.
    async removeCachedAsset(uri: string): Promise<boolean> {
      try {
        if (!files.exists(uri)) return false;
        files.remove(uri);
        return true;
      } catch (error) {
        log.warn('cached asset removal failed', { uri, error });
        return false;
      }
    },

    async pickFile(
      options: { initialUri?: string; mimeType?: string } = {},
    ): Promise<PickedFile | null> {
      try {
        const uri = await files.pick(options);
        // Null means that nothing was picked; a failure throws instead, so callers can tell the
        // two apart.
        if (uri === null) return null;
        const name = uri.split(/[/\\]/).pop() ?? '';
        // A size that can't be read stays null and doesn't spoil the selection.
        const { sizeBytes } = await readLocalFileInfo(uri);
        return { uri, name, mimeType: guessMimeType(name), sizeBytes };
      } catch (cause) {
        log.warn('file selection failed', { error: cause });
        throw new AssetFoundationError('文件选择失败。', { cause });
      }
    },
  };
}

export const assetService = createAssetService();
