// The same materials seen three ways: as knowledge items, as trees of their parts, as a dictionary.

import type {
  DictionaryDirection,
  DictionaryEntryRecord,
  KnowledgeRecord,
} from '../../../src/learning/data/contentRecords';
import type {
  DecompositionLevel,
  DecompositionNode,
} from '../../../src/learning/decomposition/decompositionTree';
import { Failure } from '../../answers';
import type { Media } from '../../media/Media';
import { idOf, revisionOf } from './ids';
import { type Material, type Materials, otherLanguage, type Part } from './materials';
import { isSentence, materialOnWire, sensesOf } from './wire';

/**
 * Applies to knowledge items and to dictionary entries alike, as both take their examples from
 * examplesOf.
 */
const MOST_EXAMPLES = 3;

/**
 * The keys are the directions that entryOf works out, and the id of each dictionary is made from
 * its key, so renaming a key would change that id too.
 */
const DICTIONARIES = { zh_lo: '汉老词典', lo_zh: '老汉词典' };

/**
 * A single character is looked for in the spelling of the Chinese sentences. Other materials go by
 * containing, within the sentences of their own language: a lo_word asks for lo_sentence. The
 * first three in the order of the store are kept, without ranking.
 */
function examplesOf(materials: Materials, material: Material): Material[] {
  const sentences =
    material.type === 'zh_hanzi'
      ? materials.ofType('zh_sentence').filter(({ display }) => display.includes(material.display))
      : materials.containing(material, `${material.language}_sentence`);
  return sentences.slice(0, MOST_EXAMPLES);
}

/**
 * The field under which a reader finds the written form depends on the type. Lao words, syllables
 * and letters all fall through to 'displayForm'.
 */
function headlineKey(material: Material): string {
  if (isSentence(material)) return 'text';
  if (material.type === 'zh_hanzi') return 'character';
  return material.type === 'zh_word' ? 'simplified' : 'displayForm';
}

/**
 * A null romanization gives a null pronunciation, while an empty one still gives an object with
 * empty text. entryOf differs here: it treats both as no pronunciation and returns an empty list.
 */
export function knowledgeOf(materials: Materials, material: Material): KnowledgeRecord {
  const { id, language, type, display, romanization } = material;
  return {
    id,
    language,
    type,
    revisionId: revisionOf(material),
    detail: { [headlineKey(material)]: display },
    ...sensesOf(material),
    examples: examplesOf(materials, material).map((sentence) => ({
      sentenceId: sentence.id,
      display: sentence.display,
      romanization: sentence.romanization,
    })),
    pronunciation: romanization === null ? null : { text: romanization },
  };
}

/** A part that nobody has written up still has an id. */
export const identityOf = ({ material, surfaceForm }: Part) =>
  material
    ? { id: material.id, revisionId: revisionOf(material) }
    : { id: idOf(`unwritten:${surfaceForm}`), revisionId: null };

/**
 * Goes down from the whole through the parts of its parts until a material has none or a part has
 * no material. Nothing counts the depth, so a material must not contain itself, directly or
 * further down. The language is checked for the whole alone, and every written-up node below is
 * labelled Lao.
 */
export function decompositionOf(media: Media, whole: Material): DecompositionNode {
  if (whole.language !== 'lo') throw new Failure('NOT_FOUND', 'Only Lao is taken apart.');
  // A part without a material still becomes a node: identityOf derives its id from the surface
  // form, its revision is null and its children are an empty list. Positions count from 1.
  const nodeOf = (part: Part): DecompositionNode => {
    const { material } = part;
    return {
      ...identityOf(part),
      material: material && {
        ...materialOnWire(media, material),
        type: material.type as DecompositionLevel,
        language: 'lo',
        name: material.name,
      },
      children: (material?.parts ?? []).map((child, index) => ({
        position: index + 1,
        surfaceForm: child.surfaceForm,
        node: nodeOf(child),
      })),
    };
  };
  // The whole is wrapped as a part of itself, so that the root is built in the same way as the
  // nodes below it.
  return nodeOf({ surfaceForm: whole.display, material: whole });
}

/**
 * The prefix keeps an entry's id apart from that of its material. The id is a hash and cannot be
 * turned back, so headwordOf computes it anew for one word after another until one matches.
 */
export const entryIdOf = ({ id }: Material): string => idOf(`entry:${id}`);

export const headwordOf = (materials: Materials, entryId: string): Material | undefined =>
  materials.ofType('zh_word', 'lo_word').find((word) => entryIdOf(word) === entryId);

/** Without case, blanks and the tone marks of pinyin. */
export const plainText = (text: string): string =>
  text
    .normalize('NFD')
    .replace(/[\u0300-\u036f\s-]/g, '')
    .toLowerCase();

/** The words that a text finds by spelling, reading or meaning, the closest first. */
export function searchWords(
  materials: Materials,
  direction: DictionaryDirection,
  text: string,
): Material[] {
  // Blanks, hyphens or loose tone marks alone leave an empty string, which every form contains.
  // Without the early return such a search would find the whole dictionary.
  const wanted = plainText(text);
  if (!wanted) return [];
  // The index of the first test that holds is the distance: 0 for the whole form, 1 for its
  // beginning, 2 for a match inside it or in a meaning, and -1 for none. Searching "hao" gives 0
  // for "hǎo", 1 for "hǎochī" and 2 for "nǐ hǎo". A meaning counts as 2 even when it matches
  // exactly.
  const distance = ({ display, romanization, meanings }: Material) => {
    const written = [display, romanization ?? ''].map(plainText);
    return [
      written.includes(wanted),
      written.some((form) => form.startsWith(wanted)),
      [...written, ...meanings.map(plainText)].some((form) => form.includes(wanted)),
    ].indexOf(true);
  };
  // Words at -1 must go before the sort, or they would come first. The sort is stable, so words at
  // the same distance keep the order of the store.
  return materials
    .ofType(direction === 'zh_lo' ? 'zh_word' : 'lo_word')
    .filter((word) => distance(word) >= 0)
    .sort((left, right) => distance(left) - distance(right));
}

export function entryOf(materials: Materials, word: Material): DictionaryEntryRecord {
  const direction = word.language === 'zh' ? 'zh_lo' : 'lo_zh';
  // The translation shown is the sentence's first meaning, or null when it has none.
  const examples = examplesOf(materials, word).map(({ display, meanings }) => ({
    source_text: display,
    target_text: meanings[0] ?? null,
  }));
  // The examples are found for the word and not for one of its senses, so they are put under the
  // first sense alone. A sense's id comes from its place in the list, so reordering the meanings
  // moves the ids to other senses.
  return {
    entry_id: entryIdOf(word),
    headword: word.display,
    homograph_no: word.homograph,
    dictionary: { dictionary_id: idOf(direction), name: DICTIONARIES[direction], direction },
    snapshot: {
      pronunciations: word.romanization ? [{ text: word.romanization }] : [],
      senses: word.meanings.map((text, index) => ({
        sense_id: idOf(`sense:${word.id}:${index}`),
        order: index + 1,
        translations: [{ text, language: otherLanguage(word.language) }],
        examples: index === 0 ? examples : [],
      })),
    },
  };
}
