// Gives the account a new number in two steps: somebody shows who is asking, then the change is
// saved. What was sent and got no answer is sent again unchanged, so that it can only happen once.

import { type ActionScope, createScopedAction } from '../../core/async/scopedAction';
import { logFailure } from '../../core/logging/logger';
import { createStore } from '../../core/state/store';
import type { AuthFeedback } from '../../startup/auth/authFeedback';
import type { Language, LoginProvider } from '../../startup/identity/schemas';
import { errorCode } from '../../startup/session/sessionErrors';
import type { SocialCredentials } from '../federated/socialCredentials';
import type {
  AccountNumberChangeResult,
  AccountNumberProof,
  AccountNumberVerification,
  accountApi,
} from '../reads/accountApi';
import { numberRefusals } from './numberCopy';

interface NumberChangeState {
  readonly result: AccountNumberChangeResult | null;
  readonly proof: AccountNumberProof | null;
  /** The change was sent with this proof, and nobody knows what came of it. */
  readonly attempted: boolean;
  readonly password: string;
  readonly isPasswordMissing: boolean;
  /** What somebody waits for: the saving, or a way to verify. */
  readonly running: 'save' | LoginProvider | 'password' | null;
  readonly message: AuthFeedback;
}

interface NumberChangeDependencies {
  readonly api: Pick<typeof accountApi, 'verify' | 'change'>;
  readonly credentials: Pick<SocialCredentials, 'acquire' | 'clear'>;
  readonly getGeneration: () => number;
  readonly newKey: () => string;
  /** Has the account's records read again. */
  readonly notifyChanged: () => void;
  readonly focusPassword: () => void;
}

const START: NumberChangeState = {
  result: null,
  proof: null,
  attempted: false,
  password: '',
  isPasswordMissing: false,
  running: null,
  message: null,
};

const TOO_SOON = 'ACCOUNT_NUMBER_CHANGE_COOLDOWN';
/** After these the proof is worth nothing any more. */
const FINAL: readonly unknown[] = [
  TOO_SOON,
  'ACCOUNT_NUMBER_PROOF_INVALID',
  'ACCOUNT_NUMBER_UNAVAILABLE',
];

export function createNumberChange(
  target: string,
  {
    api,
    credentials,
    getGeneration,
    newKey,
    notifyChanged,
    focusPassword,
  }: NumberChangeDependencies,
) {
  const { getSnapshot, subscribe, update } = createStore(START);
  const action = createScopedAction(getGeneration);
  let key = '';

  function reset(): void {
    action.cancel();
    key = '';
    update(START);
    for (const provider of ['google', 'facebook'] as const) {
      credentials.clear(provider).catch(logFailure);
    }
  }

  async function run(
    running: NumberChangeState['running'],
    work: (scope: ActionScope) => Promise<void>,
  ): Promise<void> {
    if (action.isRunning()) return;
    update({ running, message: null });
    let counts = true;
    try {
      counts = await action.run(work);
    } catch (cause) {
      const code = errorCode(cause) ?? '';
      if (FINAL.includes(code)) update({ proof: null, attempted: false });
      update({ message: isRefusal(code) ? numberRefusals[code] : { cause } });
    }
    if (counts) update({ running: null, password: '' });
  }

  return {
    getSnapshot,
    subscribe,
    reset,

    typePassword: (password: string) =>
      update({ password, isPasswordMissing: false, message: null }),

    async verify(method: LoginProvider | 'password', language: Language): Promise<void> {
      const { password } = getSnapshot();
      if (method === 'password' && !password) {
        update({ isPasswordMissing: true });
        focusPassword();
        return;
      }
      await run(method, async ({ signal, isCurrent }) => {
        let request: AccountNumberVerification;
        if (method === 'password') {
          request = { method, current_password: password, account_number: target };
        } else {
          const credential = await credentials.acquire(method, language);
          if (!credential || !isCurrent()) return;
          const { provider, ...proof } = credential;
          request = { method: provider, ...proof, account_number: target };
        }
        const proof = await api.verify(request, signal).catch((cause: unknown) => {
          // The screens show until when a change has to wait.
          if (errorCode(cause) === TOO_SOON) notifyChanged();
          throw cause;
        });
        if (!isCurrent()) return;
        key = newKey();
        update({ proof, attempted: false });
      });
    },

    save: () =>
      run('save', async ({ isCurrent }) => {
        const { proof } = getSnapshot();
        if (!proof || !key) return;
        update({ attempted: true });
        const request = {
          account_number: target,
          proof_token: proof.proof_token,
          idempotency_key: key,
        };
        // Not broken off when the screen is left. Whatever the answer, and whoever still waits for
        // it: the number may be another one now.
        const result = await api.change(request).finally(notifyChanged);
        if (!isCurrent()) return;
        reset();
        update({ result });
      }),
  };
}

const isRefusal = (code: string): code is keyof typeof numberRefusals =>
  Object.hasOwn(numberRefusals, code);

export type NumberChange = ReturnType<typeof createNumberChange>;
