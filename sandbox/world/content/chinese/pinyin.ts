/*
 * Holds the tables of initials, finals and tones, and adds them to the materials together with the
 * syllables they form. Each final lists the initials it combines with; syllablesOf turns that into
 * spelled syllables, and addPinyin gives each distinct spelling four tones. The syllables must be
 * added before the closing step, which looks four of them up again to make them tone examples.
 */
import { readingLabel } from '../../../../src/pinyin/table/readingLabel';
import { type Materials, rowsOf } from '../materials';

/** The initial | the syllable that it is recited as | how it sounds. */
const INITIALS = rowsOf(`
  b | bo1 | ຄ້າຍ ປ, ບໍ່ພົ່ນລົມ
  p | po1 | ຄ້າຍ ພ, ພົ່ນລົມແຮງ
  m | mo1 | ຄື ມ
  f | fo1 | ຄື ຟ
  d | de1 | ຄ້າຍ ຕ, ບໍ່ພົ່ນລົມ
  t | te1 | ຄ້າຍ ທ, ພົ່ນລົມແຮງ
  n | ne1 | ຄື ນ
  l | le1 | ຄື ລ
  g | ge1 | ຄ້າຍ ກ, ບໍ່ພົ່ນລົມ
  k | ke1 | ຄ້າຍ ຄ, ພົ່ນລົມແຮງ
  h | he1 | ຄ້າຍ ຮ, ລົມສຽດສີຢູ່ກົກລີ້ນ
  j | ji1 | ຄ້າຍ ຈ, ລີ້ນພຽງ ບໍ່ພົ່ນລົມ
  q | qi1 | ຄື j ແຕ່ພົ່ນລົມແຮງ
  x | xi1 | ຄ້າຍ ຊ, ໜ້າລີ້ນໃກ້ເພດານແຂງ
  zh | zhi1 | ຄ້າຍ ຈ, ງໍປາຍລີ້ນຂຶ້ນ
  ch | chi1 | ຄື zh ແຕ່ພົ່ນລົມແຮງ
  sh | shi1 | ຄ້າຍ ຊ, ງໍປາຍລີ້ນຂຶ້ນ
  r | ri1 | ງໍປາຍລີ້ນຄື sh ແຕ່ເສັ້ນສຽງສັ່ນ
  z | zi1 | ຕ ຕິດກັບ ສ, ບໍ່ພົ່ນລົມ
  c | ci1 | ຄື z ແຕ່ພົ່ນລົມແຮງ
  s | si1 | ຄື ສ
  y | yi1 | ຄື ຢ, ເປັນຕົວສະກົດແທນ i
  w | wu1 | ຄື ວ, ເປັນຕົວສະກົດແທນ u`);

export interface Final {
  value: string;
  finalType: string;
  /** Its spelling as a syllable of its own, where it can be one. */
  alone: string | null;
  /**
   * The initials it combines with. Each one here produces a syllable in four tones, so the list
   * decides which syllables exist.
   */
  initials: string[];
  /** The nearest Lao sound. */
  lao: string;
}

/**
 * An empty cell becomes null or an empty list: ê has neither a spelling of its own nor initials,
 * while ueng has weng but no initials.
 */
const finals = (finalType: string, table: string): Final[] =>
  rowsOf(table).map(([value = '', alone, initials, lao = '']) => ({
    value,
    finalType,
    alone: alone || null,
    initials: initials ? initials.split(' ') : [],
    lao,
  }));

export const FINALS: Final[] = [
  ...finals(
    'single',
    `
    a | a | b p m f d t n l g k h zh ch sh z c s | ອາ
    o | o | b p m f | ໂອ
    e | e | m d t n l g k h zh ch sh r z c s | ເອີ
    i | yi | b p m d t n l j q x zh ch sh r z c s | ອີ
    u | wu | b p m f d t n l g k h zh ch sh r z c s | ອູ
    ü | yu | n l j q x | ອີ ທີ່ເຮັດສົບມົນ
    ê | | | ແອ`,
  ),
  ...finals(
    'compound',
    `
    ai | ai | b p m d t n l g k h zh ch sh z c s | ອາຍ
    ei | ei | b p m f d n l g h zh sh z | ເອ ຕໍ່ດ້ວຍ ອິ
    ao | ao | b p m d t n l g k h zh ch sh r z c s | ອາວ
    ou | ou | p m f d t l g k h zh ch sh r z c s | ໂອ ຕໍ່ດ້ວຍ ອຸ
    ia | ya | l j q x | ຢາ
    ie | ye | b p m d t n l j q x | ແຢ
    iao | yao | b p m d t n l j q x | ຢາວ
    iu | you | m d n l j q x | ໂຢ ຕໍ່ດ້ວຍ ອຸ
    ua | wa | g k h zh sh | ວາ
    uo | wo | d t n l g k h zh ch sh r z c s | ໂວ
    uai | wai | g k h zh ch sh | ວາຍ
    ui | wei | d t g k h zh ch sh r z c s | ເວ ຕໍ່ດ້ວຍ ອິ
    üe | yue | n l j q x | ü ຕໍ່ດ້ວຍ ແອ
    ue | yue | j q x | ü ຕໍ່ດ້ວຍ ແອ
    er | er | | ເອີ ທີ່ງໍລີ້ນ`,
  ),
  ...finals(
    'nasal',
    `
    an | an | b p m f d t n l g k h zh ch sh r z c s | ອານ
    en | en | b p m f n g k h zh ch sh r z c s | ເອິນ
    in | yin | b p m n l j q x | ອິນ
    un | wen | d t l g k h zh ch sh r z c s | ເວິນ
    ün | yun | j q x | ü ຕໍ່ດ້ວຍ ນ
    ang | ang | b p m f d t n l g k h zh ch sh r z c s | ອາງ
    eng | eng | b p m f d t n l g k h zh ch sh r z c s | ເອິງ
    ing | ying | b p m d t n l j q x | ອິງ
    ong | | d t n l g k h zh ch r z c s | ອຸງ
    ian | yan | b p m d t n l j q x | ອຽນ
    uan | wan | d t n l g k h zh ch sh r z c s | ວານ
    üan | yuan | j q x | ü ຕໍ່ດ້ວຍ ແອນ
    iang | yang | n l j q x | ຢາງ
    uang | wang | g k h zh ch sh | ວາງ
    iong | yong | j q x | ຢຸງ
    ueng | weng | | ເວິງ`,
  ),
];

