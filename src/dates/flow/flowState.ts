// The page stack and the own lists name dates by id only, and each date's newest record is held once.
// What a page reads for itself comes with the viewer's own dates. So no page, whether reached forwards
// or by back, shows an older state than another, and none an old date beside what is new about it.
import type {
  DateApplication,
  DateApplicationConversation,
  DateListing,
  DateSlotQuota,
} from '../../social/dates/dateRecords';
import type { DateCheckInState } from '../common/checkInState';
import type {
  DateHistoryCounts,
  DatesPage,
  DatesViewer,
  PendingConfirmation,
} from '../common/flowContract';

export interface StackEntry {
  readonly page: DatesPage;
  readonly dateId: string | undefined;
}

/** How the read of one page's own data stands. The error stays while the read is repeated. */
export interface ReadStatus {
  readonly fetching: boolean;
  readonly error?: unknown;
}

/** What decides whether the flow may talk to the server. */
export interface Conditions {
  readonly focused: boolean;
  /** The app is in front and not offline. */
  readonly reachable: boolean;
  /** False while the session is being restored. */
  readonly canSend: boolean;
}

export interface FlowState extends Conditions, StackEntry {
  /** The entries beneath the current one, the oldest first. */
  readonly earlier: readonly StackEntry[];
  readonly dates: ReadonlyMap<string, DateListing>;
  readonly loadingSelected: boolean;
  readonly loadPending: boolean;
  readonly loadError?: unknown;
  readonly loadedOnce: boolean;
  readonly hostedIds: readonly string[];
  readonly appliedIds: readonly string[];
  readonly level?: DateSlotQuota;
  readonly viewer?: DatesViewer | undefined;
  readonly history?: DateHistoryCounts | undefined;
  readonly conversation?: DateApplicationConversation;
  readonly applications?: { readonly dateId: string; readonly items: readonly DateApplication[] };
  readonly applicationsRead: ReadStatus;
  readonly checkIn?: DateCheckInState;
  readonly checkInRead: ReadStatus;
  /** A write, a refresh or an opening holds the one slot. */
  readonly busy: boolean;
  readonly confirmationStorage: 'loading' | 'error' | undefined;
  readonly decision?: PendingConfirmation | undefined;
}

export const NOT_READING: ReadStatus = { fetching: false };

export function initialFlowState(first: StackEntry): FlowState {
  return {
    ...first,
    focused: false,
    reachable: false,
    canSend: false,
    earlier: [],
    dates: new Map(),
    loadingSelected: first.dateId !== undefined,
    loadPending: true,
    loadedOnce: false,
    hostedIds: [],
    appliedIds: [],
    applicationsRead: NOT_READING,
    checkInRead: NOT_READING,
    busy: false,
    confirmationStorage: 'loading',
  };
}

export const isReadable = ({ focused, reachable, canSend }: Conditions) =>
  focused && reachable && canSend;

export const selectedOf = ({ dates, dateId }: FlowState): DateListing | null =>
  (dateId !== undefined && dates.get(dateId)) || null;

export const hostsSelected = ({ dates, dateId, hostedIds }: FlowState): boolean =>
  dateId !== undefined && dates.has(dateId) && hostedIds.includes(dateId);

/** The held records after these were read; of two with one id the later counts. */
export const withDates = ({ dates }: FlowState, read: readonly DateListing[]) =>
  new Map([...dates, ...read.map((date) => [date.id, date] as const)]);

interface OwnDates {
  readonly hosted: readonly DateListing[];
  readonly applied: readonly DateListing[];
}

export const withOwnDates = (state: FlowState, { hosted, applied }: OwnDates) => ({
  hostedIds: hosted.map(({ id }) => id),
  appliedIds: applied.map(({ id }) => id),
  dates: withDates(state, [...applied, ...hosted]),
});

/** A date read by its id, with what only the viewer's own list tells about it. */
export function withOwnApplication(date: DateListing, { applied }: OwnDates): DateListing {
  const { applicationId: _id, applicationStatus: _status, ...plain } = date;
  const { applicationId, applicationStatus } = applied.find(({ id }) => id === date.id) ?? {};
  return {
    ...plain,
    ...(applicationId && { applicationId }),
    ...(applicationStatus && { applicationStatus }),
  };
}
