import type { TextPair } from '../../core/i18n/useText';
import type { PlaybackDisplayState } from '../../design/playback/playbackState';
import type { PinyinTableState } from './pinyinTable';
import type { PinyinExample, PinyinFinal, PinyinSyllable } from './pinyinTableApi';
import { tableCopy } from './tableCopy';

export const CONTENT_WIDTH = 520;
export const PAGE_INSET = 16;
export const CARD_INSET = 18;
export const CELL_GAP = 8;

/** The insets of page and card, and the card's border. */
const MARGINS = 70;
/** Of a Latin letter, in units of its size. */
const LETTER_WIDTH = 0.65;

export interface TableLayout {
  readonly cellWidth: number;
  readonly toneCardWidth: '48%' | '23.2%';
  /** The two sizes are nominal, and such that a syllable stays on one line at any font scale. */
  readonly cellSize: (base: string) => number;
  readonly readingSize: (base: string) => number;
}

export function tableLayout(windowWidth: number, fontScale: number, isLao: boolean): TableLayout {
  const largeText = fontScale >= 1.25;
  const width = Math.min(windowWidth, CONTENT_WIDTH) - MARGINS;
  const columns = largeText ? 3 : 5;
  const cellWidth = (width - CELL_GAP * (columns - 1)) / columns;
  const tonesInRow = largeText || (isLao && windowWidth < 350) ? 2 : 4;
  const fitting = (room: number, base: string, largest: number) =>
    Math.min(largest, Math.max(12, room / Math.max(1, base.length) / LETTER_WIDTH / fontScale));
  return {
    cellWidth,
    toneCardWidth: tonesInRow === 2 ? '48%' : '23.2%',
    cellSize: (base) => fitting(cellWidth - 6, base, 16),
    readingSize: (base) => fitting(width / tonesInRow - 18, base, 23),
  };
}

export function typeName({ finalType }: Pick<PinyinFinal, 'finalType'>): TextPair {
  return finalType === 'single' || finalType === 'nasal'
    ? tableCopy[finalType]
    : tableCopy.compound;
}

export function soundState(
  table: Pick<PinyinTableState, 'playing' | 'fetchingAudio'> & { audio: PlaybackDisplayState },
  key: string,
): PlaybackDisplayState {
  if (key !== table.playing) return 'idle';
  return table.fetchingAudio ? 'loading' : table.audio;
}

export function spellingNotes({ spellingNote }: PinyinSyllable, final: PinyinFinal): TextPair[] {
  if (!spellingNote) return [];
  if (spellingNote !== 'zero_initial') return [tableCopy.dotsAfterJqx];
  return [
    tableCopy.zeroInitialNote,
    ...(final.value.startsWith('ü') ? [tableCopy.dotsAfterY] : []),
  ];
}

export const isReference = ({ source }: PinyinExample): boolean => source === 'makemeahanzi';

export function dataCredit({ tones }: PinyinSyllable): string | null {
  const editions = tones
    .flatMap(({ examples }) => examples.filter(isReference))
    .map(({ version, license }) => [version, license].filter(Boolean).join(' · '));
  return editions.length > 0 ? `Make Me a Hanzi · ${[...new Set(editions)].join(' / ')}` : null;
}
