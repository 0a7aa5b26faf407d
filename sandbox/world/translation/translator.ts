import { standardLao } from '../../../src/core/i18n/laoSpelling';
import { type Materials, otherLanguage } from '../content/materials';
import type { Learnable } from '../people';
import { PHRASES, type Phrase } from './phraseBook';

export interface Translated {
  readonly text: string;
  /** Some of it was not in the phrase book: put together from words, or left as typed. */
  readonly simulated: boolean;
}

const IGNORED = /[\p{P}\s]/gu;
const SENTENCE = /[^。！？.!?\n]*(?:[。！？.!?]+|\n|$)/g;
/** A Lao word never ends in front of one of these: they belong to its last letter. */
const CLINGS = /^[\p{M}ະາຳຽ]/u;

const bare = (text: string) => text.replace(IGNORED, '');
const unpunctuated = (text: string) => text.replace(/\p{P}+$/u, '');

function tableOf(pairs: Iterable<Phrase>, target: Learnable): Map<string, string> {
  const table = new Map<string, string>();
  for (const pair of pairs) {
    const key = bare(pair[otherLanguage(target)]);
    if (key && !table.has(key)) table.set(key, pair[target]);
  }
  return table;
}

/** The phrase book sentence by sentence, then the dictionary word by word, longest first. */
export class Translator {
  private readonly sentences = { zh: tableOf(PHRASES, 'zh'), lo: tableOf(PHRASES, 'lo') };
  private readonly pieces: Partial<Record<Learnable, [string, string][]>> = {};

  constructor(private readonly materials: () => Pick<Materials, 'ofType'>) {}

  translate(text: string, target: Learnable): Translated {
    let simulated = false;
    let result = '';
    for (const sentence of standardLao(text).trim().match(SENTENCE) ?? []) {
      const known = this.sentences[target].get(bare(sentence));
      const said = known ?? this.wordByWord(sentence.trim(), target);
      simulated ||= known === undefined && bare(sentence) !== '';
      // Lao sets its sentences apart; a point inside a number or an address ends none.
      if (target === 'lo' && said && /[^\d\s]$/.test(result) && !/^\w/.test(said)) result += ' ';
      result += said + (sentence.endsWith('\n') ? '\n' : '');
    }
    return { text: result, simulated };
  }

  /** The words of the source language with their best meaning, then the other's read backwards. */
  private words(target: Learnable): Phrase[] {
    const kinds = ['zh_word', 'zh_hanzi', 'lo_word'] as const;
    return (target === 'lo' ? kinds : [...kinds].reverse())
      .flatMap((kind) => this.materials().ofType(kind))
      .flatMap(({ language, display, meanings: [meaning] }) => {
        if (!meaning) return [];
        return language === 'zh' ? { zh: display, lo: meaning } : { zh: meaning, lo: display };
      });
  }

  private wordByWord(sentence: string, target: Learnable): string {
    this.pieces[target] ??= [...tableOf([...this.words(target), ...PHRASES], target)].sort(
      ([first], [second]) => second.length - first.length,
    );
    let result = '';
    for (let at = 0; at < sentence.length; ) {
      const piece = this.pieces[target].find(
        ([word]) => sentence.startsWith(word, at) && !CLINGS.test(sentence.slice(at + word.length)),
      );
      result += piece ? unpunctuated(piece[1]) : sentence[at];
      at += piece ? piece[0].length : 1;
    }
    return result;
  }
}
