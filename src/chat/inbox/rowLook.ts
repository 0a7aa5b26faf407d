import { graphemeSegments } from 'unicode-segmenter/grapheme';
import { searchKey } from '../../core/i18n/laoSpelling';
import type { Texts } from '../../core/i18n/useText';
import type { ConversationRowView } from './view';

const SYMBOLS = [
  [/^\[(图片|ຮູບພາບ)\]/, 'image'],
  [/^\[(位置|ສະຖານທີ່)\]/, 'location_on'],
  [/^\[(语音|ສຽງ)\]/, 'mic'],
] as const;

const RECALLED = /^(↩\s*)?(消息已撤回|ຖອນຂໍ້ຄວາມແລ້ວ)$/;

export const previewSymbol = (content: string) =>
  SYMBOLS.find(([start]) => start.test(content))?.[1];

export function previewLabel(content: string): { label: string; recalled: boolean } {
  const label = content.replace(/^\[(语音|ສຽງ)\]\s*/, '$1 ');
  const recalled = RECALLED.test(label);
  return { label: recalled && !label.startsWith('↩') ? `↩ ${label}` : label, recalled };
}

/** The letter of an avatar without a picture; a Latin one from the name's last part, if any has one. */
export function avatarGlyph(name: string): string {
  const latin = name
    .split(/[·•]/)
    .map((part) => /[A-Za-z0-9]/.exec(part)?.[0])
    .filter((letter) => letter !== undefined)
    .at(-1);
  return (latin ?? [...name.trim()][0] ?? '?').toLocaleUpperCase();
}

const TONES = [
  { background: 'sourceFEF3C7', letter: 'sourceD97706' },
  { background: 'sourceCCFBF1', letter: 'source0F766E' },
  { background: 'sourceD1FAE5', letter: 'source059669' },
  { background: 'sourceDBEAFE', letter: 'source2563EB' },
] as const;

/** The roles of the inbox's palette that such an avatar is drawn in. */
export function avatarTone(glyph: string) {
  const fixed = ['D', 'S', 'L', 'K'].indexOf(glyph);
  const sum = [...glyph].reduce((total, letter) => total + (letter.codePointAt(0) ?? 0), 0);
  return TONES[fixed >= 0 ? fixed : sum % TONES.length] ?? TONES[0];
}

/**
 * A name cut around the first match, which may be spelled otherwise than the query. The cuts part no
 * Lao letter from its marks.
 */
export function splitAtMatch(name: string, query: string): [string, string, string] {
  if (!query || !searchKey(name).includes(query)) return [name, '', ''];
  const letters = Array.from(graphemeSegments(name), ({ segment }) => segment);
  const part = (from: number, to?: number) => letters.slice(from, to).join('');
  const holds = (from: number, to: number) => searchKey(part(from, to)).includes(query);
  let end = 1;
  while (!holds(0, end)) end += 1;
  let start = end - 1;
  while (!holds(start, end)) start -= 1;
  return [part(0, start), part(start, end), part(end)];
}

/** What a screen reader says of a row. */
export function rowLabel(row: ConversationRowView, name: string, { text }: Texts): string {
  return [
    name,
    row.last_message.content,
    row.unread > 0 && text(`${row.unread} 条未读消息`, `ຂໍ້ຄວາມຍັງບໍ່ອ່ານ ${row.unread}`),
    row.isPinned && text('已置顶', 'ປັກໝຸດ'),
    row.isMuted && text('免打扰', 'ປິດສຽງ'),
  ]
    .filter(Boolean)
    .join('，');
}
