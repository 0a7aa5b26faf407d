import { hasLao } from '../../design/typography/scripts';
import { codePointTest, EMOJI } from '../../design/typography/unicodeRanges';

export const EMOJI_FAMILY = 'NotoColorEmoji';

const FACES = [
  [800, 'ExtraBold'],
  [700, 'Bold'],
  [600, 'SemiBold'],
  [500, 'Medium'],
] as const;

const isEmoji = codePointTest(EMOJI);

export function argonTypeface(text: string, weight?: string | number): string {
  const number = weight === 'bold' ? 700 : weight === 'normal' ? 400 : Number(weight ?? 800);
  const face = FACES.find(([least]) => number >= least)?.[1] ?? 'Regular';
  if (hasLao(text)) return `ArgonLao${face}`;
  if (/[\u3400-\u9fff]/.test(text)) return `ArgonChinese${face}`;
  if ([...text].some((character) => isEmoji(character.codePointAt(0) ?? 0))) return EMOJI_FAMILY;
  return `ArgonLatin${face}`;
}
