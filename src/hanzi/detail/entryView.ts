import { readingLabel } from '../../pinyin/table/readingLabel';
import type { HanziEntry } from '../data/hanziRecords';

const TONE_MARKS = [/[āēīōūǖ]/, /[áéíóúǘ]/, /[ǎěǐǒǔǚ]/, /[àèìòùǜ]/];

export function toneOf(label: string): number | null {
  return TONE_MARKS.findIndex((marks) => marks.test(label.toLowerCase())) + 1 || null;
}

export type EntryView = ReturnType<typeof entryView>;

/** What the screen shows of an entry and its references, with the reading that was chosen. */
export function entryView(entry: HanziEntry, chosen: string | null) {
  const references = entry.references ?? [];
  const spoken = [
    ...entry.readings.map(({ pinyin }) => pinyin),
    ...references.flatMap(({ readings }) => readings),
  ];
  const labels = [...new Set(spoken.map(readingLabel))];
  const label = labels.find((one) => one === chosen || labels.length === 1) ?? null;
  const reading = entry.readings.find(({ pinyin }) => readingLabel(pinyin) === label) ?? null;
  const meanings =
    entry.meanings.length > 0 ? entry.meanings : references.flatMap((one) => one.meanings);
  return {
    references,
    labels,
    label,
    reading,
    tone: reading?.tone ?? toneOf(label ?? ''),
    meanings: meanings.map(({ definition }) => definition).filter((text) => text.trim()),
    english: references.map(({ definitionEn }) => definitionEn ?? '').filter((text) => text.trim()),
    graphics:
      references.find(({ graphics }) => graphics?.character === entry.character)?.graphics ??
      undefined,
  };
}

export function sharedText(entry: HanziEntry): string {
  const { labels, meanings, english, references } = entryView(entry, null);
  const credit = references.length > 0 ? 'Make Me a Hanzi' : '';
  return [entry.character, labels.join(' / '), ...meanings, ...english, credit]
    .filter(Boolean)
    .join('\n');
}

export const codePointLabel = (character: string): string =>
  `U+${character.codePointAt(0)?.toString(16).toUpperCase()}`;
