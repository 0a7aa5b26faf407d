import { onPhoneClock } from '../../core/http/serverClock';
import { genderLabel } from '../../social/dates/dateLabels';
import type { DateListing } from '../../social/dates/dateRecords';
import { dateDisplayTime, dateWeekdayLabel } from '../../social/dates/dateTimes';
import type { DatesCoreModel } from '../common/flowContract';

type MappedDate = DateListing & {
  readonly venueLatitude: number;
  readonly venueLongitude: number;
};

export const hasMapPoint = (date: DateListing): date is MappedDate =>
  Number.isFinite(date.venueLatitude) && Number.isFinite(date.venueLongitude);

/** One of the two who are to meet. */
export const takesPart = (date: DateListing, viewerIsHost: boolean): boolean =>
  viewerIsHost || date.applicationStatus === 'confirmed';

export function isCheckInEligible(date: DateListing | null, viewerIsHost: boolean): boolean {
  if (date?.status !== 'confirmed' && date?.status !== 'completed') return false;
  return takesPart(date, viewerIsHost) && hasMapPoint(date);
}

/** The moments, by the phone's clock, at which a page changes by itself. */
export function pageInstants({ page, selected, checkIn }: DatesCoreModel): number[] {
  if (!selected) return [];
  const onPhone = (instants: (number | undefined)[], offset = 0) =>
    instants.flatMap((instant) => (instant === undefined ? [] : [instant - offset]));
  return [
    onPhoneClock(selected.startAt),
    ...onPhone([selected.startAt, selected.confirmation?.deadlineAt], selected.serverOffsetMs),
    ...(page === 'checkIn' && checkIn
      ? onPhone([checkIn.opensAt, checkIn.closesAt, checkIn.otpExpiresAt], checkIn.serverOffsetMs)
      : []),
  ];
}

interface Person {
  readonly name: string;
  readonly gender?: string | null | undefined;
  readonly age?: number | null | undefined;
}

export function genderWord(gender: Person['gender'], isLao: boolean): string {
  if (!isLao) return genderLabel(gender);
  if (gender === 'male') return 'ຊາຍ';
  return gender === 'female' ? 'ຍິງ' : 'ບໍ່ລະບຸ';
}

export const years = (age: number | string, isLao: boolean): string =>
  isLao ? `${age} ປີ` : `${age}岁`;

export function ageWord(age: Person['age'], isLao: boolean): string {
  if (typeof age === 'number') return years(age, isLao);
  return isLao ? 'ຍັງບໍ່ໄດ້ໃສ່ອາຍຸ' : '年龄未填写';
}

/** 18–30岁 */
export const ageRange = ({ minAge, maxAge }: DateListing, isLao: boolean): string =>
  years(`${minAge}–${maxAge}`, isLao);

/** 林晓雨 · 女 · 25岁 */
export const personLine = ({ name, gender, age }: Person, isLao: boolean): string =>
  [name, genderWord(gender, isLao), ageWord(age, isLao)].filter(Boolean).join(' · ');

/** 周六 19:00 */
export const startLabel = ({ startAt, timeZone }: DateListing, isLao: boolean): string =>
  `${dateWeekdayLabel(startAt, timeZone, isLao)} ${dateDisplayTime(startAt, timeZone, isLao, false)}`;
