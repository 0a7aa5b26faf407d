// What the phone's file system offers the app, and the browser's stand-in too. Files are named by URI.

export interface FileDetails {
  exists: boolean;
  /** 0 for a file that is not there. */
  bytes: number;
  /** Milliseconds since the epoch; null when the system does not tell. */
  modifiedAt: number | null;
}

export interface ListedFile extends FileDetails {
  name: string;
  uri: string;
}

export interface FileDownloadOptions {
  signal?: AbortSignal | undefined;
  headers?: Record<string, string> | undefined;
  /** Called now and then with all bytes written so far. */
  onProgress?: ((bytes: number) => void) | undefined;
}

export interface FileDownload {
  status: number;
  /** Names in lower case. */
  headers: Record<string, string>;
}

export interface FileStore {
  /** Ends in a slash. Null where the system offers no such directory. */
  cacheDirectory(): string | null;
  exists(uri: string): boolean;
  details(uri: string): FileDetails;
  /** The files directly in a directory, none when it does not exist. */
  list(directory: string): ListedFile[];
  /** Missing parents are made as well; an existing directory is fine. */
  makeDirectory(uri: string): void;
  copy(from: string, to: string): Promise<void>;
  /** Replaces a file of the new name. */
  move(from: string, to: string): Promise<void>;
  /** Deleting what is not there is no failure. */
  remove(uri: string): void;
  readBytes(uri: string): Promise<Uint8Array>;
  /** Standard Base64 on one line, made by the system: a script would take seconds for a photo. */
  readBase64(uri: string): Promise<string>;
  /** Replaces a file of that name; missing directories are made. */
  writeBytes(uri: string, bytes: Uint8Array): Promise<void>;
  /**
   * Writes whatever the server answers, error pages included: look at the status. Null once aborted.
   * A failed or aborted download may leave part of the file behind.
   */
  download(url: string, to: string, options?: FileDownloadOptions): Promise<FileDownload | null>;
  /** Lets the user choose a file; null when they chose none. */
  pick(options?: { initialUri?: string; mimeType?: string }): Promise<string | null>;
  /** The form of a URI that players and picture views can load: in the browser a blob URL. */
  viewable(uri: string): string;
  /** Where files end with the run, as in the browser: lets this one last until it is removed. */
  keep?(uri: string): void;
  /** Brings back files that an earlier run kept, and gives up its others. */
  recover?(uris: readonly string[]): Promise<void>;
}

export function lowerCaseNames(headers: Iterable<readonly [string, string]>) {
  return Object.fromEntries(Array.from(headers, ([name, value]) => [name.toLowerCase(), value]));
}
