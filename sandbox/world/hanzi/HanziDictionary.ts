/*
 * Answers look-ups, syllable searches and radical listings from the shared character index. That
 * index decides which characters exist; the world's teaching material adds ids, meanings and
 * recordings to those it covers. The methods that return characters reach the material through
 * `taught` at each call, so a character's id can be null while the rest of its data is there.
 * `lookup` also attaches the references, which are built from the index and the published strokes.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { publishedStrokes, STROKE_PACKAGE } from '../../../scripts/symbols/characterData';
import type {
  HanziEntry,
  HanziReading,
  HanziReference,
  RadicalCatalogItem,
} from '../../../src/hanzi/data/hanziRecords';
import { Failure } from '../../answers';
import type { Media } from '../../media/Media';
import { idOf, revisionOf } from '../content/ids';
import type { Material } from '../content/materials';
import { audioOf } from '../content/wire';
import type { World } from '../world';
import {
  characterIndex,
  type IndexedCharacter,
  markedReadings,
  numberedSyllable,
  readingsLike,
} from './characterIndex';

/** Readings with a recording, beside the one of the teaching material. */
const FURTHER_READINGS: Record<string, string[]> = {
  好: ['hao4'],
  少: ['shao4'],
  吗: ['ma5'],
  爱: ['ai4'],
};

/** Lao meanings that only a reference has. */
const REFERENCE_MEANINGS: Record<string, string[]> = {
  爱: ['ຮັກ', 'ມັກ'],
  吗: ['ບໍ (ຄຳຖາມທ້າຍປະໂຫຍກ)'],
  面: ['ໜ້າ', 'ເສັ້ນໝີ່'],
  肉: ['ຊີ້ນ'],
  牛: ['ງົວ'],
  鸡: ['ໄກ່'],
  鱼: ['ປາ'],
  〇: ['ສູນ'],
};

/** It has a second, older reference, whose source is no web page. */
const TWICE_REFERENCED = '学';

/**
 * The sense order counts from 1, and missing meanings give an empty list.
 */
const senses = (meanings: readonly string[] = []) =>
  meanings.map((definition, index) => ({ definition, senseOrder: index + 1 }));

/** One index behind look-up, pinyin search and radicals. What is taught has an id as well. */
export class HanziDictionary {
  constructor(
    private readonly world: World,
    private readonly media: Media,
  ) {}

  lookup(character: string): HanziEntry {
    const known = characterIndex().get(character);
    if (!known) throw new Failure('NOT_FOUND', 'No such character.');
    const material = this.taught(character);
    // The material's own reading comes first. Nothing removes duplicates, so the table of further
    // readings must not repeat it. An untaught character outside that table has no readings here,
    // though its references still list those of the index.
    const spoken = [material?.spoken ?? [], FURTHER_READINGS[character] ?? []].flat();
    return {
      ...this.identity(character),
      traditionalCharacter: known.traditional,
      radical: known.radical,
      strokeCount: known.strokeCount,
      meanings: senses(material?.meanings),
      readings: spoken.map((pinyin) => this.reading(pinyin, material)),
      references: referencesOf(known),
    };
  }

  /** What is taught comes first. */
  search(written: string) {
    const syllable = numberedSyllable(written);
    if (!syllable) throw new Failure('INVALID_ARGUMENT', 'That is not one syllable.');
    // The sort is stable: taught characters move to the front, and within both groups the index's
    // order by stroke count remains.
    return [...characterIndex().values()]
      .map((one) => ({ character: one.character, readings: readingsLike(one, syllable) }))
      .filter(({ readings }) => readings.length > 0)
      .map(({ character, readings }) => ({ ...this.identity(character), readings }))
      .sort((one, other) => Number(other.id !== null) - Number(one.id !== null));
  }

