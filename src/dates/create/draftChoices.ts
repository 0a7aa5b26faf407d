// What a draft may hold. Activity and bill are stored as their Chinese words in both languages.
import type { TextPair, Texts } from '../../core/i18n/useText';
import type { DateDraft } from '../../social/dates/dateDraft';
import type { DateSlotQuota } from '../../social/dates/dateRecords';
import { OLDEST, YOUNGEST } from '../../social/dates/dateSettings';

export const ACTIVITIES = [
  { value: '吃饭', symbol: 'restaurant', tone: 'action' },
  { value: '咖啡', symbol: 'local_cafe', tone: 'activityCoffeeIcon' },
  { value: '散步', symbol: 'directions_walk', tone: 'activityWalkIcon' },
  { value: '电影', symbol: 'movie', tone: 'activityMovieIcon' },
  { value: '语伴探店', symbol: 'translate', tone: 'activityLanguageIcon' },
] as const;

export const BILLS = [
  { value: 'AA 制', label: ['AA 制', 'ແບ່ງຈ່າຍ'] },
  { value: '我请客', label: ['我请客', 'ຂ້ອຍຈ່າຍ'] },
  { value: '见面再议', label: ['见面再议', 'ຕົກລົງກັນ'] },
] as const;

export const FORMATS = [
  { value: '1v1', label: ['1v1 单独见面', '1v1 ພົບສອງຄົນ'], symbol: 'person' },
  { value: '2v2', label: ['2v2 各带朋友', '2v2 ພາໝູ່ມາ'], symbol: 'group' },
] as const;

const ANYBODY = { value: 'any', label: ['不限', 'ບໍ່ຈຳກັດ'] } as const;

export const GENDERS = [
  { value: 'male', label: ['男', 'ຊາຍ'] },
  { value: 'female', label: ['女', 'ຍິງ'] },
] as const;

export const WISHED_GENDERS = [...GENDERS, ANYBODY] as const;

export const WISHED_PAIRS = [
  { value: 'twoMen', label: ['两男', 'ຊາຍສອງຄົນ'] },
  { value: 'twoWomen', label: ['两女', 'ຍິງສອງຄົນ'] },
  { value: 'mixed', label: ['一男一女', 'ຊາຍໜຶ່ງ ຍິງໜຶ່ງ'] },
  ANYBODY,
] as const;

export const worded = <Value extends string>(
  choices: readonly { readonly value: Value; readonly label: TextPair }[],
  { pick }: Texts,
) => choices.map(({ value, label }) => ({ value, label: pick(label) }));

/** The age of a text, kept within the adult ages; the youngest for a text that is none. */
export const ageWithin = (text: string): number =>
  Math.min(OLDEST, Math.max(YOUNGEST, Math.round(Number(text)) || YOUNGEST));

export const hasPoint = ({ venueLatitude, venueLongitude }: DateDraft): boolean =>
  venueLatitude !== undefined && venueLongitude !== undefined;

/** Only the dates at a time count: the daily figure belongs to a day that may not be chosen yet. */
export const isQuotaFull = ({
  concurrentUsed: used,
  concurrentLimit: limit,
}: Partial<DateSlotQuota> = {}) => used !== undefined && limit !== undefined && used >= limit;

export interface DraftEditing {
  readonly draft: DateDraft;
  /** Takes the changed fields only. */
  readonly onChange: (fields: Partial<DateDraft>) => void;
}
