import type { LanguageCode } from '../../core/i18n/languageProfile';
import type { RootParams } from '../../navigation/routes/params';
import type { socialApi } from '../../social/api/socialApi';
import type { DateListing } from '../../social/dates/dateRecords';
import type { datesApi } from '../../social/dates/datesApi';
import type { locationFacade } from '../../social/location/locationFacade';
import type { FeedbackAlert } from '../../ui/confirm/useFeedbackAlert';
import type { DatesPage } from '../common/flowContract';
import type { ConfirmationJournal } from '../journals/confirmationJournal';
import type { lifecycleApi } from '../journals/lifecycleApi';

/** What the flow needs of the screen that shows it; asked anew at every use. */
export interface FlowScreen {
  readonly language: LanguageCode;
  readonly feedback: FeedbackAlert;
  /** Answers true when the route has dealt with the page, which the flow then does not show. */
  readonly onRoutePage: (page: DatesPage, date?: DateListing) => boolean;
  readonly onExit: () => void;
  readonly openChat: (params: RootParams['Chat']) => void;
}

export interface FlowPorts {
  readonly account: string | null;
  /** False after a sign-out or for another account; a session being restored is still current. */
  readonly isCurrentAccount: () => boolean;
  /** What is waiting for the session goes on after its screen has closed. */
  readonly whenRestored: () => Promise<void>;
  readonly screen: () => FlowScreen;
  readonly api: typeof datesApi;
  readonly readProfile: typeof socialApi.me;
  readonly readHistory: typeof lifecycleApi.history;
  readonly journal: ConfirmationJournal;
  readonly location: Omit<typeof locationFacade, 'lastKnownPosition'>;
}
