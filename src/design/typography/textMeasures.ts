/*
 * Works out text sizes under the system's font scale and the padding that centres a label's ink,
 * both from answers of a platform module. Each function returns undefined when the module lacks
 * the method it needs, and the caller then has to do without. The scaler keeps state between
 * calls, while the insets are computed afresh from the measured lines.
 */
import type { TextStyle } from 'react-native';
import type { FontScalingModule } from '../../platform/fontScalingModule';
import { fontFamilyForScript, textScriptRuns } from './scripts';

export type ScaledText = { fontSize: number; lineHeight?: number; letterSpacing?: number };

type Sizes = Pick<TextStyle, 'fontSize' | 'lineHeight' | 'letterSpacing'>;

type TextScaler = (
  module: FontScalingModule | null,
  style: Sizes,
  allowFontScaling: boolean,
  maxMultiplier: number,
  fontScale: number,
) => ScaledText | undefined;

/** Remembers the system's answers until the font scale changes, so each size is asked for once. */
export function createTextScaler(): TextScaler {
  let knownModule: FontScalingModule | null = null;
  // NaN equals nothing, itself included, so the first usable call stores its module and scale.
  let knownScale = Number.NaN;
  const sizes = new Map<number, number>();

  return (module, style, allowFontScaling, maxMultiplier, fontScale) => {
    if (!allowFontScaling || !module?.scaledSp) return undefined;
    if (module !== knownModule || fontScale !== knownScale) {
      knownModule = module;
      knownScale = fontScale;
      sizes.clear();
    }
    const scaled = (size: number) => {
      let answer = sizes.get(size);
      if (answer === undefined) {
        answer = module.scaledSp?.(size) ?? size;
        sizes.set(size, answer);
      }
      // The cap is applied after the lookup, so the map holds uncapped answers and callers with
      // different caps can share it. A maximum below 1 sets no cap.
      return maxMultiplier >= 1 ? Math.min(answer, size * maxMultiplier) : answer;
    };

    const base = style.fontSize ?? 16;
    // A zero size would make the ratio below a division by zero.
    if (base <= 0) return undefined;
    const fontSize = scaled(base);
    const ratio = fontSize / base;
    const { lineHeight, letterSpacing } = style;
    return {
      fontSize,
      // The system lets large sizes grow less; a line must still keep up with its letters.
      ...(lineHeight === undefined
        ? null
        : { lineHeight: Math.max(scaled(lineHeight), lineHeight * ratio) }),
      ...(letterSpacing === undefined ? null : { letterSpacing: letterSpacing * ratio }),
    };
  };
}

export interface TextLine {
  text: string;
  y: number;
  height: number;
  ascender: number;
}

export type TextInsets = { paddingTop: number; paddingBottom: number };

/** The padding that moves the middle of a label's box onto the middle of its painted letters. */
export function inkInsets(
  module: FontScalingModule | null,
  lines: readonly TextLine[],
  style: Pick<TextStyle, 'fontSize' | 'fontStyle' | 'fontWeight'>,
  fontFamily: string | undefined,
): TextInsets | undefined {
  const first = lines[0];
  const last = lines[lines.length - 1];
  if (!module?.textInkBounds || !first || !last) return undefined;

  // Names such as 'normal' turn into NaN and fall back to 400, as a missing weight does.
  const weight = style.fontWeight === 'bold' ? 700 : Number(style.fontWeight) || 400;
  const italic = style.fontStyle === 'italic';
  const fontSize = style.fontSize ?? 16;
  let inkTop = Number.POSITIVE_INFINITY;
  let inkBottom = Number.NEGATIVE_INFINITY;
  for (const line of lines) {
    const baseline = line.y + line.ascender;
    for (const run of textScriptRuns(line.text)) {
      if (!run.text.trim()) continue;
      const family = fontFamily ?? fontFamilyForScript(run.script, weight);
      const ink = module.textInkBounds(run.text, family, weight, italic, fontSize);
      // An empty box would otherwise pull the extremes to the baseline.
      if (ink.bottom <= ink.top) continue;
      inkTop = Math.min(inkTop, baseline + ink.top);
      inkBottom = Math.max(inkBottom, baseline + ink.bottom);
    }
  }
  // Without any ink the two infinities are still in place and end here.
  if (inkBottom < inkTop) return undefined;
  // This is twice the gap between the two middles. Padding on one side moves the box's middle by
  // half its size, so the whole distance is the padding needed.
  const distance = inkTop + inkBottom - (first.y + last.y + last.height);
  return { paddingTop: Math.max(0, -distance), paddingBottom: Math.max(0, distance) };
}
