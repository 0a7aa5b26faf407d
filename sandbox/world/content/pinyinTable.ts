/*
 * Works out the pinyin table and keyboard lookups from the materials and courses at each call;
 * nothing is stored here. A final is known to callers by the id of its own material, so detail()
 * gets from a content id back to the final by comparing those ids. Finals and readings take their
 * revision and sound from the same helper. Lookup has two steps: lookUp() picks materials, and
 * lookupItem() gives one of them its wire form and the lessons that teach it.
 */
import type { PinyinGroup, PinyinLookupItem } from '../../../src/learning/content/pinyinLookupApi';
import { FINAL_DESCRIPTIONS } from '../../../src/pinyin/table/finalDescriptions';
import type {
  PinyinExample,
  PinyinFinalDetail,
  PinyinFinalSummary,
} from '../../../src/pinyin/table/pinyinTableApi';
import { readingLabel } from '../../../src/pinyin/table/readingLabel';
import { Failure } from '../../answers';
import type { Media } from '../../media/Media';
import { everydayCharacters } from './chinese/everydayCharacters';
import { FINALS, type Final, FOUR_TONES, syllablesOf } from './chinese/pinyin';
import type { Courses } from './courses/Courses';
import { revisionOf } from './ids';
import type { Material, Materials } from './materials';
import { audioOf, materialOnWire } from './wire';

const MOST_EXAMPLES = 2;

/** Published after the app was, which therefore has no Lao for it. */
const LATE_TIP = '口半开，嘴角展开；只在叹词“欸”中单用，在 ie、üe 中写作 e。';

const TAUGHT = { source: 'curriculum', version: '1', license: 'CC0' };
const REFERENCE = { source: 'makemeahanzi', version: '2.0.1', license: 'Arphic Public License' };

export class PinyinTable {
  constructor(
    private readonly materials: Materials,
    private readonly courses: Courses,
    private readonly media: Media,
  ) {}

  finals(): PinyinFinalSummary[] {
    return FINALS.map((final) => {
      const { value, finalType } = final;
      return { contentId: this.materialOf(final).id, value, label: value, finalType };
    });
  }

  detail(contentId: string): PinyinFinalDetail {
    const final = FINALS.find((one) => this.materialOf(one).id === contentId);
    if (!final) throw new Failure('NOT_FOUND', 'No such final.');
    const { value, finalType } = final;
    const description = FINAL_DESCRIPTIONS[value];
    const taught = this.materials.ofType('zh_hanzi');
    return {
      final: {
        value,
        label: value,
        finalType,
        mouthShape: description?.mouthShape[0] ?? null,
        pronunciationTips: description?.tip[0] ?? LATE_TIP,
        ...this.soundOf(this.materialOf(final)),
      },
      syllables: syllablesOf(final).map((syllable) => ({
        ...syllable,
        tones: FOUR_TONES.map((tone) => {
          // Base and tone joined are what examples are matched by, while the material is filed
          // under the label that readingLabel makes of them. get() throws on a miss, so one
          // unwritten reading fails the whole detail, not just its cell.
          const pinyin = syllable.base + tone;
          const reading = this.materials.get('zh_syllable', readingLabel(pinyin));
          const examples = examplesOf(pinyin, taught);
          return { tone, pinyin, contentId: reading.id, ...this.soundOf(reading), examples };
        }),
      })),
    };
  }

  /** As typed on a keyboard without ü, too. */
  lookUp(group: PinyinGroup, text: string): Material[] {
    // normalize() composes a u typed with a separate diaeresis into the single ü that the forms
    // are compared with. " LV " becomes "lü". Blank text matches the whole group, since any string
    // includes the empty one.
    const wanted = text.trim().normalize().toLowerCase().replaceAll('v', 'ü');
    return this.materials
      .ofType('zh_pinyin_element', 'zh_syllable')
      .filter(({ classification }) => classification === group)
      .filter(({ display, name, spoken }) =>
        [display, name, group === 'tone' ? spoken : null].some((form) => form?.includes(wanted)),
      );
  }

  lookupItem(material: Material): PinyinLookupItem {
    return {
      contentId: material.id,
      material: materialOnWire(this.media, material),
      lessons: this.courses.teaching(material).map(({ course, lesson }) => ({
        courseId: course.id,
        lessonId: lesson.id,
        title: lesson.title,
      })),
    };
  }

  /**
   * Throws if the final has no material, so a gap in the materials breaks finals() and detail()
   * alike.
   */
  private materialOf({ value }: Final): Material {
    return this.materials.get('zh_pinyin_element', value);
  }

  private soundOf(material: Material) {
    return { revisionId: revisionOf(material), audio: audioOf(this.media, material) };
  }
}

/** Characters of the courses where there are some, else from the reference. */
function examplesOf(pinyin: string, taught: Material[]): PinyinExample[] {
  // One source or the other, never a mix: a single taught character gives one example, though the
  // reference may have more. With neither, the list is empty.
  const own = taught.filter(({ spoken }) => spoken === pinyin).map(({ display }) => display);
  const characters = own.length > 0 ? own : (everydayCharacters().get(pinyin) ?? []);
  return characters
    .slice(0, MOST_EXAMPLES)
    .map((character) => ({ character, ...(own.length > 0 ? TAUGHT : REFERENCE) }));
}
