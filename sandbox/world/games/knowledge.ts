/*
 * Turns a lesson's stock into what is studied around its game: words with their cards, an optional
 * usage note and one dialogue of the sentences. `teachingOf` joins these in that order; words and
 * dialogue lines alike go through `itemOf`. Sound comes from the `Voice` that the caller hands
 * down through each step. The tasks reuse `spokenOf`, `sentenceWith` and `speakersOf`, so a change
 * to them also reaches the questions.
 */
import {
  type GameKnowledgeItem,
  type GameStudyMaterial,
  type GameVocabularyCard,
  USAGE_NOTE,
} from '../../../src/games/api/knowledgeRecords';
import type { ContentAudio } from '../../../src/learning/data/material';
import { revisionOf } from '../content/ids';
import type { Material } from '../content/materials';
import { meaningOf, type Stock } from './lessonStock';

/** Gives a material's sound under the address that it has now. */
export type Voice = (material: Material) => ContentAudio;

export const spokenOf = (material: Material, voice: Voice) => ({
  id: material.id,
  text: material.display,
  pronunciation: material.romanization ?? '',
  meaning: meaningOf(material),
  audio: voice(material),
});

export const sentenceWith = ({ sentences }: Stock, word: Material) =>
  sentences.find(({ parts }) => parts.some(({ material }) => material?.id === word.id));

function cardOf(stock: Stock, word: Material, voice: Voice): GameVocabularyCard {
  // With the language 'lo' the Chinese wording is used, otherwise the Lao one, so the order of the
  // arguments matters.
  const say = (chinese: string, lao: string) => (stock.language === 'lo' ? chinese : lao);
  // Parts without a material drop out here, so a word with only one linked part gets the
  // 'whole_word' breakdown.
  const parts = word.parts.flatMap(({ material }) => material ?? []);
  const example = sentenceWith(stock, word);
  const others = word.meanings.slice(1).join(say('、', ', '));
  // The position keeps ids distinct when a word repeats a part. A part without a meaning is called
  // by its place, counted from 1.
  const partOf = (part: Material, at: number) => ({
    ...spokenOf(part, voice),
    id: `${part.id}:${at}`,
    meaning: meaningOf(part) || say(`第 ${at + 1} 个音节`, `ພະຍາງທີ ${at + 1}`),
  });
  return {
    breakdown:
      parts.length > 1
        ? { mode: 'parts', parts: parts.map(partOf) }
        : { mode: 'whole_word', note: say('这个词很短，整个记住就好。', 'ຄຳນີ້ສັ້ນ ໃຫ້ຈື່ທັງຄຳ.') },
    mapping: others
      ? { targetText: word.display, explanation: say('也表示：', 'ຍັງແປວ່າ: ') + others }
      : undefined,
    example: example && { ...spokenOf(example, voice), contentId: example.id },
    tip:
      word === stock.words[0]
        ? { text: say('先听常速，再跟着慢速大声读一遍。', 'ຟັງກ່ອນ ແລ້ວອ່ານຕາມສຽງຊ້າດັງໆ.') }
        : undefined,
  };
}

function itemOf(stock: Stock, material: Material, voice: Voice): GameKnowledgeItem {
  // `includes` compares objects, not ids: a copy of a word would get no card.
  const vocabularyCard = stock.words.includes(material)
    ? cardOf(stock, material, voice)
    : undefined;
  return {
    ...spokenOf(material, voice),
    revisionId: revisionOf(material),
    details: { contentType: material.type, vocabularyCard },
  };
}

export const knowledgeOf = (stock: Stock, voice: Voice) =>
  stock.words.map((word) => itemOf(stock, word, voice));

export const notesOf = ({ note }: Stock) => (note ? [USAGE_NOTE + note] : []);

export const speakersOf = ({ language }: Stock) =>
  language === 'lo' ? ['小林', '阿诺'] : ['ນ້ອຍ', '小林'];

/**
 * Role keys "0" and "1" are positions in `speakersOf`, so `turn % 2` needs exactly two speakers.
 */
export function teachingOf(stock: Stock, voice: Voice): GameStudyMaterial[] {
  return [
    ...knowledgeOf(stock, voice).map((material) => ({ itemType: 'content' as const, material })),
    ...notesOf(stock).map((body) => ({ itemType: 'text' as const, body })),
    {
      itemType: 'dialogue',
      roles: speakersOf(stock).map((name, turn) => ({ key: `${turn}`, name })),
      lines: stock.sentences.map((line, turn) => ({
        roleKey: `${turn % 2}`,
        material: itemOf(stock, line, voice),
      })),
    },
  ];
}
