// How a date's people, conditions and bill are worded.
import type { DateListing } from './dateRecords';

type Labels = ReadonlyMap<unknown, readonly [zh: string, lo: string]>;

const GENDERS: Labels = new Map([
  ['male', ['男', 'ຊາຍ']],
  ['female', ['女', 'ຍິງ']],
  ['other', ['其他', 'ອື່ນໆ']],
]);

const GENDER_RULES: Labels = new Map([
  ['male', ['男', 'ຊາຍ']],
  ['female', ['女', 'ຍິງ']],
  ['any', ['性别不限', 'ບໍ່ຈຳກັດ']],
]);

const PAIR_RULES: Labels = new Map([
  ['twoMen', ['两男', 'ຊາຍ 2 ຄົນ']],
  ['twoWomen', ['两女', 'ຍິງ 2 ຄົນ']],
  ['mixed', ['一男一女', 'ຊາຍ 1 ຍິງ 1']],
  ['any', ['不限', 'ບໍ່ຈຳກັດ']],
]);

const LAO_BILLS = new Map([
  ['AA 制', 'ແບ່ງຈ່າຍ'],
  ['我请客', 'ຜູ້ຈັດຈ່າຍ'],
  ['发起方请客', 'ຜູ້ຈັດຈ່າຍ'],
  ['见面再议', 'ຕົກລົງກັນ'],
]);

/** Of the words that a date's title is stored as, in whichever language it was chosen. */
const LAO_ACTIVITIES = new Map([
  ['吃饭', 'ກິນເຂົ້າ'],
  ['咖啡', 'ດື່ມກາເຟ'],
  ['散步', 'ຍ່າງຫຼິ້ນ'],
  ['电影', 'ເບິ່ງໜັງ'],
  ['语伴探店', 'ທ່ຽວຮ້ານກັບຄູ່ພາສາ'],
]);

const labelOf = (labels: Labels, code: unknown, lao = false) => labels.get(code)?.[lao ? 1 : 0];

export const pairRuleLabel = (rule: string) => labelOf(PAIR_RULES, rule);
export const genderRuleLabel = (rule: string) => labelOf(GENDER_RULES, rule);
/** In Chinese. */
export const genderLabel = (gender: string | null | undefined) =>
  labelOf(GENDERS, gender) ?? '未填写';

/** Who may apply. */
export function dateConditionLabel(
  date: Pick<DateListing, 'format' | 'requiredGender' | 'requiredPairGender'>,
  lao: boolean,
): string {
  const label =
    date.format === '2v2'
      ? labelOf(PAIR_RULES, date.requiredPairGender, lao)
      : labelOf(GENDER_RULES, date.requiredGender, lao);
  return label ?? '';
}

export function dateBillLabel(billLabel: string | undefined, lao: boolean): string {
  const label = billLabel ?? '';
  return (lao && LAO_BILLS.get(label)) || label;
}

/** What a date is about. A title in its host's own words stays as it is. */
export const dateTitleLabel = (title: string, lao: boolean): string =>
  (lao && LAO_ACTIVITIES.get(title)) || title;

interface Summarised {
  readonly name: string;
  readonly gender?: string | null | undefined;
  readonly age?: number | null | undefined;
}

/** 林晓雨 女25 · ມະນີວັນ ຍິງ 25 ປີ */
export function datePersonSummary({ name, gender, age }: Summarised, lao: boolean): string {
  const years = typeof age === 'number' && (lao ? `${age} ປີ` : String(age));
  const facts = [labelOf(GENDERS, gender, lao), years].filter(Boolean).join(lao ? ' ' : '');
  return [name, facts].filter(Boolean).join(' ');
}
