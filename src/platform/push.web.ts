// No notification ever arrives here: the token is made up, the permission is a trial switch, and
// taps are played as `pushTrial.ts` says.
import { type PlayedPush, PUSH_EVENT, PUSH_LAUNCH_KEY } from './pushTrial';
import type { PushService } from './pushTypes';
import { isTrialBuild, trialSwitch } from './trialSwitches';

export const isPushConfigured = (): boolean => isTrialBuild();

/**
 * Kept outside the service, so a refreshed token outlasts a second `loadPushService`.
 */
let token = 'trial-push-token';

function onPlayed(listener: (played: PlayedPush) => void): () => void {
  // Removing a listener takes the very function that was added, hence the one constant for both.
  const heard = (event: Event) => listener((event as CustomEvent<PlayedPush>).detail);
  window.addEventListener(PUSH_EVENT, heard);
  return () => window.removeEventListener(PUSH_EVENT, heard);
}

export function loadPushService(): PushService | null {
  return {
    nameMessages: async () => {},
    permission: async () => trialSwitch('notifications') === 'granted',
    token: async () => token,
    onToken: (listener) =>
      onPlayed((played) => {
        // Tokens and taps share one event, so a played tap without a token is skipped here.
        if (!played.token) return;
        // Stored first, so a listener that calls `token()` already gets the new one.
        token = played.token;
        listener(token);
      }),
    onOpen: (listener) => onPlayed(({ tap }) => tap && listener({ data: tap })),
    async initial() {
      const stored = sessionStorage.getItem(PUSH_LAUNCH_KEY);
      // Removed before it is parsed, so a launch is played once, even if its JSON turns out
      // unreadable.
      sessionStorage.removeItem(PUSH_LAUNCH_KEY);
      return stored === null ? null : { data: JSON.parse(stored) };
    },
  };
}
