/*
 * Supplies the sample data that the overlays show and change: the starting values, the titles and
 * options to pick from, and two comparisons of a value before and after an edit.
 * `useSimulatedSave` takes `startValues` once as its first state and then merges partial changes
 * over it. That merge is shallow, so a changed `choices`, `filter` or `moment` must arrive whole.
 */
import type { TextPair } from '../../core/i18n/useText';
import type { AgeRange } from '../pickers/AgeRangeField';
import { type DateString, dateString, type TimeOfDay } from '../pickers/dates';
import type { ChoiceName } from './overlayFlow';

type Interest = 'language' | 'music' | 'travel' | 'food';

interface ContentFilter {
  beginner: boolean;
  audio: boolean;
}

interface DateAndTime {
  day: DateString;
  time: TimeOfDay;
}

/** What the overlays change. */
export interface SampleValues {
  choices: Readonly<Record<ChoiceName, string>>;
  nickname: string;
  signature: string;
  interests: readonly Interest[];
  filter: ContentFilter;
  ages: AgeRange;
  moment: DateAndTime;
  /** The content that the delete dialog removes. */
  hasContent: boolean;
}

export const NO_FILTER: ContentFilter = { beginner: false, audio: false };

/**
 * The options in `CHOICES` are keyed by plain strings, so the compiler does not notice when a
 * start value such as 'zh' is missing there.
 */
export const startValues = (signature: string, today: Date): SampleValues => ({
  choices: { gender: 'female', language: 'zh', sort: 'newest' },
  nickname: 'Quorvelin',
  signature,
  interests: ['language'],
  filter: NO_FILTER,
  ages: [18, 35],
  moment: { day: dateString(today), time: [12, 0] },
  hasContent: true,
});

interface Choice {
  title: TextPair;
  options: Readonly<Record<string, TextPair>>;
}

export const CHOICES: Readonly<Record<ChoiceName, Choice>> = {
  gender: {
    title: ['性别选择', 'ເພດ'],
    options: { female: ['女', 'ຍິງ'], male: ['男', 'ຊາຍ'] },
  },
  language: {
    title: ['语言选择', 'ພາສາ'],
    options: { zh: ['中文', '中文'], lo: ['ພາສາລາວ', 'ພາສາລາວ'] },
  },
  sort: {
    title: ['排序选择', 'ຮຽງລຳດັບ'],
    options: {
      newest: ['最新', 'ລ່າສຸດ'],
      popular: ['热门', 'ນິຍົມ'],
      name: ['名称', 'ຊື່'],
    },
  },
};

/**
 * Unlike the record above, this list is not checked for completeness: a new `ChoiceName` has to be
 * added here by hand.
 */
export const CHOICE_NAMES: readonly ChoiceName[] = ['gender', 'language', 'sort'];

export const INTERESTS: Readonly<Record<Interest, TextPair>> = {
  language: ['语言', 'ພາສາ'],
  music: ['音乐', 'ດົນຕີ'],
  travel: ['旅行', 'ທ່ອງທ່ຽວ'],
  food: ['美食', 'ອາຫານ'],
};

export const INTEREST_NAMES = Object.keys(INTERESTS) as Interest[];

/**
 * Compares the JSON texts, so the order counts: ['music', 'food'] differs from ['food', 'music'],
 * as do objects with the same keys in another order.
 */
export const isSame = <Value>(before: Value, after: Value): boolean =>
  JSON.stringify(before) === JSON.stringify(after);

/** In whatever order they were chosen. */
export const sameInterests = (before: readonly Interest[], after: readonly Interest[]): boolean =>
  before.length === after.length && before.every((interest) => after.includes(interest));
