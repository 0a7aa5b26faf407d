import { type ColorValue, processColor } from 'react-native';

function resolve(color: ColorValue): number {
  const resolved = processColor(color);
  if (typeof resolved !== 'number') throw new Error('Expected resolved color');
  return resolved;
}

/** A colour as the native gradient reads it: signed ARGB, its alpha multiplied by the factor. */
export function gradientColor(color: ColorValue, alpha = 1): number {
  const resolved = resolve(color);
  return (Math.trunc((resolved >>> 24) * alpha) << 24) | (resolved & 0xffffff);
}

/** The same for a drawn gradient, whose stops lose the alpha of their colour on the phone. */
export function gradientStop(color: ColorValue, alpha = 1) {
  const resolved = resolve(color);
  return {
    stopColor: `#${(resolved & 0xffffff).toString(16).padStart(6, '0')}`,
    stopOpacity: ((resolved >>> 24) / 255) * alpha,
  };
}
