/*
 * Works out how much of the banner is in view and reports an exposure after an unbroken dwell.
 * Each change of visibility or selection leads to sync(), which compares the banner now seen with
 * the one being timed and restarts the timer only when they differ. A reported banner stays the
 * candidate, so it is not reported again until it drops out of view or another takes its place.
 */
import type { LayoutRectangle } from 'react-native';
import type { Timing } from '../timing';

const SEEN_FRACTION = 0.5;
const DWELL_MS = 1000;

const isUsable = (box: LayoutRectangle | null | undefined): box is LayoutRectangle =>
  !!box &&
  [box.x, box.y, box.width, box.height].every(Number.isFinite) &&
  box.width > 0 &&
  box.height > 0;

/**
 * A banner from 500 to 620 in a viewport from 0 to 560 overlaps by 560 - 500 = 60, half its
 * height; boxes that do not meet give 0, not a negative length.
 */
const overlap = (start: number, size: number, otherStart: number, otherSize: number) =>
  Math.max(0, Math.min(start + size, otherStart + otherSize) - Math.max(start, otherStart));

/** The share of the banner that lies inside the viewport. */
export function advertisingVisibleFraction(
  banner: LayoutRectangle | null | undefined,
  viewport: LayoutRectangle | null | undefined,
): number {
  // Unmeasured or empty boxes count as unseen, which also keeps the division below from dividing
  // by zero.
  if (!isUsable(banner) || !isUsable(viewport)) return 0;
  const width = overlap(banner.x, banner.width, viewport.x, viewport.width);
  const height = overlap(banner.y, banner.height, viewport.y, viewport.height);
  return (width * height) / (banner.width * banner.height);
}

interface ExposureCandidate {
  readonly key: string;
  readonly generation: number;
}

interface ExposureDependencies extends Pick<Timing, 'schedule'> {
  readonly selection: () => ExposureCandidate | null;
  readonly exposed: () => void;
}

/**
 * Two nulls are the same, so staying out of view changes nothing.
 */
const isSame = (first: ExposureCandidate | null, second: ExposureCandidate | null) =>
  first?.key === second?.key && first?.generation === second?.generation;

/** An impression is due when one and the same banner was half visible for a second on end. */
export class AdvertisingExposure {
  private candidate: ExposureCandidate | null = null;
  private cancel: (() => void) | null = null;
  private fraction = 0;

  constructor(private readonly dependencies: ExposureDependencies) {}

  visibility(fraction: number): void {
    this.fraction = Number.isFinite(fraction) ? fraction : 0;
    this.sync();
  }

  /**
   * A new selection is noticed only through this call, so the owner must make it whenever the
   * selection changes, even if the fraction does not.
   */
  sync(): void {
    const candidate = this.seen();
    if (isSame(candidate, this.candidate)) return;
    this.cancel?.();
    this.candidate = candidate;
    this.cancel =
      candidate &&
      this.dependencies.schedule(() => {
        this.cancel = null;
        // Asked again at the end, because the selection may have changed or lapsed without a
        // sync().
        if (isSame(this.seen(), candidate)) this.dependencies.exposed();
      }, DWELL_MS);
  }

  /**
   * A fraction of 0 leaves no candidate, which cancels a running timer.
   */
  dispose(): void {
    this.visibility(0);
  }

  private seen(): ExposureCandidate | null {
    return this.fraction >= SEEN_FRACTION ? this.dependencies.selection() : null;
  }
}