/** The tone's sign | its name | the syllable that shows it | its course. */
const TONES = rowsOf(`
  ā | 第一声 | a1 | ສຽງທີ 1: ສູງ ແລະ ພຽງ
  á | 第二声 | a2 | ສຽງທີ 2: ຈາກກາງຂຶ້ນສູງ
  ǎ | 第三声 | a3 | ສຽງທີ 3: ລົງຕ່ຳແລ້ວຂຶ້ນ
  à | 第四声 | a4 | ສຽງທີ 4: ຈາກສູງລົງຕ່ຳ
  ·a | 轻声 | a5 | ສຽງເບົາ: ສັ້ນ ແລະ ເບົາ`);

/**
 * The neutral tone is left out, so no syllable material is made for it, though the table of tones
 * has it as a5.
 */
export const FOUR_TONES = [1, 2, 3, 4];

/** Readings that nobody has recorded, as no word has them. */
const UNRECORDED = new Set(['ka2', 'ka4', 'ca2', 'ca4', 'sa2']);

/**
 * A syllable without its tone. The initial is null when the final stands alone, even if its
 * spelling then begins with y or w.
 */
export interface Syllable {
  base: string;
  initial: string | null;
  spellingNote: 'zero_initial' | 'umlaut_omitted' | null;
}

export function syllablesOf({ value, alone, initials }: Final): Syllable[] {
  const joined = initials.map((initial): Syllable => {
    // After j, q and x the ü loses its dots: j + ü is spelled ju and gets the note, while n + ü
    // stays nü without one. The final ue is already written without dots, but still gets the note.
    const dotless = 'jqx'.includes(initial) && /^(ü|ue)/.test(value);
    const base = initial + (dotless ? value.replace('ü', 'u') : value);
    return { base, initial, spellingNote: dotless ? 'umlaut_omitted' : null };
  });
  // The finals ong and ê can't stand alone, so they give just their combinations, which for ê
  // means an empty list.
  if (!alone) return joined;
  // A changed spelling means that y or w was put in: ui alone is wei and gets the note, ai stays
  // ai and gets none.
  const spellingNote = alone === value ? null : 'zero_initial';
  return [{ base: alone, initial: null, spellingNote }, ...joined];
}

export function addPinyin(materials: Materials): void {
  const type = 'zh_pinyin_element';
  for (const [display = '', spoken = '', lao = ''] of INITIALS) {
    const romanization = readingLabel(spoken);
    materials.add({
      type,
      classification: 'initial',
      display,
      romanization,
      spoken,
      meanings: [lao],
    });
  }
  for (const { value, alone, lao } of FINALS) {
    // A final is heard as its own syllable in the first tone where it has one, so ui is spoken as
    // wei1. Where it has none, the bare value is used, as in ong1.
    materials.add({
      type,
      classification: 'final',
      display: value,
      romanization: alone ?? value,
      spoken: `${alone ?? value}1`,
      meanings: [`ຄ້າຍ ${lao}`],
      audio: value === 'ê' ? 'no_audio' : 'available',
    });
  }
  for (const [display = '', name = '', spoken = '', lao = ''] of TONES) {
    materials.add({ type, classification: 'tone', display, name, spoken, meanings: [lao] });
  }
  // The set removes spellings reached twice: üe and ue both lead to yue, jue, que and xue, which
  // would otherwise be added two times over.
  for (const base of new Set(FINALS.flatMap(syllablesOf).map((syllable) => syllable.base))) {
    for (const spoken of FOUR_TONES.map((tone) => base + tone)) {
      const display = readingLabel(spoken);
      // An unrecorded reading is still added and only marked, so the syllable keeps all four
      // tones.
      const audio = UNRECORDED.has(spoken) ? 'unavailable' : 'available';
      materials.add({ type: 'zh_syllable', display, romanization: display, spoken, audio });
    }
  }
  for (const [display = '', meaning = ''] of rowsOf(`
    mā | 妈 ແມ່
    má | 麻 ປ່ານ
    mǎ | 马 ມ້າ
    mà | 骂 ດ່າ`)) {
    // Changes the syllables that already exist instead of adding new ones. The displays in this
    // small table must therefore match what readingLabel makes of ma1 to ma4.
    Object.assign(materials.get('zh_syllable', display), {
      classification: 'tone',
      meanings: [meaning],
    });
  }
}
