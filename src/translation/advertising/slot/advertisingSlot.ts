/*
 * Runs one advertising slot as a small store: the configuration supplies the advertisement, the
 * exposure times how long it is seen, and the click turns a tap into an opened target. Exposure
 * and click draw on the same selection. The outer life goes from activate to dispose; within it,
 * focus starts the reading and returns the function that stops it. Conditions, identity and the
 * end of a visit lead to sync, which decides whether reading and clicking are allowed.
 */
import type { LanguageCode } from '../../../core/i18n/languageProfile';
import { createStore } from '../../../core/state/store';
import { randomUuid } from '../../../platform/crypto';
import { revisionKey } from '../AdvertisingEventRecorder';
import type { AdvertisingVisitScope } from '../AdvertisingVisitScope';
import type { AdvertisingContext, AdvertisingTarget, advertisingApi } from '../advertisingApi';
import type { AnnouncementContext } from '../announcementContext';
import type { Timing } from '../timing';
import type { watchConditions } from '../watchConditions';
import { AdvertisingClick, type ClickRefusal } from './AdvertisingClick';
import {
  AdvertisingConfiguration,
  type AdvertisingSnapshot,
  NO_ADVERTISEMENT,
} from './AdvertisingConfiguration';
import { AdvertisingExposure } from './AdvertisingExposure';

interface SlotState {
  readonly snapshot: AdvertisingSnapshot;
  readonly busy: boolean;
  readonly message: ClickRefusal | null;
}

interface SlotDependencies {
  readonly locale: LanguageCode;
  readonly scope: AdvertisingVisitScope;
  readonly api: Pick<typeof advertisingApi, 'current' | 'click'>;
  readonly timing: Timing;
  readonly open: (target: AdvertisingTarget) => Promise<void>;
  readonly isSignedIn: () => boolean;
  readonly readContext: () => AnnouncementContext;
  readonly watchConditions: typeof watchConditions;
}

const MESSAGE_MS = 4000;
const DAY_MS = 86_400_000;

