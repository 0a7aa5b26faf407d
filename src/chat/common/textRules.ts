// Texts are counted and cut by what a person takes for one character. The phone's script engine has
// no segmenter of its own, so phone, browser and sandbox all use this one.
import { countGraphemes, graphemeSegments } from 'unicode-segmenter/grapheme';

/** Offsets in UTF-16 code units, as a text field counts. */
export interface TextSelection {
  readonly start: number;
  readonly end: number;
}

export const graphemeCount = (text: string): number => countGraphemes(text);

/** Puts an emoji in the selection's place, or with null deletes; no character is ever split. */
export function editEmoji(
  text: string,
  selection: TextSelection,
  emoji: string | null,
): { readonly text: string; readonly selection: TextSelection } {
  const boundaries = [...Array.from(graphemeSegments(text), ({ index }) => index), text.length];
  const start = Math.min(Math.max(selection.start, 0), text.length);
  const end = Math.min(Math.max(selection.end, start), text.length);
  const isBackspace = emoji === null && start === end;
  const from = boundaries.filter((at) => (isBackspace ? at < start : at <= start)).at(-1) ?? 0;
  const to = boundaries.find((at) => at >= end) ?? text.length;
  const inserted = emoji ?? '';
  const caret = from + inserted.length;
  return {
    text: text.slice(0, from) + inserted + text.slice(to),
    selection: { start: caret, end: caret },
  };
}
