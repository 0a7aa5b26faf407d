/*
 * Turns hex colours into luminance and compares two of them as a contrast ratio. `contrastRatio`
 * is the core: `selectReadableForeground` uses it to choose a text colour,
 * `validateSemanticColorContrast` to test a whole theme. A colour that is not plain hex throws in
 * `parseHexColor`, and that error passes through all of them.
 */
import { M3_ROLES } from './roles/m3';

interface RgbColor {
  red: number;
  green: number;
  blue: number;
}

/** Reads "#RGB" and "#RRGGBB"; colours with alpha and colour names are refused. */
export function parseHexColor(color: string): RgbColor {
  const digits = color.trim().replace(/^#/, '');
  // `$&` is the matched digit, so `AbC` becomes `AAbbCC`.
  const hex = digits.length === 3 ? digits.replace(/./g, '$&$&') : digits;
  if (!/^[0-9a-f]{6}$/i.test(hex)) {
    throw new Error(`Expected a 3 or 6 digit hex color, received "${color}".`);
  }
  const value = Number.parseInt(hex, 16);
  return { red: value >> 16, green: (value >> 8) & 0xff, blue: value & 0xff };
}

function linear(channel: number): number {
  const value = channel / 255;
  // Undoes the sRGB curve, which is straight near black: channel 10 (0.039) is divided, channel 11
  // (0.043) takes the power.
  return value <= 0.04045 ? value / 12.92 : ((value + 0.055) / 1.055) ** 2.4;
}

function luminance(color: string): number {
  const { red, green, blue } = parseHexColor(color);
  return 0.2126 * linear(red) + 0.7152 * linear(green) + 0.0722 * linear(blue);
}

/** The WCAG 2 contrast ratio, from 1 to 21. */
export function contrastRatio(foreground: string, background: string): number {
  const a = luminance(foreground);
  const b = luminance(background);
  // White on black gives 1.05 / 0.05 = 21; the 0.05 also keeps black from dividing by zero.
  return (Math.max(a, b) + 0.05) / (Math.min(a, b) + 0.05);
}

export function selectReadableForeground(background: string): string {
  const { onSurface, surface } = M3_ROLES;
  // A tie goes to `surface`.
  return contrastRatio(onSurface, background) > contrastRatio(surface, background)
    ? onSurface
    : surface;
}

/**
 * Text role first, then its background. A pair added here also becomes required input of
 * `validateSemanticColorContrast`.
 */
const CHECKED_PAIRS = [
  ['onPrimary', 'primary'],
  ['onPrimaryContainer', 'primaryContainer'],
  ['onSurface', 'surface'],
  ['onSurface', 'surfaceContainer'],
  ['onSurfaceVariant', 'surface'],
  ['onError', 'error'],
  ['onErrorContainer', 'errorContainer'],
  ['onChat', 'chat'],
  ['onChatContainer', 'chatContainer'],
  ['onDating', 'dating'],
  ['onDatingContainer', 'datingContainer'],
  ['onSocial', 'social'],
  ['onSocialContainer', 'socialContainer'],
  ['onLearning', 'learning'],
  ['onLearningContainer', 'learningContainer'],
  ['onAction', 'action'],
  ['onActionContainer', 'actionContainer'],
] as const;

const MINIMUM_TEXT_CONTRAST = 4.5;

interface ContrastResult {
  pair: string;
  foreground: string;
  background: string;
  minimum: number;
  ratio: number;
  passes: boolean;
}

/**
 * Reports every pair, passing or not, and compares the unrounded ratio, so 4.499 fails.
 */
export function validateSemanticColorContrast(
  colors: Readonly<Record<(typeof CHECKED_PAIRS)[number][0 | 1], string>>,
): ContrastResult[] {
  return CHECKED_PAIRS.map(([on, role]) => {
    const ratio = contrastRatio(colors[on], colors[role]);
    return {
      pair: `${on} / ${role}`,
      foreground: colors[on],
      background: colors[role],
      minimum: MINIMUM_TEXT_CONTRAST,
      ratio,
      passes: ratio >= MINIMUM_TEXT_CONTRAST,
    };
  });
}
