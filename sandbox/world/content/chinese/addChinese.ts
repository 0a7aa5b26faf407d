/*
 * Fills the shared materials with the Chinese part of the content: pinyin, characters, words and
 * sentences, in that order. Each stage looks up what earlier ones added, as a word links to its
 * characters and a sentence is split into known words. Moving a stage forward would lose those
 * links.
 */
import { readingLabel } from '../../../../src/pinyin/table/readingLabel';
import { type Materials, rowsOf } from '../materials';
import { nextHomograph, rowsByTopic, type Token, tokensOf, wordsAmong } from '../phrases';
import { CHINESE_CHARACTERS } from './characters';
import { addPinyin } from './pinyin';
import { CHINESE_SENTENCES } from './sentences';
import { CHINESE_WORDS } from './words';

const LATIN_MARKS: Record<string, string> = { '，': ',', '。': '.', '？': '?', '！': '!' };

const capital = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);

/**
 * A capital in the syllables marks a proper name. It is set again on the joined reading, so that
 * of 中国, from "Zhong1 guo2", starts with a capital. A character that has no material of its own
 * stays in the parts with null.
 */
function addWord(materials: Materials, row: string[]): void {
  const [topic = '', display = '', syllables = '', meanings = ''] = row;
  const reading = syllables.split(' ').map(readingLabel).join('');
  materials.add({
    type: 'zh_word',
    display,
    homograph: nextHomograph(materials, 'zh_word', display),
    romanization: /^[A-Z]/.test(syllables) ? capital(reading) : reading,
    meanings: meanings.split('; '),
    topic,
    parts: [...display].map((surfaceForm) => ({
      surfaceForm,
      material: materials.find('zh_hanzi', surfaceForm) ?? null,
    })),
  });
}

/**
 * A word brings its own space in front and a punctuation mark brings none, so marks close up to
 * the word before them. The caller trims the space at the very start.
 */
function pinyinOf(token: Token): string {
  if ('punctuation' in token) return LATIN_MARKS[token.punctuation] ?? token.punctuation;
  return ` ${token.material?.romanization ?? token.surfaceForm}`;
}

function addSentence(materials: Materials, [topic = '', text = '', lao = '']: string[]): void {
  const tokens = tokensOf(materials, 'zh_word', text);
  materials.add({
    type: 'zh_sentence',
    display: tokens
      .map((token) => ('punctuation' in token ? token.punctuation : token.surfaceForm))
      .join(''),
    romanization: capital(tokens.map(pinyinOf).join('').trim()),
    meanings: [lao],
    topic,
    parts: wordsAmong(tokens),
  });
}

export function addChinese(materials: Materials): void {
  addPinyin(materials);
  for (const [display = '', spoken = '', meanings = ''] of rowsOf(CHINESE_CHARACTERS)) {
    materials.add({
      type: 'zh_hanzi',
      display,
      romanization: readingLabel(spoken),
      spoken,
      meanings: meanings.split('; '),
    });
  }
  for (const row of rowsByTopic(CHINESE_WORDS)) addWord(materials, row);
  for (const row of rowsByTopic(CHINESE_SENTENCES)) addSentence(materials, row);
  // Done last, because both entries must exist before their audio state can be changed.
  materials.get('zh_word', '菜单').audio = 'unavailable';
  materials.get('zh_hanzi', '院').audio = 'no_audio';
}
