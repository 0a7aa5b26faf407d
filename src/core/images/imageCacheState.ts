import type { DecodedImage } from '../../platform/images';
import { createListeners } from '../state/store';
import type { ImageServices } from './imageServices';
import type { RetainedImageFile } from './retainedImageFile';

/** An image file as the start-up snapshot keeps it. */
export interface PublicImageRecord {
  url: string;
  uri: string;
  bytes: number;
}

interface RetainedImage extends RetainedImageFile {
  /** Milliseconds since the epoch. */
  readonly expires: number;
}

export interface PendingPrefetch {
  readonly promise: Promise<boolean>;
  /** Tells the preloader that a visible screen now waits for the image. */
  readonly claim: () => void;
}

export interface PendingRestore {
  readonly record: PublicImageRecord;
  readonly promise: Promise<void>;
  readonly finish: () => void;
  cancelled: boolean;
}

/**
 * What the cache knows, shared by the modules that work on it. The maps keep the order of age, oldest
 * first. `generation` divides the cache's life into eras: whatever began in an older one must not
 * change the present one. `scope` does the same for copies of loaded images, at every clear.
 */
export class ImageCacheState {
  readonly retained = new Map<string, RetainedImage>();
  /** By file URI, or by the URL itself for a data: image. */
  readonly bitmaps = new Map<string, { image: DecodedImage; bytes: number }>();
  readonly dataImages = new Set<string>();
  /** How many visible views show a URL. */
  readonly inUse = new Map<string, number>();
  /** What each preload target needs. */
  readonly required = new Map<string, ReadonlySet<string>>();
  readonly prefetches = new Map<string, PendingPrefetch>();
  readonly copies = new Map<string, Promise<boolean>>();
  readonly restores = new Map<string, PendingRestore>();
  copyQueue: Promise<unknown> = Promise.resolve();
  generation = 0;
  scope = 0;

  private readonly listeners = createListeners();
  private announced = false;

  constructor(readonly services: ImageServices) {}

  subscribe = this.listeners.subscribe;

  /** Calls the listeners once at the end of this turn, however many changes it brings. */
  publish(): void {
    if (this.announced) return;
    this.announced = true;
    Promise.resolve().then(() => {
      this.announced = false;
      this.listeners.notify();
    });
  }

  isNeeded(url: string): boolean {
    return this.inUse.has(url) || [...this.required.values()].some((urls) => urls.has(url));
  }

  isShowable(url: string, file: RetainedImage): boolean {
    return (Date.now() < file.expires || this.inUse.has(url)) && file.exists();
  }

  /** The bitmap keys that visible views and preload targets need. */
  protectedKeys(): Set<string> {
    const urls = [...this.inUse.keys(), ...[...this.required.values()].flatMap((set) => [...set])];
    return new Set(urls.map((url) => this.retained.get(url)?.uri ?? url));
  }
}
