/*
 * Carries a photo from its source through preparation to recognition, and owns the prepared copy
 * it holds. Each step publishes a new state object to the callback, and the phase in it doubles as
 * a lock: it is set before the first await, so a second call finds the flow busy and returns.
 * Disposal does not stop native work under way; its outcome is dropped, and a copy that arrives
 * late is released.
 */
import type {
  PhotoRecogniser,
  PhotoRecognitionResult,
  PhotoRect,
  PreparedImage,
} from '../../platform/recogniser/recogniserTypes';

/** The person refused the camera or the photo library. */
export class PhotoPermissionError extends Error {}

export interface PhotoFlowState {
  readonly phase: 'idle' | 'picking' | 'preparing' | 'ready' | 'recognizing';
  readonly image: PreparedImage | null;
  /** Null for the whole photo. */
  readonly crop: PhotoRect | null;
  readonly result: PhotoRecognitionResult | null;
  readonly issue: 'permission' | 'prepare' | 'recognize' | null;
}

export const NO_PHOTO: PhotoFlowState = {
  phase: 'idle',
  image: null,
  crop: null,
  result: null,
  issue: null,
};

export const isBusy = ({ phase }: PhotoFlowState): boolean => phase !== 'idle' && phase !== 'ready';

/** A copy that stays behind lies in the cache, which the system empties; nobody could do more. */
const leftBehind = () => undefined;

/** The life of one photo after another: each prepared copy is released exactly once. */
export class PhotoFlow {
  state = NO_PHOTO;
  private disposed = false;

  constructor(
    private readonly native: PhotoRecogniser,
    private readonly changed: (state: PhotoFlowState) => void,
    private readonly sourceConsumed: (uri: string) => Promise<void> = async () => {},
  ) {}

  /** `source` gives the address of a photo, or null when the person chose none. */
  async pick(source: () => Promise<string | null>): Promise<void> {
    if (!this.isFree()) return;
    const { image: held } = this.state;
    // A cancelled or failed pick comes back to this phase, so a photo already held stays usable
    // with its crop and result.
    const resting = held ? 'ready' : 'idle';
    this.publish({ phase: 'picking', issue: null });
    try {
      const uri = await source();
      const image = uri === null ? null : await this.prepare(uri);
      if (!image) return this.publish({ phase: resting });
      // dispose has already released the held photo, so just the new copy is given back here.
      if (this.disposed) return this.release(image);
      this.release(held);
      this.publish({ ...NO_PHOTO, phase: 'ready', image });
    } catch (failure) {
      const issue = failure instanceof PhotoPermissionError ? 'permission' : 'prepare';
      this.publish({ phase: resting, issue });
    }
  }

  async recognize(): Promise<void> {
    const { image, crop } = this.state;
    if (!this.isFree() || !image) return;
    this.publish({ phase: 'recognizing', issue: null, result: null });
    try {
      this.publish({ phase: 'ready', result: await this.native.recognizeAsync(image.uri, crop) });
    } catch {
      this.publish({ phase: 'ready', issue: 'recognize' });
    }
  }

  /**
   * A result belongs to the crop it was made with, so it goes when the crop changes. The call is
   * ignored while the flow is busy.
   */
  setCrop(crop: PhotoRect | null): void {
    if (this.isFree()) this.publish({ crop, result: null, issue: null });
  }

  dispose(): void {
    // A second call finds the flag set, so the photo is not released twice.
    if (!this.disposed) this.release(this.state.image);
    this.disposed = true;
  }

  private isFree(): boolean {
    return !this.disposed && !isBusy(this.state);
  }

  private async prepare(uri: string): Promise<PreparedImage | null> {
    try {
      if (this.disposed) return null;
      this.publish({ phase: 'preparing' });
      return await this.native.prepareImageAsync(uri);
    } finally {
      // Runs on success, failure and disposal alike, so the picked source is reported as used in
      // each case; a failure to do so does not hide the outcome of the preparation.
      await this.sourceConsumed(uri).catch(leftBehind);
    }
  }

  private release(image: PreparedImage | null): void {
    if (image) this.native.releaseAsync(image.uri).catch(leftBehind);
  }

  private publish(change: Partial<PhotoFlowState>): void {
    if (this.disposed) return;
    this.state = { ...this.state, ...change };
    this.changed(this.state);
  }
}
