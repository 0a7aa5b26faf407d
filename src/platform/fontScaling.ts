import { Dimensions, PixelRatio } from 'react-native';
import type { FontScalingModule } from './fontScalingModule';
import { optionalNativeModule } from './nativeModules';

let module: FontScalingModule | null | undefined;

export function fontScalingModule(): FontScalingModule | null {
  if (module === undefined) {
    module = optionalNativeModule<FontScalingModule>('QuorvelinFontScaling');
  }
  return module;
}

/** The system's font-size setting; 1 is normal. */
export function currentFontScale(): number {
  return PixelRatio.getFontScale();
}

/** Pixels of a text unit. They follow the system's font size and its display size. */
export function textUnitPixels(): number {
  return PixelRatio.getFontScale() * PixelRatio.get();
}

// Every text on screen listens, so they share one subscription.
const listeners = new Set<() => void>();
let subscription: { remove(): void } | undefined;

export function subscribeFontScale(listener: () => void): () => void {
  subscription ??= Dimensions.addEventListener('change', () => {
    for (const each of [...listeners]) each();
  });
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
    if (listeners.size > 0) return;
    subscription?.remove();
    subscription = undefined;
  };
}
