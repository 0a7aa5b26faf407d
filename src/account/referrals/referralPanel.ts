// Takes an invitation from its code to the moment somebody has agreed to its terms. One request at
// a time; its idempotency keys belong to one code, so a repeated try is the same request again and
// an answer whose keys were dropped meanwhile is no longer wanted.

import type { NetworkState } from '../../core/network/networkState';
import { createListeners } from '../../core/state/store';
import { parseInviteCode } from '../../navigation/links/inviteLinks';
import type { installedSource } from '../../startup/referral/installedSource';
import {
  OUTDATED_INVITATION,
  type ReferralConfirmation,
  type referralSource,
} from '../../startup/referral/referralSource';
import { errorCode } from '../../startup/session/sessionErrors';
import type { ReferralResolution, referrals } from './referralsApi';

export type ReferralMessage =
  'notAvailable' | 'lookUpFailed' | 'installLookUpFailed' | 'confirmFailed' | 'choiceNotSaved';

interface Work {
  /** The text of the code field. */
  readonly code: string;
  readonly resolution: ReferralResolution | null;
  readonly loading: boolean;
  readonly message: ReferralMessage | null;
}

interface ReferralPanelState extends Work {
  readonly confirmation: ReferralConfirmation | null;
  /** The invitation came with the app: it is looked up unasked, and there is nothing to type. */
  readonly installMode: boolean;
}

interface ReferralPanelServices {
  api: Pick<typeof referrals, 'resolve' | 'confirm' | 'key'>;
  source: Pick<typeof referralSource, 'get' | 'set' | 'subscribe'>;
  installed: Pick<typeof installedSource, 'get' | 'dismiss' | 'subscribe'>;
  network: Pick<NetworkState, 'getSnapshot' | 'subscribe'>;
}

export function createReferralPanel(services: ReferralPanelServices, initialCode = '') {
  const { api, source, installed, network } = services;
  const listeners = createListeners();
  let keys: { code: string; resolve: string; confirm: string } | null = null;
  let open = false;
  /** Counts how often the panel was closed; what an earlier visit began has no effect. */
  let visit = 0;
  let disabled = false;
  /** The installed invitation was looked up, or is being. */
  let lookedUp = false;
  let recoverable = false;
  let reachable = true;
  let state = withSources({
    code: initialCode || (source.get()?.code ?? installed.get()?.code ?? ''),
    resolution: null,
    loading: false,
    message: null,
  });

  function withSources(work: Work): ReferralPanelState {
    const confirmation = source.get();
    const installMode = !initialCode && !confirmation && installed.get() !== null;
    return { ...work, confirmation, installMode };
  }

  function update(change: Partial<Work> = {}): void {
    state = withSources({ ...state, ...change });
    listeners.notify();
    if (open && !disabled && state.installMode && !state.loading && !lookedUp) {
      lookedUp = true;
      void lookUp(true);
    }
  }

  async function lookUp(unasked: boolean): Promise<void> {
    const code = parseInviteCode((unasked && installed.get()?.code) || state.code);
    if (state.loading || disabled) return;
    if (!code) {
      update({ message: 'notAvailable' });
      return;
    }
    recoverable = false;
    if (keys?.code !== code) keys = { code, resolve: api.key(), confirm: api.key() };
    const own = keys;
    const here = visit;
    // Terms that changed under a person's finger are looked up unasked; the reason must stay.
    const keepsReason = unasked && state.message === 'confirmFailed';
    update({ loading: true, message: keepsReason ? state.message : null });
    const isWanted = () => here === visit && keys === own && !(unasked && source.get());
    try {
      const resolution = await api.resolve(code, own.resolve);
      if (!isWanted()) return;
      const available = resolution.status === 'available';
      if (!available) keys = null;
      update({ resolution, message: available ? state.message : 'notAvailable' });
    } catch {
      recoverable = unasked;
      if (isWanted()) update({ message: unasked ? 'installLookUpFailed' : 'lookUpFailed' });
    } finally {
      if (here === visit) update({ loading: false });
    }
  }

  async function confirm(): Promise<void> {
    const token = state.resolution?.resolve_token;
    const own = keys;
    if (state.loading || disabled || !token || !own) return;
    const here = visit;
    update({ loading: true, message: null });
    const isWanted = () => here === visit && keys === own;
    try {
      const confirmation = await api.confirm(token, own.confirm);
      if (!isWanted()) return;
      keys = null;
      source.set({ ...confirmation, code: own.code });
      update({ resolution: null });
    } catch (error) {
      if (!isWanted()) return;
      if (OUTDATED_INVITATION.includes(errorCode(error))) {
        keys = null;
        lookedUp = false;
        update({ resolution: null, message: 'confirmFailed' });
      } else {
        update({ message: 'confirmFailed' });
      }
    } finally {
      if (here === visit) update({ loading: false });
    }
  }

  /** The phone may fail to note down that an invitation is not wanted. */
  function decline(work: () => void): boolean {
    try {
      work();
      return true;
    } catch {
      return false;
    }
  }

  function forgetCode(): void {
    keys = null;
    update({ code: '', resolution: null, message: null });
  }

  function networkChanged(): void {
    const { connectivity, foreground } = network.getSnapshot();
    const before = reachable;
    reachable = foreground && connectivity !== 'offline';
    if (reachable && !before && recoverable && state.installMode) void lookUp(true);
  }

  return {
    getSnapshot: (): ReferralPanelState => state,

    subscribe: listeners.subscribe,

    /** Begins to work and to follow the sources; the returned function ends it. */
    open(): () => void {
      open = true;
      // Whoever follows a link has chosen that invitation. Should the phone not take note of it,
      // registration asks about the other one again.
      if (initialCode) decline(installed.dismiss);
      networkChanged();
      const stops = [
        source.subscribe(() => update()),
        installed.subscribe(() => update()),
        network.subscribe(networkChanged),
      ];
      update({ loading: false });
      return () => {
        open = false;
        visit += 1;
        keys = null;
        lookedUp = false;
        for (const stop of stops) stop();
      };
    },

    setDisabled(value: boolean): void {
      if (value === disabled) return;
      disabled = value;
      update();
    },

    edit(code: string): void {
      decline(installed.dismiss);
      keys = null;
      update({ code, resolution: null, message: null });
    },

    lookUp: () => lookUp(false),
    confirm,

    /** Takes back an invitation that was agreed to, and its code: left there, it would be asked about. */
    remove(): void {
      const agreed = source.get()?.code;
      if (!decline(() => source.set(null))) update({ message: 'choiceNotSaved' });
      else if (parseInviteCode(state.code) === agreed) forgetCode();
    },

    /** Turns down the invitation that came with the app. */
    discard(): void {
      if (decline(installed.dismiss)) forgetCode();
      else update({ message: 'choiceNotSaved' });
    },
  };
}
