import { serverNow } from '../../core/http/serverClock';
import { DAY_MS, dateInZone, isCalendarDate, LAO_ZONE } from './dateDays';
import type { DateFormat, DateGuest, DateListing, GenderRule, PairRule } from './dateRecords';
import { type DateBill, OLDEST, YOUNGEST } from './dateSettings';

/** A date while it is being composed: what was typed, not yet what it means. */
export interface DateDraft {
  readonly id: string;
  /** The activity's title. */
  readonly activity: string;
  /** In Lao time, as `timeRange` reads it. */
  readonly timeText: string;
  readonly venue: string;
  readonly venueLatitude?: number | undefined;
  readonly venueLongitude?: number | undefined;
  /** "AA 制", "我请客" or "见面再议". */
  readonly bill: string;
  readonly format: DateFormat;
  readonly requiredGender: GenderRule;
  readonly requiredPairGender: PairRule;
  readonly minAgeText: string;
  readonly maxAgeText: string;
  readonly guestGender?: DateGuest['gender'] | undefined;
  readonly guestAgeText: string;
  readonly sourceCancelledDateId?: string | undefined;
}

const MESSAGES = {
  activity: { zh: '请选择约会活动。', lo: 'ເລືອກກິດຈະກຳການນັດ.' },
  time: { zh: '请输入约会时间。', lo: 'ໃສ່ເວລາການນັດ.' },
  place: { zh: '请在地图上选择公共地点。', lo: 'ເລືອກສະຖານທີ່ສາທາລະນະໃນແຜນທີ່.' },
  ages: {
    zh: '申请者年龄范围须从 18 岁起，且上限不小于下限。',
    lo: 'ຊ່ວງອາຍຸຕ້ອງເລີ່ມຈາກ 18 ປີ ແລະ ອາຍຸສູງສຸດຕ້ອງບໍ່ຕ່ຳກວ່າຂັ້ນຕ່ຳ.',
  },
  guest: {
    zh: '2v2 须声明同行朋友的性别和 18–100 岁年龄。',
    lo: '2v2 ຕ້ອງລະບຸເພດ ແລະ ອາຍຸ 18–100 ປີຂອງໝູ່.',
  },
} as const;

/** A message of the rules below in the interface language; any other text stays as it is. */
export function draftMessageText(message: string, lao: boolean): string {
  return (lao && Object.values(MESSAGES).find(({ zh }) => zh === message)?.lo) || message;
}

/** What a draft's bill label is called on the wire. */
export function draftBill(label: string): DateBill {
  if (label === '我请客') return 'host_pays';
  return label === '见面再议' ? 'decide_together' : 'split';
}

export function createEmptyDraft(id: string): DateDraft {
  return {
    id,
    activity: '',
    timeText: '',
    venue: '',
    bill: 'AA 制',
    format: '1v1',
    requiredGender: 'any',
    requiredPairGender: 'any',
    minAgeText: '18',
    maxAgeText: '30',
    guestAgeText: '',
  };
}

/** Neither time nor position is copied: both are chosen again. */
export function draftFromCancelledDate(listing: DateListing, id: string): DateDraft {
  const empty = createEmptyDraft(id);
  const guest = listing.format === '2v2' ? listing.hostGuest : undefined;
  return {
    ...empty,
    sourceCancelledDateId: listing.id,
    activity: listing.title,
    venue: listing.venue,
    bill: listing.bill === '发起方请客' ? '我请客' : (listing.bill ?? empty.bill),
    format: listing.format,
    requiredGender: listing.requiredGender,
    requiredPairGender: listing.requiredPairGender,
    minAgeText: String(listing.minAge),
    maxAgeText: String(listing.maxAge),
    ...(guest && { guestGender: guest.gender, guestAgeText: String(guest.age) }),
  };
}

const isAdultAge = (age: number) => Number.isInteger(age) && age >= YOUNGEST && age <= OLDEST;

/** What is wrong with the age range or with the host's friend; null when nothing is. */
export function validateConditions(draft: DateDraft): string | null {
  const [min, max] = [Number(draft.minAgeText), Number(draft.maxAgeText)];
  if (!isAdultAge(min) || !isAdultAge(max) || max < min) return MESSAGES.ages.zh;
  if (draft.format !== '2v2') return null;
  return draft.guestGender && isAdultAge(Number(draft.guestAgeText)) ? null : MESSAGES.guest.zh;
}

/** The first thing that keeps a draft from being saved or published; null when nothing does. */
export function validateDraft(draft: DateDraft): string | null {
  if (!draft.activity.trim()) return MESSAGES.activity.zh;
  if (!draft.timeText.trim()) return MESSAGES.time.zh;
  const hasPosition = [draft.venueLatitude, draft.venueLongitude].every(Number.isFinite);
  if (!draft.venue.trim() || !hasPosition) return MESSAGES.place.zh;
  return validateConditions(draft);
}

const DAY = String.raw`(\d{4}-\d{2}-\d{2})`;
const CLOCK = String.raw`((?:[01]\d|2[0-3]):[0-5]\d)`;
const RANGE = new RegExp(String.raw`^${DAY}\s+${CLOCK}\s*[\u2013-]\s*(?:${DAY}\s+)?${CLOCK}$`);

/** The two wire times of a range typed in Lao time; null unless it is a range in the future. */
export function timeRange(text: string): { start_at: string; end_at: string } | null {
  const [, startDay = '', startClock, endDay = startDay, endClock] = RANGE.exec(text.trim()) ?? [];
  if (![startDay, endDay].every((day) => isCalendarDate(day) && !day.startsWith('0000'))) {
    return null;
  }
  const start_at = `${startDay}T${startClock}:00+07:00`;
  const end_at = `${endDay}T${endClock}:00+07:00`;
  const start = Date.parse(start_at);
  return start > serverNow() && Date.parse(end_at) > start ? { start_at, end_at } : null;
}

/** Tomorrow evening in Laos. */
export function exampleLaoTimeRange(now = serverNow()): string {
  return `${dateInZone(now + DAY_MS, LAO_ZONE)} 19:00–21:00`;
}

interface PairMember {
  readonly gender: string | null | undefined;
  readonly age: number | null;
}

export function meetsPairRule(
  host: PairMember,
  guest: PairMember,
  pairRule: PairRule,
  minAge: number,
  maxAge: number,
): boolean {
  const pair = [host, guest];
  if (
    !pair.every(({ age }) => age !== null && age >= Math.max(YOUNGEST, minAge) && age <= maxAge)
  ) {
    return false;
  }
  const count = (wanted: string) => pair.filter(({ gender }) => gender === wanted).length;
  if (pairRule === 'any') return true;
  if (pairRule === 'mixed') return count('male') === 1 && count('female') === 1;
  return count(pairRule === 'twoMen' ? 'male' : 'female') === 2;
}
