/*
 * Supplies the colours and features for drawing a person's face. A name in the fixed table gets
 * its own entry; any other name gets a mixture of pieces taken from that same table. The mixture
 * depends only on the name, the table and the genders from createPeople, with no randomness, so
 * one name keeps one face.
 */
import { createPeople } from '../world/people';

export type Hair = 'long' | 'bob' | 'bun' | 'short' | 'parted' | 'curly' | 'ponytail';

export interface Look {
  back: [string, string];
  skin: string;
  hair: Hair;
  hairColor?: string;
  clothes: string;
  collar: string;
  extra?: 'glasses' | 'flower' | 'earrings' | 'cap' | 'apron' | 'beard' | 'scarf';
  mouth?: 'smile' | 'laugh' | 'calm';
}

/**
 * Unlisted names pick entries by position, so adding, removing or reordering entries here also
 * changes the faces made for them.
 */
const LOOKS: Record<string, Look> = {
  manivanh: {
    back: ['#ffd9a8', '#f7a072'],
    skin: '#e9b48c',
    hair: 'bun',
    clothes: '#b5304f',
    collar: '#f4c95d',
    extra: 'flower',
    mouth: 'smile',
  },
  xiaoyu: {
    back: ['#bfe3f2', '#7cb7d8'],
    skin: '#f6d3b8',
    hair: 'bob',
    clothes: '#2f6f8f',
    collar: '#f5f1e6',
    extra: 'glasses',
    mouth: 'smile',
  },
  somphone: {
    back: ['#fbe3a1', '#e8b04a'],
    skin: '#c98d62',
    hair: 'short',
    clothes: '#f7f3e8',
    collar: '#d9a441',
    mouth: 'laugh',
  },
  yuhang: {
    back: ['#ffc9b5', '#e5654b'],
    skin: '#f0c6a3',
    hair: 'short',
    clothes: '#fbfaf5',
    collar: '#31343b',
    extra: 'apron',
    mouth: 'laugh',
  },
  khamla: {
    back: ['#d8e8c2', '#8fb56b'],
    skin: '#dba27a',
    hair: 'long',
    clothes: '#5b3f8c',
    collar: '#e8c15a',
    extra: 'scarf',
    mouth: 'smile',
  },
  yuhan: {
    back: ['#cdeed8', '#5fb08a'],
    skin: '#eec09b',
    hair: 'bun',
    clothes: '#f08aa0',
    collar: '#fff2d8',
    extra: 'earrings',
    mouth: 'laugh',
  },
  bounmy: {
    back: ['#c9d6ff', '#7f95e0'],
    skin: '#cf9468',
    hair: 'parted',
    clothes: '#2c3e75',
    collar: '#f5f5f5',
    mouth: 'smile',
  },
  zimo: {
    back: ['#dcd6cd', '#9c9184'],
    skin: '#f1cba9',
    hair: 'curly',
    clothes: '#3b4a3f',
    collar: '#6b7d6a',
    extra: 'beard',
    mouth: 'calm',
  },
  naly: {
    back: ['#f1d3b3', '#b9784a'],
    skin: '#c98a5f',
    hair: 'ponytail',
    clothes: '#3f7d58',
    collar: '#f3e5c3',
    extra: 'earrings',
    mouth: 'laugh',
  },
  siyuan: {
    back: ['#e6dcf4', '#a58bc9'],
    skin: '#eec5a0',
    hair: 'parted',
    clothes: '#7a4a2e',
    collar: '#f2ead9',
    extra: 'glasses',
    mouth: 'calm',
  },
  viengxay: {
    back: ['#ffe0de', '#e88f8f'],
    skin: '#d29a6e',
    hair: 'short',
    clothes: '#a3262d',
    collar: '#ffffff',
    extra: 'cap',
    mouth: 'smile',
  },
  hejing: {
    back: ['#fff0b8', '#f2c649'],
    skin: '#f7d6bc',
    hair: 'long',
    clothes: '#ef7d57',
    collar: '#fff8ec',
    mouth: 'smile',
  },
};

/** For whoever has no look of their own yet: one made from the letters of the name. */
export function lookOf(name: string): Look {
  const known = LOOKS[name];
  if (known) return known;
  const people = createPeople();
  const genderOf = (key: string) => people.find((person) => person.key === key)?.gender;
  const all = Object.entries(LOOKS);
  // A name that createPeople does not know has an undefined gender, which matches only table keys
  // it does not know either. That can leave the list empty, so pick falls back to the whole table.
  const alike = all.filter(([key]) => genderOf(key) === genderOf(name));
  // The unsigned shift keeps the sum within 32 bits and never negative, so the remainder in pick
  // is a valid index. For "ab" it goes 7, 314, 9832.
  const seed = [...name].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) >>> 0, 7);
  // Each shift reads other bits of the one seed, so the parts can come from different entries.
  // With seed 9832, pick(5, all) takes 307 % 12 = 7, the eighth entry.
  const pick = (shift: number, from = alike.length > 0 ? alike : all) =>
    from[(seed >>> shift) % from.length]?.[1] as Look;
  const { back } = pick(5, all);
  const { clothes, collar } = pick(9, all);
  // The later fields replace those of the first pick, which leaves it the extra and the mouth.
  // Those and the hair come from people of the same gender; clothes and collar share one pick, so
  // they still match.
  return { ...pick(2), hair: pick(13).hair, skin: pick(17, all).skin, back, clothes, collar };
}
