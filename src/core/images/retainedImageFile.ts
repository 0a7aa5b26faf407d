import type { FileStore } from '../../platform/files';

/** A local image file that its holder deletes when done with it. */
export interface RetainedImageFile {
  readonly uri: string;
  readonly bytes: number;
  exists(): boolean;
  dispose(): void;
}

export function retainedImageFile(files: FileStore, uri: string, bytes: number): RetainedImageFile {
  files.keep?.(uri);
  return {
    uri,
    bytes,
    exists() {
      try {
        return files.exists(uri);
      } catch {
        return false;
      }
    },
    dispose: () => removeQuietly(files, uri),
  };
}

export function removeQuietly(files: FileStore, uri: string): void {
  try {
    files.remove(uri);
  } catch {
    // The system clears the cache directory itself when it needs the room.
  }
}
