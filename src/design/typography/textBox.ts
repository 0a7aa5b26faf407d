import type { TextStyle } from 'react-native';
import type { TextInsets } from './textMeasures';

// How far Lao letters reach from the baseline, as shares of the font size: a vowel and a bold tone
// mark above, a subscript letter with a vowel below. A line box lies evenly about a point that is
// 0.342 (Latin metrics) to 0.361 (Lao metrics) above the baseline.
const INK_ABOVE = 1.16;
const INK_BELOW = 0.472;
const MIDDLE_LOW = 0.342;
const MIDDLE_HIGH = 0.361;

const SIZES = ['height', 'minHeight', 'maxHeight'] as const;

/** The padding of a side as the platform reads it. */
function padding(style: TextStyle, side: 'Top' | 'Bottom') {
  return style[`padding${side}`] ?? style.paddingVertical ?? style.padding ?? 0;
}

function margin(style: TextStyle, side: 'Top' | 'Bottom') {
  return style[`margin${side}`] ?? style.marginVertical ?? style.margin ?? 0;
}

/** Adds the insets that centre a label's letters to the padding it has. */
export function withInsets(style: TextStyle, insets: TextInsets): TextStyle {
  const top = padding(style, 'Top');
  const bottom = padding(style, 'Bottom');
  return {
    ...style,
    paddingTop: (typeof top === 'number' ? top : 0) + insets.paddingTop,
    paddingBottom: (typeof bottom === 'number' ? bottom : 0) + insets.paddingBottom,
  };
}

/**
 * Lao text in a tight line reaches out of its box, and the platform cuts off what lies outside.
 * Padding makes the box larger and an equal negative margin keeps everything in its place.
 */
export function withLaoInkRoom(style: TextStyle, below = true): TextStyle {
  const { fontSize = 14, lineHeight } = style;
  if (!lineHeight) return style;
  const result: TextStyle = { ...style };
  let added = 0;
  const makeRoom = (side: 'Top' | 'Bottom', needed: number) => {
    const inside = padding(style, side);
    const outside = margin(style, side);
    if (typeof inside !== 'number' || typeof outside !== 'number') return;
    const missing = Math.ceil(needed - inside);
    if (missing <= 0) return;
    result[`padding${side}`] = inside + missing;
    result[`margin${side}`] = outside - missing;
    added += missing;
  };
  makeRoom('Top', (INK_ABOVE - MIDDLE_LOW) * fontSize - lineHeight / 2);
  if (below) makeRoom('Bottom', (INK_BELOW + MIDDLE_HIGH) * fontSize - lineHeight / 2);
  if (added === 0) return style;
  for (const size of SIZES) {
    const value = style[size];
    if (typeof value === 'number') result[size] = value + added;
  }
  return result;
}
