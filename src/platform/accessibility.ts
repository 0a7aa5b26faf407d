import { AccessibilityInfo, type HostInstance } from 'react-native';

/** A mounted view or text that a screen reader can be led to. */
export type FocusTarget = HostInstance;

export const isReduceMotionEnabled = (): Promise<boolean> =>
  AccessibilityInfo.isReduceMotionEnabled();

export function onReduceMotionChange(listener: (reduced: boolean) => void): () => void {
  const subscription = AccessibilityInfo.addEventListener('reduceMotionChanged', listener);
  return () => subscription.remove();
}

export const isScreenReaderEnabled = (): Promise<boolean> =>
  AccessibilityInfo.isScreenReaderEnabled();

export function onScreenReaderChange(listener: (enabled: boolean) => void): () => void {
  const subscription = AccessibilityInfo.addEventListener('screenReaderChanged', listener);
  return () => subscription.remove();
}

/** How long this person wants a passing message to stay that would normally stay `ms`. */
export const recommendedTimeout = (ms: number): Promise<number> =>
  AccessibilityInfo.getRecommendedTimeoutMillis(ms);

export function focusForScreenReader(target: FocusTarget | null | undefined): void {
  if (target) AccessibilityInfo.sendAccessibilityEvent(target, 'focus');
}

/** Has a running screen reader say the text. */
export const announce = (text: string): void => AccessibilityInfo.announceForAccessibility(text);
