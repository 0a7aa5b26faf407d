// No screen uploads through this: pictures go out through `imageUpload.ts`. It is room for an upload
// transport. The app registers none so far; a task then fails when it starts.
import { UploadContractNotConfiguredError } from './assetErrors';

export { UploadContractNotConfiguredError } from './assetErrors';

export interface UploadProgress {
  readonly sentBytes: number;
  readonly totalBytes: number;
  /** 0 to 1. */
  readonly fraction: number;
}

interface UploadSnapshot {
  readonly state: 'idle' | 'uploading' | 'done' | 'failed';
  readonly progress: UploadProgress;
}

interface UploadRequest {
  readonly uri: string;
  readonly mimeType: string;
}

type UploadTransport = (
  request: UploadRequest,
  onProgress: (progress: UploadProgress) => void,
  signal: AbortSignal,
) => Promise<string>;

export function createProgress(sentBytes: number, totalBytes: number): UploadProgress {
  const fraction = totalBytes > 0 ? Math.min(1, Math.max(0, sentBytes / totalBytes)) : 0;
  return { sentBytes, totalBytes, fraction };
}

export const IDLE_UPLOAD_SNAPSHOT: UploadSnapshot = {
  state: 'idle',
  progress: createProgress(0, 0),
};

export function uploadSnapshotFromProgress(progress: UploadProgress): UploadSnapshot {
  return { state: 'uploading', progress };
}

let transport: UploadTransport | null = null;

export function registerUploadTransport(next: UploadTransport | null): void {
  transport = next;
}

export function hasUploadTransport(): boolean {
  return transport !== null;
}

/** `start` gives what the transport answers, usually the id of the new asset. */
export function createUploadTask(
  request: UploadRequest,
  onChange: (snapshot: UploadSnapshot) => void = () => {},
) {
  const stop = new AbortController();
  let snapshot = IDLE_UPLOAD_SNAPSHOT;
  const change = (next: UploadSnapshot) => {
    snapshot = next;
    onChange(next);
  };
  return {
    getSnapshot: () => snapshot,
    cancel: () => stop.abort(),
    async start(): Promise<string> {
      if (!transport) throw new UploadContractNotConfiguredError('No upload transport registered');
      const report = (progress: UploadProgress) => change(uploadSnapshotFromProgress(progress));
      try {
        report(snapshot.progress);
        const answer = await transport(request, report, stop.signal);
        change({ ...snapshot, state: 'done' });
        return answer;
      } catch (error) {
        change({ ...snapshot, state: 'failed' });
        throw error;
      }
    },
  };
}