/** Wires the configuration, the exposure and the click of one slot to the visit. */
export function createAdvertisingSlot(dependencies: SlotDependencies) {
  const { locale, scope, api, timing } = dependencies;
  const { visit, recorder } = scope;
  const store = createStore<SlotState>({ snapshot: NO_ADVERTISEMENT, busy: false, message: null });
  let cancelMessage: (() => void) | undefined;
  let stopFollowingIdentity: (() => void) | undefined;
  let visibleFraction = 0;

  // State changes pass through here so that the exposure looks at its selection again. It uses
  // exposure, declared further down, so it must not run before that has been built.
  function change(state: Partial<SlotState>): void {
    store.update(state);
    exposure.sync();
  }

  // A new message drops the timer of the one before: said at 0 s and again at 3 s, it goes at 7 s
  // rather than 4 s. An unchanged message causes no update of the store.
  function say(message: ClickRefusal | null): void {
    cancelMessage?.();
    if (message) cancelMessage = timing.schedule(() => say(null), MESSAGE_MS);
    if (message !== store.getSnapshot().message) change({ message });
  }

  const configuration = new AdvertisingConfiguration({
    ...timing,
    current: api.current,
    changed: (snapshot) => change({ snapshot }),
  });

  // Null unless an advertisement, a server time and a visit are all there, so nothing is recorded
  // or clicked half described.
  function selection() {
    const ad = configuration.clickable();
    const occurredAt = configuration.estimatedServerTime();
    const visitId = visit.currentId();
    return ad && occurredAt && visitId ? { ad, occurredAt, visitId } : null;
  }

  const exposure: AdvertisingExposure = new AdvertisingExposure({
    schedule: timing.schedule,
    selection() {
      const { busy, message, snapshot } = store.getSnapshot();
      // A tap in progress or a message on show leaves the exposure nothing to count, though the
      // advertisement stays in the snapshot.
      const shown = busy || message ? null : selection();
      if (!shown) return null;
      return { key: `${shown.visitId}/${revisionKey(shown.ad)}`, generation: snapshot.generation };
    },
    exposed() {
      // Asked again because the visit or the advertisement may have gone since the timing began.
      const shown = selection();
      if (shown) recorder.display('impression', shown.ad, shown.occurredAt);
    },
  });

  const click = new AdvertisingClick({
    ...timing,
    selection,
    randomUuid,
    nextSequence: () => visit.nextSequence(),
    request: api.click,
    open: dependencies.open,
    observe: (observation) => recorder.observe(observation),
    busy: (busy) => change({ busy }),
    unavailable(reason) {
      say(reason);
      configuration.refresh();
    },
  });

  /** Reads advertisements while the hub has the focus. Gives the function that ends that. */
  function focus(): () => void {
    // Read once for a focus: a change of region counts from the next focus on.
    const context = dependencies.readContext();
    const region = context.ok ? context.scope.regionCode : undefined;
    const contextOf = (visitId: string): AdvertisingContext => ({
      locale,
      platform: 'android',
      visit_id: visitId,
      ...(region ? { region_code: region } : null),
    });
    let conditions = { foreground: false, online: false };
    let cancelExpiry: (() => void) | undefined;

    // Runs on a change of conditions or identity, and when the visit may have run out. Without a
    // visit the configuration gets a null context; when reading isn't allowed, a running click is
    // cancelled too.
    function sync(): void {
      const { foreground, online } = conditions;
      const visitId = visit.setForegroundRoot(foreground);
      const expiresIn = foreground && visitId ? visit.expiresIn() : null;
      // Leaves one timer at most. With three days to go, it wakes after one day and asks again.
      cancelExpiry?.();
      // In steps of a day: a timer can't wait as long as a visit lasts.
      if (expiresIn !== null) cancelExpiry = timing.schedule(sync, Math.min(expiresIn, DAY_MS));
      const allowed = dependencies.isSignedIn() && foreground && online && context.ok;
      configuration.setContext(visitId ? contextOf(visitId) : null, allowed);
      if (!allowed) click.cancel();
    }

    // Comes before watchConditions, which calls back at once and so runs sync before it returns.
    scope.selectTab(true);
    const stopWatching = dependencies.watchConditions((now) => {
      conditions = now;
      sync();
    });
    const stopListening = scope.subscribeIdentity(() => {
      say(null);
      sync();
    });
    return () => {
      // Both listeners go first, so that they can't run sync again and restart what the lines
      // below end.
      stopWatching();
      stopListening();
      cancelExpiry?.();
      visit.setForegroundRoot(false);
      click.cancel();
      configuration.dispose();
      say(null);
    };
  }

  return {
    getSnapshot: store.getSnapshot,
    subscribe: store.subscribe,
    focus,

    activate(): void {
      // Outlasts a blur, unlike the listener in focus, so another identity still cancels a click,
      // with the same argument as dispose.
      stopFollowingIdentity = scope.subscribeIdentity(() => click.cancel(true));
      // A tab that was frozen comes back without a new layout to say what can be seen.
      exposure.visibility(visibleFraction);
    },
    dispose(): void {
      stopFollowingIdentity?.();
      click.cancel(true);
      configuration.dispose();
      exposure.dispose();
    },

    visibility(fraction: number): void {
      visibleFraction = fraction;
      exposure.visibility(fraction);
    },
    onPress(): void {
      say(null);
      void click.tap();
    },
    onImageLoaded: (generation: number) => configuration.imageLoaded(generation),
    onImageFailed(generation: number): void {
      const { ad, generation: current } = configuration.getSnapshot();
      const time = configuration.estimatedServerTime();
      // Recorded before imageFailed can change the snapshot, and skipped for a picture of an older
      // generation.
      if (generation === current && ad && time) recorder.display('image_failed', ad, time);
      configuration.imageFailed(generation);
    },
  };
}
