// A flow without a screen, signed in to a sandbox of its own.
import type { Connection } from '../../../sandbox/testing';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { createStore } from '../../core/state/store';
import { createInMemorySecureStorage } from '../../core/storage';
import { PositionAccuracy } from '../../platform/locationTypes';
import { trialPermission } from '../../platform/permission';
import { socialApi } from '../../social/api/socialApi';
import { createEmptyDraft, exampleLaoTimeRange } from '../../social/dates/dateDraft';
import { datesApi } from '../../social/dates/datesApi';
import type { CurrentPosition } from '../../social/location/locationFacade';
import type { ConfirmationButton } from '../../ui/confirm/confirmationStore';
import type { DatesPage } from '../common/flowContract';
import { createConfirmationJournal } from '../journals/confirmationJournal';
import { lifecycleApi } from '../journals/lifecycleApi';
import { createDatesFlow } from './datesFlow';
import { modelOf } from './flowModel';
import type { FlowPorts } from './flowPorts';

export const DATES = '/api/v1/social/dates';

/** Where the sandbox plants its dates. */
export const VENUE = { latitude: 17.9748, longitude: 102.6322 };

/** A form that is filled and can be published. */
export const coffeeDraft = () => ({
  ...createEmptyDraft('draft'),
  activity: '咖啡',
  timeText: exampleLaoTimeRange(),
  venue: '占芭咖啡馆',
  venueLatitude: VENUE.latitude,
  venueLongitude: VENUE.longitude,
});

/** False while the session is being restored. */
export const session = createStore(true);

async function whenRestored(): Promise<void> {
  while (!session.getSnapshot()) {
    await new Promise<void>((resolve) => {
      const stop = session.subscribe(() => resolve(stop()));
    });
  }
}

interface Dialog {
  readonly title: string;
  readonly message: string | undefined;
  readonly buttons: readonly ConfirmationButton[];
}

export async function openFlow(
  { account }: Connection,
  page: DatesPage,
  dateId?: string,
  {
    journal = createConfirmationJournal(createInMemorySecureStorage()),
    reachable = true,
    language = 'zh' as LanguageCode,
  } = {},
) {
  const toasts: string[] = [];
  const dialogs: Dialog[] = [];
  const tell = (title: string, message?: string) => void toasts.push(`${title} ${message}`);
  const screen = {
    language,
    feedback: {
      alert: (title: string, message?: string, buttons: Dialog['buttons'] = []) =>
        void dialogs.push({ title, message, buttons }),
      success: tell,
      error: tell,
      info: tell,
    },
    onRoutePage: (next: DatesPage) => next === 'discover',
    onExit: jest.fn(),
    openChat: jest.fn(),
  } as const;
  const location: FlowPorts['location'] = {
    PositionAccuracy,
    locationPermission: async () => ({ ...trialPermission('granted'), exact: true }),
    requestLocationPermission: async () => ({ ...trialPermission('refused'), exact: false }),
    reverseGeocodePosition: async () => [{ isoCountryCode: 'LA', city: 'Vientiane' }],
    currentPosition: async () =>
      ({ coords: { ...VENUE, accuracy: 10 }, timestamp: Date.now() }) as CurrentPosition,
  };
  const api = datesApi;
  let historyRead: Promise<unknown> | undefined;
  const flow = createDatesFlow(
    {
      account: account.id,
      isCurrentAccount: () => true,
      whenRestored,
      screen: () => screen,
      api,
      readProfile: socialApi.me,
      readHistory() {
        const read = lifecycleApi.history();
        historyRead = read.catch(() => {});
        return read;
      },
      journal,
      location,
    },
    { page, dateId },
  );

  /** Resolves once nothing is being read or written, save what waits for the session. */
  async function rest(): Promise<void> {
    for (;;) {
      await historyRead;
      await new Promise((resolve) => setTimeout(resolve));
      const state = flow.getSnapshot();
      const isWriting = state.busy && state.canSend;
      const isLoading = state.loadPending && state.reachable && state.canSend;
      const isReading = state.applicationsRead.fetching || state.checkInRead.fetching;
      if (!isWriting && !isLoading && !isReading) return;
    }
  }

  const followSession = () => flow.setConditions({ canSend: session.getSnapshot() });
  const unfollow = session.subscribe(followSession);
  followSession();
  flow.setConditions({ focused: true, reachable });
  flow.offerAgain();
  await rest();
  return {
    ...flow,
    dispose() {
      unfollow();
      flow.dispose();
    },
    api,
    journal,
    location,
    screen,
    toasts,
    dialogs,
    rest,
    model: () => modelOf(flow.getSnapshot(), language),
    /** Presses a button of the dialog shown last. */
    async press(text: string) {
      const button = dialogs.at(-1)?.buttons.find((candidate) => candidate.text === text);
      if (!button) throw new Error(`No "${text}" in ${JSON.stringify(dialogs.at(-1))}`);
      button.onPress?.();
      await rest();
    },
  };
}
