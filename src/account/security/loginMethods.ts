// Adding or removing a way to sign in takes two requests: the first shows who is asking and gets a
// proof for it, the second makes the change. A proof never outlives the visit of the screen.

import { type ActionScope, createScopedAction } from '../../core/async/scopedAction';
import { logFailure } from '../../core/logging/logger';
import { isNetworkReadError } from '../../core/network/readErrors';
import { createStore } from '../../core/state/store';
import type { AuthFeedback } from '../../startup/auth/authFeedback';
import type {
  LoginMethodChange,
  loginMethodApi,
  OwnerProof,
} from '../../startup/identity/loginMethodApi';
import type {
  Language,
  LinkProof,
  LoginMethodSummary,
  LoginProvider,
  ProviderCredential,
} from '../../startup/identity/schemas';
import type { SessionService } from '../../startup/session/SessionService';
import { errorCode } from '../../startup/session/sessionErrors';
import type { SocialCredentials } from '../federated/socialCredentials';
import { loginMethodsMessage } from './loginMethodsCopy';

export interface MethodOperation {
  readonly kind: 'link' | 'unlink';
  readonly provider: LoginProvider;
}

interface LoginMethodsState {
  readonly operation: MethodOperation | null;
  readonly proof: LinkProof | null;
  /** Another provider has shown who is asking; the one to add comes next. */
  readonly isVerified: boolean;
  /** A step has failed, so even a recent sign-in has to be verified. */
  readonly mustVerify: boolean;
  readonly password: string;
  readonly busy: boolean;
  readonly message: AuthFeedback;
  readonly succeeded: boolean;
}

interface LoginMethodsDependencies {
  readonly api: Pick<typeof loginMethodApi, 'prepare' | 'confirm'>;
  readonly credentials: Pick<SocialCredentials, 'acquire' | 'clear'>;
  readonly session: Pick<SessionService, 'getGeneration' | 'pendingLink'>;
  /** Has the account's records read again. */
  readonly invalidate: () => void;
}

const START: LoginMethodsState = {
  operation: null,
  proof: null,
  isVerified: false,
  mustVerify: false,
  password: '',
  busy: false,
  message: null,
  succeeded: false,
};

/** Nobody knows whether the server did what it was asked for. */
const isAnswerLost = isNetworkReadError;

function messageOf(cause: unknown): AuthFeedback {
  const code = errorCode(cause);
  if (code === 'IDENTITY_CONFLICT') return loginMethodsMessage('conflict');
  // Here it is the password that was wrong; to sign in again would not help.
  return { cause, section: code === 'INVALID_CREDENTIAL' ? 'password' : undefined };
}

/** How somebody can show who they are before the operation; null when they needn't. */
export function waysToVerify(
  operation: MethodOperation,
  { isVerified, mustVerify }: Pick<LoginMethodsState, 'isVerified' | 'mustVerify'>,
  { providers, has_password, recent }: LoginMethodSummary,
): { readonly providers: readonly LoginProvider[]; readonly password: boolean } | null {
  if (isVerified || (operation.kind === 'link' && recent && !mustVerify)) return null;
  const others = providers.filter((provider) => provider !== operation.provider);
  return { providers: others, password: has_password };
}

export function createLoginMethods({
  api,
  credentials,
  session,
  invalidate,
}: LoginMethodsDependencies) {
  const { getSnapshot, subscribe, update } = createStore(START);
  const action = createScopedAction(session.getGeneration);
  let verified: ProviderCredential | null = null;

  async function run(work: (scope: ActionScope) => Promise<void>): Promise<void> {
    if (action.isRunning()) return;
    update({ busy: true, message: null, succeeded: false });
    let counts = true;
    try {
      counts = await action.run(work);
    } catch (cause) {
      update({ message: messageOf(cause), proof: null, mustVerify: true });
      invalidate();
    }
    if (counts) update({ busy: false, password: '' });
  }

  return {
    getSnapshot,
    subscribe,

    /** Begins a visit; the returned function ends it and forgets all that it held. */
    enter(): () => void {
      let link = session.pendingLink;
      session.pendingLink = null;
      if (link) {
        const { provider } = link;
        const operation = { kind: 'link', provider } as const;
        if ('proof' in link) update({ operation, proof: link.proof });
        else if (link.error !== 'INVALID_CREDENTIAL') {
          update({ operation, message: messageOf({ code: link.error }) });
        } else update({ operation, message: loginMethodsMessage('authorizeAgain') });
        // A visit that ends in the moment in which it began was none: React may begin twice.
        queueMicrotask(() => {
          link = null;
        });
      }
      return () => {
        if (link) session.pendingLink = link;
        action.cancel();
        verified = null;
        update(START);
      };
    },

    choose: (operation: MethodOperation) =>
      update({ operation, mustVerify: false, message: null, succeeded: false }),

    typePassword: (password: string) => update({ password }),

    giveUp(): void {
      if (action.isRunning()) return;
      verified = null;
      update(START);
    },

    /** Shows with a method who is asking, or goes on without one, until there is a proof. */
    prepare: (method: LoginProvider | 'password' | null, language: Language) =>
      run(async ({ signal, isCurrent }) => {
        const { operation, password } = getSnapshot();
        if (!operation) return;
        let original: OwnerProof | null = verified;
        verified = null;
        update({ isVerified: false });

        const opened = new Set<LoginProvider>();
        const authorize = async (provider: LoginProvider) => {
          opened.add(provider);
          const credential = await credentials.acquire(provider, language);
          return isCurrent() ? credential : null;
        };
        try {
          if (method === 'password') {
            original = { provider: 'password', current_password: password };
          } else if (method) {
            const credential = await authorize(method);
            if (!credential) return;
            if (operation.kind === 'link') {
              verified = credential;
              update({ isVerified: true });
              return;
            }
            original = credential;
          }
          let change: LoginMethodChange;
          if (operation.kind === 'link') {
            const target = await authorize(operation.provider);
            if (!target) return;
            change = { operation: 'link', target, ...(original && { original }) };
          } else {
            if (!original) return;
            change = { operation: 'unlink', provider: operation.provider, original };
          }
          const proof = await api.prepare(change, signal);
          if (isCurrent()) update({ proof });
        } finally {
          for (const provider of opened) credentials.clear(provider).catch(logFailure);
        }
      }),

    confirm: () =>
      run(async ({ isCurrent }) => {
        const { operation, proof } = getSnapshot();
        if (!operation || !proof) return;
        // Not broken off when the screen is left: its end tells when to read the account again.
        const answered = await api.confirm(proof.proof_token).then(
          () => true,
          (cause: unknown) => {
            if (isCurrent() && !isAnswerLost(cause)) throw cause;
            return false;
          },
        );
        invalidate();
        if (!isCurrent()) return;
        const { kind, provider } = operation;
        update({
          operation: null,
          proof: null,
          succeeded: answered,
          message: answered
            ? loginMethodsMessage(kind === 'link' ? 'linked' : 'unlinked', provider)
            : loginMethodsMessage('unknown'),
        });
      }),
  };
}

export type LoginMethods = ReturnType<typeof createLoginMethods>;
