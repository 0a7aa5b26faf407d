import { type ScriptRun, type TextScript, textScriptRuns } from './scripts';
import { codePointTest, EMOJI } from './unicodeRanges';

type TextPiece = ScriptRun & {
  /** Set apart as emoji, which have one weight only. */
  emoji: boolean;
};

const isEmoji = codePointTest(EMOJI);

/** Joiner, emoji presentation and skin tones belong to the emoji before them. */
function extendsEmoji(codePoint: number): boolean {
  return (
    codePoint === 0x200d || codePoint === 0xfe0f || (codePoint >= 0x1f3fb && codePoint <= 0x1f3ff)
  );
}

function emojiAndText(text: string): { text: string; emoji: boolean }[] {
  const pieces: { text: string; emoji: boolean }[] = [];
  for (const character of text) {
    const codePoint = character.codePointAt(0) ?? 0;
    const last = pieces[pieces.length - 1];
    const emoji = isEmoji(codePoint) || (last?.emoji === true && extendsEmoji(codePoint));
    if (last?.emoji === emoji) last.text += character;
    else pieces.push({ text: character, emoji });
  }
  return pieces;
}

/**
 * The runs a text must be drawn in, or null when it can stay one plain text.
 * Emoji are set apart only for fonts of our own, which have no emoji and no fallback.
 */
export function textPieces(
  text: string,
  lead: TextScript,
  separateEmoji: boolean,
): TextPiece[] | null {
  if (separateEmoji) {
    const parts = emojiAndText(text);
    if (parts.some((part) => part.emoji)) {
      return parts.flatMap((part) =>
        textScriptRuns(part.text).map((run) => ({ ...run, emoji: part.emoji })),
      );
    }
  }
  const runs = textScriptRuns(text);
  if (runs.length === 0 || (runs.length === 1 && runs[0]?.script === lead)) return null;
  return runs.map((run) => ({ ...run, emoji: false }));
}
