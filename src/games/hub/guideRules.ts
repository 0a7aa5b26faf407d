/*
 * Picks what a unit guide shows from library entries and prepares its texts and emoji.
 */
import { type GameKnowledgeItem, type GameLibraryEntry, USAGE_NOTE } from '../api/knowledgeRecords';

export const isVocabulary = ({ details }: GameKnowledgeItem): boolean =>
  Boolean(details?.vocabularyCard || details?.contentType?.endsWith('_word'));

/**
 * A repeated id keeps its first position but takes the last item's value: a1, b, a2 gives a2, b.
 */
const onePerId = <Item extends { id: string }>(items: Item[]) => [
  ...new Map(items.map((item) => [item.id, item])).values(),
];

/**
 * Duplicates go before the cut, so they use up none of the 3 or 6 places.
 */
export function gatherGuide(entries: readonly GameLibraryEntry[]) {
  return {
    notes: [...new Set(entries.flatMap(({ notes }) => notes ?? []))],
    sentences: onePerId(entries.flatMap(({ keySentences }) => keySentences ?? [])).slice(0, 3),
    words: onePerId(entries.flatMap(({ knowledge }) => knowledge.filter(isVocabulary))).slice(0, 6),
  };
}

export const noteText = (note: string) =>
  note.startsWith(USAGE_NOTE) ? note.slice(USAGE_NOTE.length) : note;

const ILLUSTRATIONS = [
  [/咖啡/, '☕'],
  [/你好|问候|再见/, '👋'],
  [/谢谢|感谢/, '🙏'],
  [/名字/, '🪪'],
  [/吗|什么|谁/, '❓'],
  [/水/, '💧'],
] as const;

/**
 * The first matching pattern wins, so 你好吗 gets 👋 rather than ❓. A missing meaning gets the
 * default.
 */
export const meaningIllustration = (meaning: string | null | undefined): string =>
  ILLUSTRATIONS.find(([words]) => words.test(meaning ?? ''))?.[1] ?? '💬';
