// A sign-out counts on this phone at once. As long as the server has not heard of it, though, it takes
// the phone for signed in and sends it the account's messages. So the token waits here, through a
// restart too, until the server has given it up.

import { SerialQueue } from '../../core/async/SerialQueue';
import { isRefusal } from '../../core/errors/outcome';
import { logFailure } from '../../core/logging/logger';
import { createStore } from '../../core/state/store';
import { secureStorage } from '../../core/storage/secureStorage';
import type { TextStore } from '../../platform/textStores';
import { identityApi } from '../identity/identityApi';
import type { IdentitySessionAdapter } from './identityAdapter';
import { isTerminalSessionError } from './sessionErrors';

const KEY = 'pivra.auth.revocations';

type Tokens = readonly string[];

export function createRevocations(
  secure: TextStore,
  api: Pick<IdentitySessionAdapter, 'refresh' | 'logout'>,
) {
  /** Why the server has not heard of a sign-out. */
  const { getSnapshot, subscribe, update } = createStore<{ readonly failure: unknown }>({
    failure: null,
  });
  const queue = new SerialQueue();
  /** Two calls that renewed the same token at once would get in each other's way. */
  const calls = new SerialQueue();
  let waiting: Tokens = [];
  /** What the phone has stored, once it could be read: until then nothing is written over it. */
  let stored: Tokens | undefined;

  async function read(): Promise<void> {
    const text = await secure.getItem(KEY);
    stored = text ? JSON.parse(text) : [];
    waiting = [...(stored ?? []), ...waiting];
  }

  async function write(): Promise<void> {
    if (waiting.length > 0) await secure.setItem(KEY, JSON.stringify(waiting));
    else if (stored?.length) await secure.removeItem(KEY);
    stored = waiting;
  }

  /** What the phone cannot store is at least tried again for as long as the app runs. */
  function change(apply: (tokens: Tokens) => Tokens): Promise<Tokens> {
    return queue.run(async () => {
      if (!stored) await read().catch(logFailure);
      waiting = apply(waiting);
      if (stored && stored !== waiting) await write().catch(logFailure);
      return waiting;
    });
  }

  /**
   * The server ends a session for its newest token only. That one may have been in an answer which got
   * lost, or which came when the app was gone. So the token is renewed before it is given up.
   */
  async function tell(token: string): Promise<void> {
    let newest = token;
    const replace = (by: Tokens) =>
      change((tokens) => tokens.flatMap((other) => (other === newest ? by : other)));
    try {
      const { refresh_token: renewed } = await api.refresh(token);
      await replace([renewed]);
      newest = renewed;
      await api.logout(newest);
    } catch (failure) {
      // A token that the server will not take any more is as good as given up.
      if (!isRefusal(failure) && !isTerminalSessionError(failure)) {
        update({ failure });
        throw failure;
      }
    }
    await replace([]);
  }

  return {
    getSnapshot,
    subscribe,

    /** Fails when the server could not be told; `resume` then tells it later. */
    async revoke(token: string): Promise<void> {
      await change((tokens) => [...tokens, token]);
      await calls.run(() => tell(token));
    },

    /** Tells the server what it has not heard yet; what fails stays in the state. */
    resume: (): Promise<void> =>
      calls.run(async () => {
        const tokens = await change((all) => all);
        const told = await Promise.allSettled(tokens.map(tell));
        if (told.every(({ status }) => status === 'fulfilled')) update({ failure: null });
      }),
  };
}

export const revocations = createRevocations(secureStorage, identityApi);
