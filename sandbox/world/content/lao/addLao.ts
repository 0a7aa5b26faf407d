/*
 * Fills the store of materials with Lao in layers, each built from the one before: letters, words
 * made of syllables, then sentences made of words. The readings of a word or sentence are joined
 * from those of its parts instead of being written out. laoSentence also serves the courses, which
 * bring sentences of their own; it hands back a sentence that is already known. A few materials
 * are then changed or added by hand to show unusual states.
 */
import type { Material, Materials } from '../materials';
import { nextHomograph, rowsByTopic, tokensOf, wordsAmong } from '../phrases';
import { addLaoLetters } from './letters';
import { LAO_SENTENCES } from './sentences';
import { laoSyllable } from './syllables';
import { LAO_WORDS } from './words';

const REPEAT = 'ໆ';

/**
 * The gaps differ by level: syllables in a word are joined with "-" and ".", words in a sentence
 * with a blank. A part whose reading is null leaves an empty place, as join does with null.
 */
const readings = (parts: Material[], romanGap: string, ipaGap: string) => ({
  romanization: parts.map((part) => part.romanization).join(romanGap),
  phonetic: parts.map((part) => part.phonetic).join(ipaGap),
});

/**
 * Hyphens in the written form separate the syllables and vanish from the display. Several meanings
 * are separated by "；".
 */
function addWord(materials: Materials, [topic = '', written = '', meanings = '']: string[]): void {
  const pieces = written.split('-');
  const display = pieces.join('');
  // The repeat sign has no sound of its own, so it takes the reading of the piece before it: a
  // syllable followed by the sign is read as that syllable twice. Among the parts the sign stays
  // itself, a letter.
  const spoken = pieces.map((piece, at) =>
    laoSyllable(materials, piece === REPEAT ? (pieces[at - 1] ?? '') : piece),
  );
  materials.add({
    type: 'lo_word',
    display,
    homograph: nextHomograph(materials, 'lo_word', display),
    ...readings(spoken, '-', '.'),
    meanings: meanings.split('；'),
    topic,
    parts: pieces.map((piece) => ({
      surfaceForm: piece,
      material: materials.get(piece === REPEAT ? 'lo_letter' : 'lo_syllable', piece),
    })),
  });
}

/** A sentence given in words, written up when it is met for the first time. */
export function laoSentence(
  materials: Materials,
  text: string,
  chinese: string,
  topic: string | null = null,
): Material {
  const tokens = tokensOf(materials, 'lo_word', text);
  // Words close up and punctuation is followed by a blank: "ໄດ້ ແລ້ວ , ໂຊກດີ ເດີ" becomes
  // "ໄດ້ແລ້ວ, ໂຊກດີເດີ". The trim takes off the blank after a final mark.
  const display = tokens
    .map((token) => ('punctuation' in token ? `${token.punctuation} ` : token.surfaceForm))
    .join('')
    .trim();
  // The display alone decides whether a sentence is known. A known one keeps its own meaning and
  // topic, and those passed in are ignored.
  const known = materials.find('lo_sentence', display);
  if (known) return known;
  const parts = wordsAmong(tokens);
  // A word without a material is read as a single syllable, so that the sentence's reading has no
  // gap.
  const spoken = parts.map((part) => part.material ?? laoSyllable(materials, part.surfaceForm));
  return materials.add({
    type: 'lo_sentence',
    display,
    ...readings(spoken, ' ', ' '),
    meanings: [chinese],
    topic,
    parts,
  });
}

/** The few that lack something, so that every state of a card can be seen. */
function addOddOnes(materials: Materials): void {
  // These two lines alter words that the store already has, so they have to run after the word
  // list is added.
  materials.get('lo_word', 'ວັດ').audio = 'unavailable';
  materials.get('lo_word', 'ປຶ້ມ').audio = 'no_audio';
  materials.add({ type: 'lo_word', display: 'ໂອເຄ', romanization: 'oo-khee', meanings: ['好的'] });
  materials.add({ type: 'lo_word', display: 'ນໍ', romanization: 'naw' });
  materials.add({
    type: 'lo_word',
    display: 'ໂທລະເລກ',
    romanization: 'thoo-la-leek',
    meanings: ['电报'],
    availability: 'archived',
  });
  materials.add({
    type: 'lo_word',
    display: 'ແຟັກ',
    romanization: 'faek',
    meanings: ['传真'],
    availability: 'disabled',
  });
}

export function addLao(materials: Materials): void {
  // Letters come first because a word with the repeat sign looks it up as a letter, and words come
  // before sentences because tokensOf matches a sentence's text against them.
  addLaoLetters(materials);
  for (const row of rowsByTopic(LAO_WORDS)) addWord(materials, row);
  for (const [topic, text = '', chinese = ''] of rowsByTopic(LAO_SENTENCES)) {
    laoSentence(materials, text, chinese, topic);
  }
  addOddOnes(materials);
}
