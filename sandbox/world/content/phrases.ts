// What the two languages share in the way their words and sentences are written down.

import { type Materials, type Part, rowsOf } from './materials';

/** The rows of tables by topic, each with its topic in front. */
export function rowsByTopic(tables: Record<string, string>): string[][] {
  return Object.entries(tables).flatMap(([topic, table]) =>
    rowsOf(table).map((row) => [topic, ...row]),
  );
}

/** The number that the next word of this spelling gets. */
export function nextHomograph(materials: Materials, type: 'lo_word' | 'zh_word', display: string) {
  let number = 1;
  while (materials.find(type, display, number)) number += 1;
  return number;
}

export type Token = Part | { punctuation: string };

/** A sentence's words and marks, as they stand between its blanks. */
export function tokensOf(materials: Materials, type: 'lo_word' | 'zh_word', text: string): Token[] {
  return text.split(' ').map((token) => {
    if (/^[,.?!，。？！]$/.test(token)) return { punctuation: token };
    if (token.startsWith('[')) return { surfaceForm: token.slice(1, -1), material: null };
    const surfaceForm = token.replace(/\d$/, '');
    const homograph = Number(token.slice(surfaceForm.length) || 1);
    return { surfaceForm, material: materials.get(type, surfaceForm, homograph) };
  });
}

export const wordsAmong = (tokens: Token[]): Part[] =>
  tokens.filter((token) => 'surfaceForm' in token);
