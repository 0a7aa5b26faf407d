import { createScopedAction } from '../../core/async/scopedAction';
import { logFailure } from '../../core/logging/logger';
import { createStore } from '../../core/state/store';
import type { AuthFeedback } from '../../startup/auth/authFeedback';
import type { consumerCredentialApi, NewPassword } from '../../startup/identity/credentialApi';
import type { Language, LoginProvider } from '../../startup/identity/schemas';
import type { SocialCredentials } from '../federated/socialCredentials';
import { isPassword } from '../kit/inputRules';
import { isOvertaken } from '../kit/unansweredChange';
import { passwordCopy } from './passwordCopy';

export type PasswordField = 'current' | 'next';

interface PasswordChangeState {
  readonly current: string;
  readonly next: string;
  /** How identity was to be shown when somebody last tried to save. */
  readonly attempted: 'current' | 'provider' | null;
  /** The new password was typed and left. */
  readonly touched: boolean;
  readonly running: 'current' | LoginProvider | null;
  readonly error: AuthFeedback;
  readonly saved: AuthFeedback;
}

interface PasswordChangeDependencies {
  readonly api: Pick<typeof consumerCredentialApi, 'setPassword'>;
  readonly credentials: Pick<SocialCredentials, 'acquire' | 'clear'>;
  /** Has the account's records read again. */
  readonly invalidate: () => void;
  readonly focus: (field: PasswordField) => void;
}

const START: PasswordChangeState = {
  current: '',
  next: '',
  attempted: null,
  touched: false,
  running: null,
  error: null,
  saved: null,
};
const SAVED = { zh: passwordCopy.zh.saved, lo: passwordCopy.lo.saved };
const PERHAPS_SAVED = { zh: passwordCopy.zh.perhapsSaved, lo: passwordCopy.lo.perhapsSaved };

/** The keys of what the two fields complain about. */
export function passwordFaults({ current, next, attempted, touched }: PasswordChangeState) {
  const isTold = attempted !== null || (touched && next !== '');
  return {
    current: attempted === 'current' && current === '' ? 'currentMissing' : null,
    next: isPassword(next) || !isTold ? null : next === '' ? 'nextMissing' : 'nextHelper',
  } as const;
}

export const mixesLettersAndDigits = (password: string): boolean =>
  /[A-Za-z]/.test(password) && /[0-9]/.test(password);

export function createPasswordChange({
  api,
  credentials,
  invalidate,
  focus,
}: PasswordChangeDependencies) {
  const { getSnapshot, subscribe, update } = createStore(START);
  const action = createScopedAction();

  return {
    getSnapshot,
    subscribe,
    /** The form is gone; what it sent still counts for the account. */
    dispose: action.cancel,

    type: (field: PasswordField, text: string) =>
      update({ [field]: text, error: null, saved: null }),
    leaveNewPassword: () => update({ touched: true }),

    /** Shows who is asking with a provider, or else with the current password. */
    async save(provider: LoginProvider | null, language: Language): Promise<void> {
      if (action.isRunning()) return;
      const { current, next } = getSnapshot();
      update({ attempted: provider ? 'provider' : 'current' });
      if (!provider && !current) return focus('current');
      if (!isPassword(next)) return focus('next');

      update({ running: provider ?? 'current', error: null, saved: null });
      let counts = true;
      try {
        counts = await action.run(async ({ isCurrent }) => {
          const proof = provider
            ? await credentials.acquire(provider, language)
            : { current_password: current };
          if (!proof || !isCurrent()) return;
          const request: NewPassword = { new_password: next, ...proof };
          // Also after a failure: only the answer may have been lost.
          await api.setPassword(request).finally(invalidate);
          if (isCurrent()) update({ ...START, saved: SAVED });
        });
      } catch (cause) {
        // A provider vouches anew each time.
        const isSaved = !provider && isOvertaken('password', cause, current);
        update({ error: isSaved ? PERHAPS_SAVED : { cause, section: 'password' } });
      } finally {
        // A provider that remembers would vouch for whoever holds the phone next.
        if (provider) credentials.clear(provider).catch(logFailure);
      }
      if (counts) update({ running: null });
    },
  };
}
