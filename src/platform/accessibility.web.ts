import type { HostInstance } from 'react-native';

export type FocusTarget = HostInstance;

const reducedMotion = () => window.matchMedia('(prefers-reduced-motion: reduce)');

export const isReduceMotionEnabled = async (): Promise<boolean> => reducedMotion().matches;

export function onReduceMotionChange(listener: (reduced: boolean) => void): () => void {
  const query = reducedMotion();
  const changed = (event: MediaQueryListEvent) => listener(event.matches);
  query.addEventListener('change', changed);
  return () => query.removeEventListener('change', changed);
}

// Browsers keep it to themselves whether a screen reader runs. "Yes" would keep every passing
// message on screen for good.
export const isScreenReaderEnabled = async (): Promise<boolean> => false;

export function onScreenReaderChange(_listener: (enabled: boolean) => void): () => void {
  return () => {};
}

export const recommendedTimeout = async (ms: number): Promise<number> => ms;

export function focusForScreenReader(target: FocusTarget | null | undefined): void {
  if (!(target instanceof HTMLElement)) return;
  // Headings take focus from code only, so they stay out of the Tab order.
  if (target.tabIndex < 0 && !target.hasAttribute('tabindex')) target.tabIndex = -1;
  target.focus();
}

let announcer: HTMLElement | undefined;

/** A screen reader hears only of changes to a region that it knows already. */
const REGION_KNOWN_MS = 100;

export function announce(text: string): void {
  if (!announcer) {
    announcer = Object.assign(document.createElement('div'), { ariaLive: 'polite' });
    announcer.dataset.testid = 'announcer';
    announcer.style.cssText =
      'position:fixed;top:0;width:1px;height:1px;overflow:hidden;clip-path:inset(50%)';
    document.body.append(announcer);
  }
  // A new node each time, so that the same text is said again.
  setTimeout(() => announcer?.replaceChildren(text), REGION_KNOWN_MS);
}
