import type { FontScalingModule } from './fontScalingModule';

// The browser's own text-size setting shows in the size of the root element: 16 pixels is normal.
// So a person with large text gets it here too, and `html{font-size:200%}` shows it in a test.
let scale: number | undefined;
const listeners = new Set<() => void>();

function readScale(): number {
  const pixels = Number.parseFloat(getComputedStyle(document.documentElement).fontSize);
  return pixels > 0 ? pixels / 16 : 1;
}

function refresh() {
  const next = readScale();
  if (next === scale) return;
  scale = next;
  for (const listener of [...listeners]) listener();
}

const linear: FontScalingModule = { scaledSp: (size) => size * currentFontScale() };

export function fontScalingModule(): FontScalingModule | null {
  return currentFontScale() === 1 ? null : linear;
}

export function currentFontScale(): number {
  scale ??= readScale();
  return scale;
}

/** A browser draws its texts anew by itself when a pixel changes. */
export const textUnitPixels = currentFontScale;

export function subscribeFontScale(listener: () => void): () => void {
  if (listeners.size === 0) window.addEventListener('resize', refresh);
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
    if (listeners.size === 0) window.removeEventListener('resize', refresh);
  };
}
