// What the flow's controller and its pages say to each other: one read-only model goes to the
// pages, navigations and actions come back.
import type { ReactElement } from 'react';
import type { DateDraft } from '../../social/dates/dateDraft';
import type {
  DateApplication,
  DateApplicationConversation,
  DateGuest,
  DateListing,
  DatePerson,
  DateSlotQuota,
} from '../../social/dates/dateRecords';
import type { DateCheckInState } from './checkInState';

/** `discover` is never drawn: going there leaves the flow. */
export type DatesPage =
  | 'create'
  | 'placePicker'
  | 'myDates'
  | 'detail'
  | 'doubleDetail'
  | 'applications'
  | 'finalConfirm'
  | 'checkIn'
  | 'completed'
  | 'conversation'
  | 'notifications'
  | 'lifecycle'
  | 'dateCases'
  | 'discover';

export const detailPageOf = ({ format }: Pick<DateListing, 'format'>): 'detail' | 'doubleDetail' =>
  format === '2v2' ? 'doubleDetail' : 'detail';

export interface DateHistoryCounts {
  readonly completed: number | undefined;
  readonly noShows: number | undefined;
  readonly lateCancels: number | undefined;
}

export type DatesViewer = Pick<DatePerson, 'name' | 'gender' | 'age'>;

/** A decision to attend or not that has not settled. */
export interface PendingConfirmation {
  readonly dateId: string;
  readonly title: string;
  readonly attending: boolean;
  readonly key: string;
  /** "succeeded": the server has it, but the dates have not been read back yet. */
  readonly state: 'sending' | 'unknown' | 'succeeded';
}

export interface DatesCoreModel {
  readonly page: DatesPage;
  readonly selected: DateListing | null;
  /** The route named a date that has not been looked up yet. */
  readonly loadingSelected: boolean;
  readonly myHosted: readonly DateListing[];
  readonly myApplied: readonly DateListing[];
  readonly viewerIsHost: boolean;
  readonly history?: DateHistoryCounts | undefined;
  readonly level?: DateSlotQuota | undefined;
  /** Absent until the first load, and for an account without a social profile. */
  readonly viewer?: DatesViewer | undefined;
  readonly applicant?: DatesViewer | undefined;
  /** Always of the selected date. */
  readonly applications: readonly DateApplication[];
  readonly applicationsFetching: boolean;
  /** There is no list yet: it is being read, or waits for the network. */
  readonly applicationsLoading: boolean;
  readonly applicationsError?: string | undefined;
  /** Always of the selected date. */
  readonly checkIn?: DateCheckInState | undefined;
  readonly checkInFetching: boolean;
  /** There is no state yet: it is being read, or waits for the network. */
  readonly checkInLoading: boolean;
  readonly checkInError?: string | undefined;
  /** Of an application for which no chat exists. */
  readonly conversation?: DateApplicationConversation | undefined;
  /** While set, the journal of decisions is being read or has failed, and none is sent. */
  readonly confirmationStorage?: 'loading' | 'error' | undefined;
  readonly confirmationRecovery?: PendingConfirmation | undefined;
}

/** Each acts on the selected date. */
export type DatesAction =
  | 'apply'
  | 'accept'
  | 'withdraw'
  | 'cancelBeforeConfirm'
  | 'cancel'
  | 'confirm'
  | 'declineConfirm'
  | 'recoverConfirmation'
  | 'refreshDate'
  | 'refreshCheckIn'
  | 'markArrived'
  | 'verifyMutualCheckIn'
  | 'openConversation';

export interface DatesActionArguments {
  /** `apply` to a 2v2 date. */
  readonly guest?: DateGuest | undefined;
  /** `accept`; for `openConversation` the viewer's own is the default. */
  readonly applicationId?: string | undefined;
  /** `verifyMutualCheckIn`: the other person's six digits. */
  readonly peerOtp?: string | undefined;
}

type SendDatesAction = (action: DatesAction, args?: DatesActionArguments) => void;
export type NavigateDates = (page: DatesPage, date?: DateListing) => void;

export interface DatesCoreScreenProps {
  readonly model: DatesCoreModel;
  readonly onNavigate: NavigateDates;
  readonly onBack: () => void;
  /** Absent while a write or a refresh runs. */
  readonly onAction?: SendDatesAction | undefined;
  readonly onPublishDraft: (draft: DateDraft) => void;
  readonly onDiscover: () => void;
  /** Takes the place of the page's body and footer. */
  readonly readFeedback?: ReactElement | undefined;
  readonly embeddedInTabs: boolean;
}