  radicals(): RadicalCatalogItem[] {
    const filed = new Map<string, IndexedCharacter[]>();
    // Spreading into a new array keeps the sort away from the shared index. Since a Map keeps
    // insertion order, the radicals come out by their own stroke count.
    const all = [...characterIndex().values()].sort(
      (one, other) =>
        one.radicalStrokes - other.radicalStrokes || (one.radical < other.radical ? -1 : 1),
    );
    for (const one of all) filed.set(one.radical, [...(filed.get(one.radical) ?? []), one]);
    // A character without a stroke count, such as 〇, is in `count` but adds nothing to
    // `strokeCounts`. The comparison keeps 10 after 9, which the default text sort would not.
    return Array.from(filed, ([radical, characters]) => ({
      radical,
      count: characters.length,
      strokeCounts: [...new Set(characters.flatMap((one) => one.strokeCount ?? []))].sort(
        (one, other) => one - other,
      ),
    }));
  }

  /**
   * Undefined and 0 both mean no filter on strokes. Characters without a stroke count appear only
   * then.
   */
  byRadical(radical: string, strokes: number | undefined) {
    return [...characterIndex().values()]
      .filter((one) => one.radical === radical && (!strokes || one.strokeCount === strokes))
      .map(({ character, strokeCount }) => ({ ...this.identity(character), radical, strokeCount }));
  }

  /**
   * Material that is not current counts as untaught: the character is still found, but without id,
   * revision or meanings.
   */
  private taught(character: string): Material | undefined {
    const material = this.world.content.materials.find('zh_hanzi', character);
    return material?.availability === 'current' ? material : undefined;
  }

  private identity(character: string) {
    const material = this.taught(character);
    return {
      id: material?.id ?? null,
      revisionId: material ? revisionOf(material) : null,
      character,
    };
  }

  /**
   * The id depends on the reading alone, so characters that sound the same share it. The tone is
   * the last character, "hao4" giving 4, so readings must be numbered. Only the material's own
   * reading uses its recording; others get generated speech.
   */
  private reading(pinyin: string, material: Material | undefined): HanziReading {
    const syllableId = idOf(`reading:${pinyin}`);
    return {
      syllableId,
      revisionId: revisionOf({ id: syllableId, revision: 1 }),
      pinyin,
      tone: Number(pinyin.at(-1)),
      audio:
        material?.spoken === pinyin
          ? audioOf(this.media, material)
          : { status: 'available', playback: this.media.speech(pinyin, 'zh') },
    };
  }
}

function referencesOf(known: IndexedCharacter): HanziReference[] {
  const { character, radical, strokeCount } = known;
  // Without published strokes `graphics` stays empty. Otherwise strokes and medians are copied
  // into new arrays, so the reference doesn't share them with the source.
  const drawn = publishedStrokes(character);
  const licence = readFileSync(join(STROKE_PACKAGE, 'ARPHICPL.TXT'), 'utf8');
  const reference: HanziReference = {
    id: idOf(`reference:${character}`),
    source: 'makemeahanzi',
    datasetId: idOf('dataset:makemeahanzi'),
    version: '2.0.1',
    sourceUrl: 'https://github.com/skishore/makemeahanzi',
    licenseName: 'Arphic Public License',
    licenseTexts: {
      definitions: 'In this sandbox, readings and definitions come from CC-CEDICT (CC BY-SA 4.0).',
      graphics: licence.trim(),
    },
    definitionEn: known.english,
    readings: markedReadings(known),
    radical,
    strokeCount,
    decomposition: known.parts,
    properties: {},
    meanings: senses(REFERENCE_MEANINGS[character]),
    graphics: drawn && {
      character,
      strokes: [...drawn.strokes],
      medians: drawn.medians.map((line) => line.map(([x, y]) => [x, y])),
    },
  };
  if (character !== TWICE_REFERENCED) return [reference];
  const older = {
    id: idOf(`reference:${character}:older`),
    version: '1.0.0',
    sourceUrl: 'ftp://archive.invalid/makemeahanzi',
    definitionEn: 'learning, knowledge; school',
    graphics: null,
  };
  // The older fields are spread last and replace those of the first reference; radical, readings
  // and licence stay the same in both.
  return [reference, { ...reference, ...older }];
}
