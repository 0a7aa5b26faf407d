// What a viewer may do with a date, by role, status and time.
import { meetsPairRule } from '../../social/dates/dateDraft';
import type { DateApplication, DateGuest, DateListing } from '../../social/dates/dateRecords';
import type { DatesCoreModel, DatesViewer } from '../common/flowContract';
import { hasMapPoint, takesPart } from '../page/pageRules';
import type { GuestEntry } from '../page/usePageState';
import { applicationsCopy, DATE_STATUS_TEXTS } from './detailCopy';

/**
 * The flags are worked out side by side, and several can be on at once. Passing now in, instead of
 * reading a clock, keeps the result fixed for given arguments; it must be on the same scale as
 * startAt.
 */
export function detailOffers(date: DateListing, isHost: boolean, now: number) {
  const { status } = date;
  // Dropped for a host, so timedOut, confirm and withdraw can't come on for one, whatever the
  // record holds.
  const own = isHost ? undefined : date.applicationStatus;
  const isVisitor = !isHost && !own;
  // A date starting exactly now has started.
  const hasStarted = date.startAt <= now;
  const isUnsettled = !hasStarted && (status === 'open' || status === 'awaiting_confirm');
  const takesApplications = status === 'open' && !hasStarted;
  const isConfirmed = status === 'confirmed';
  const isOnMap = hasMapPoint(date);
  // For a visitor, apply and closed are opposites, so one of them is on; a cancelled date shows a
  // visitor closed, not cancelled. The deadline ignores the start time, unlike confirm, withdraw
  // and cancel, which end with it.
  return {
    isVisitor,
    cancelled: !isVisitor && status === 'cancelled',
    timedOut: own === 'confirm_expired',
    confirm: own === 'accepted' && status === 'awaiting_confirm' && !hasStarted,
    deadline: status === 'awaiting_confirm' && (isHost || own === 'accepted'),
    conversation: isConfirmed && isOnMap && Boolean(date.applicationId),
    noCheckIn: isConfirmed && !isOnMap,
    withdraw: isUnsettled && (own === 'applied' || own === 'accepted'),
    cancel: isUnsettled && isHost,
    apply: isVisitor && takesApplications,
    closed: isVisitor && !takesApplications,
    checkIn: isConfirmed && isOnMap && takesPart(date, isHost),
    lifecycle: hasLifecycle(date, isHost),
  };
}

export type DetailOffers = ReturnType<typeof detailOffers>;

/**
 * A date without a status falls back to a string outside the list and has no lifecycle.
 */
export const hasLifecycle = (date: DateListing, isHost: boolean): boolean =>
  ['confirmed', 'completed', 'cancelled'].includes(date.status ?? '') && takesPart(date, isHost);

export function validFriend({ gender, ageText }: GuestEntry): DateGuest | undefined {
  // Anything but plain digits becomes 0 and then fails the floor of 18: '18.5' gives 0, '18' gives
  // 18. The safe integer test turns away digit strings too long to be held exactly.
  const age = /^\d+$/.test(ageText) ? Number(ageText) : 0;
  return gender && Number.isSafeInteger(age) && age >= 18 ? { gender, age } : undefined;
}

/**
 * While the form is open there is no saved friend, even if the typed values are already valid.
 */
export const savedFriend = (entry: GuestEntry) => (entry.editing ? undefined : validFriend(entry));

/**
 * The floor of 18 holds even for a date with a lower minAge: 16 still asks for 18. Both bounds are
 * inclusive, and an unknown age never fits.
 */
export const fitsAges = (date: DateListing, age: number | null): boolean =>
  age !== null && age >= Math.max(18, date.minAge) && age <= date.maxAge;

export function pairFits(
  date: DateListing,
  person: DatesViewer | undefined,
  friend: DateGuest | undefined,
): boolean {
  if (!person || !friend) return false;
  return meetsPairRule(person, friend, date.requiredPairGender, date.minAge, date.maxAge);
}

/** Only informs the host; accepting does not depend on it. */
export function applicationFits(date: DateListing, { person, guest }: DateApplication): boolean {
  // A 2v2 date is judged by the pair rule alone; requiredGender counts only for the other formats.
  if (date.format === '2v2') return pairFits(date, person, guest);
  return fitsAges(date, person.age) && ['any', person.gender].includes(date.requiredGender);
}

type Review = Pick<DatesCoreModel, 'viewerIsHost' | 'applications'>;

export function reviewState(date: DateListing, model: Review, now: number) {
  const hasStarted = date.startAt <= now;
  const accepting =
    model.viewerIsHost && date.status === 'open' && !hasStarted && hasMapPoint(date);
  // Accepting alone isn't a choice: at least one application must still be 'applied'.
  const choosing = accepting && model.applications.some(({ status }) => status === 'applied');
  const { started, yourChoice, record } = applicationsCopy;
  const whileOpen = hasStarted ? started : choosing ? yourChoice : record;
  // A status with its own text wins, even after the start. Only the others fall through to
  // whileOpen, where having started comes before a pending choice, and that before the plain
  // record.
  const status = DATE_STATUS_TEXTS.get(date.status) ?? whileOpen;
  return { accepting, choosing, status };
}
