// The road of a Google or Facebook sign-in: from the provider's sheet to a session, with the forks
// for an identity that no account knows yet. An attempt belongs to one session generation; whatever
// comes back after it was given up or overtaken changes nothing.
import { logFailure } from '../../core/logging/logger';
import { changes, createListeners } from '../../core/state/store';
import { authError } from '../../startup/auth/authFeedback';
import type {
  Language,
  LearningDirection,
  LoginDevice,
  LoginProvider,
  ProviderCredential,
} from '../../startup/identity/schemas';
import type { SessionService } from '../../startup/session/SessionService';
import { errorCode, SessionLoginFailure } from '../../startup/session/sessionErrors';
import { loginCopy } from '../login/loginCopy';
import type { SocialCredentials } from './socialCredentials';

export interface FederatedState {
  readonly step: 'idle' | 'authorizing' | 'submitting' | 'direction';
  readonly needsDirection: boolean;
  /** Where somebody with an unknown identity stands: new account or old one? */
  readonly choice: 'choose' | 'existing' | null;
  readonly error: string;
  /** Grows with every sign-in, so that a repeated failure shows again. */
  readonly attempt: number;
  /** The credential was refused while a direction was chosen; the provider must be asked again. */
  readonly expired: boolean;
  readonly provider: LoginProvider | null;
}

export interface PasswordProof {
  readonly identifier: string;
  readonly password: string;
}

type Session = Pick<
  SessionService,
  | 'getGeneration'
  | 'getSnapshot'
  | 'subscribe'
  | 'loginWithProvider'
  | 'loginWithPassword'
  | 'cancelPendingLogin'
>;

interface FederatedLoginDependencies {
  readonly service: Session;
  readonly credentials: Pick<SocialCredentials, 'acquire' | 'clear'>;
  readonly loginDevice: () => Promise<LoginDevice>;
  readonly language: () => Language;
  /** Another sign-in of the same screen runs. */
  readonly isBusyElsewhere: () => boolean;
}

interface Attempt {
  readonly provider: LoginProvider;
  /** The session generation in which its next result counts. */
  generation: number;
}

interface HeldCredential {
  readonly credential: ProviderCredential;
  readonly device: LoginDevice;
}

const START: FederatedState = {
  step: 'idle',
  needsDirection: false,
  choice: null,
  error: '',
  attempt: 0,
  expired: false,
  provider: null,
};

const NOT_LINKED = {
  zh: '此方式尚未关联账号，请使用原登录方式。',
  lo: 'ກະລຸນາໃຊ້ວິທີເຂົ້າລະບົບເດີມ',
} as const;

const otherProvider = (provider: LoginProvider): LoginProvider =>
  provider === 'google' ? 'facebook' : 'google';

/** The credential is still good: choosing the direction again may succeed. */
function isPassing(failure: unknown): boolean {
  const kind = (failure as { kind?: unknown } | null)?.kind;
  const passing = [
    'network',
    'timeout',
    'server',
    'rate_limit',
    'PROVIDER_UNAVAILABLE',
    'RATE_LIMITED',
  ];
  return passing.includes(String(kind)) || passing.includes(String(errorCode(failure)));
}

export function createFederatedLogin({
  service,
  credentials,
  loginDevice,
  language,
  isBusyElsewhere,
}: FederatedLoginDependencies) {
  let state = START;
  const listeners = createListeners();

  let attempt: Attempt | null = null;
  /** The attempt whose failure is still worth telling after the session has moved on. */
  let lastAttempt: Attempt | null = null;
  let held: HeldCredential | null = null;
  let inFlight = false;
  let focused = true;
  let refusedProvider: LoginProvider | null = null;

  const publish = (change: Partial<FederatedState>) => {
    if (!changes(state, change)) return;
    state = { ...state, ...change };
    listeners.notify();
  };
  const isCurrent = (mine: Attempt) =>
    focused && mine === attempt && mine.generation === service.getGeneration();
  const forget = (provider: LoginProvider) => {
    credentials.clear(provider).catch(logFailure);
  };
  const fail = (failure: unknown) => publish({ error: authError(failure, language()) });

  function reset(): void {
    const provider = attempt?.provider;
    attempt = null;
    held = null;
    inFlight = false;
    if (provider) forget(provider);
    if (focused) {
      const { error, attempt: count } = state;
      publish({ ...START, error, attempt: count });
    }
  }

  /** The session service counts on when a sign-in starts; the attempt has to go along. */
  function enterLogin(mine: Attempt): number {
    const { generation } = mine;
    mine.generation += 1;
    return generation;
  }

  /** A session that was granted but could not be kept has ended the attempt, yet must be told. */
  function tellLateFailure(mine: Attempt, failure: unknown): void {
    const isOurs =
      failure instanceof SessionLoginFailure && failure.generation === service.getGeneration();
    if (focused && mine === lastAttempt && isOurs) fail(failure);
  }

  async function submit(mine: Attempt, proof: HeldCredential, direction?: LearningDirection) {
    if (!isCurrent(mine)) return;
    publish({ step: 'submitting' });
    const generation = enterLogin(mine);
    try {
      await service.loginWithProvider(
        {
          ...proof.credential,
          device: proof.device,
          ...(direction && { learning_direction: direction }),
        },
        generation,
      );
      if (isCurrent(mine)) reset();
    } catch (failure) {
      if (!isCurrent(mine)) {
        tellLateFailure(mine, failure);
        return;
      }
      const code = errorCode(failure);
      if (code === 'LEARNING_DIRECTION_REQUIRED') {
        held = proof;
        publish({ step: 'idle', choice: 'choose', needsDirection: false });
      } else if (direction && code === 'INVALID_CREDENTIAL') {
        reset();
        refusedProvider = mine.provider;
        publish({ step: 'direction', needsDirection: true, expired: true });
      } else if (direction && isPassing(failure)) {
        publish({ step: 'direction', needsDirection: true });
        fail(failure);
      } else {
        reset();
        fail(failure);
      }
    }
  }

  async function signIn(provider: LoginProvider): Promise<void> {
    if (isBusyElsewhere() || inFlight || held || !focused) return;
    inFlight = true;
    const mine: Attempt = { provider, generation: service.getGeneration() };
    attempt = mine;
    lastAttempt = mine;
    publish({ step: 'authorizing', error: '', attempt: state.attempt + 1, provider });
    try {
      const credential = await credentials.acquire(provider, language());
      if (!isCurrent(mine)) {
        forget(provider);
        return;
      }
      if (!credential) {
        reset();
        return;
      }
      const device = await loginDevice();
      await submit(mine, { credential, device });
    } catch (failure) {
      if (!isCurrent(mine)) return;
      reset();
      fail(failure);
    } finally {
      if (mine === attempt) inFlight = false;
    }
  }

  /** What an operation on the held credential works with, or null when there is nothing to do. */
  function resume() {
    if (inFlight || !attempt || !held || !isCurrent(attempt)) return null;
    inFlight = true;
    return { mine: attempt, proof: held };
  }

  async function chooseDirection(direction: LearningDirection): Promise<void> {
    const work = resume();
    if (!work) return;
    publish({ error: '' });
    await submit(work.mine, work.proof, direction);
    if (work.mine === attempt) inFlight = false;
  }

  /** Signs in to an account that exists, and asks for the held identity to be linked to it. */
  async function authenticateExisting(password?: PasswordProof): Promise<void> {
    const work = resume();
    if (!work) return;
    const { mine, proof } = work;
    const { device, credential: link } = proof;
    const other = otherProvider(mine.provider);
    publish({ error: '', step: 'authorizing' });
    try {
      if (password) {
        await service.loginWithPassword({ ...password, device }, link, enterLogin(mine));
      } else {
        const credential = await credentials.acquire(other, language());
        if (!isCurrent(mine) || !credential) return;
        await service.loginWithProvider({ ...credential, device }, enterLogin(mine), link);
      }
    } catch (failure) {
      if (!isCurrent(mine)) tellLateFailure(mine, failure);
      else if (errorCode(failure) === 'LEARNING_DIRECTION_REQUIRED') {
        publish({ error: NOT_LINKED[language()] });
      } else if (password && errorCode(failure) === 'INVALID_CREDENTIAL') {
        publish({ error: loginCopy[language()].wrongPassword });
      } else fail(failure);
    } finally {
      if (!password) forget(other);
      if (isCurrent(mine)) {
        inFlight = false;
        publish({ step: 'idle' });
      }
    }
  }

  function sessionChanged(): void {
    if (service.getSnapshot().reason === 'signed_out') lastAttempt = null;
    if (attempt && attempt.generation !== service.getGeneration()) reset();
  }

  return {
    getSnapshot: (): FederatedState => state,
    subscribe: listeners.subscribe,
    signIn,
    chooseDirection,
    authenticateExisting,

    chooseExisting: () => publish({ choice: 'existing' }),
    createAccount: () => publish({ choice: null, needsDirection: true, step: 'direction' }),

    reverify(): void {
      const provider = refusedProvider;
      refusedProvider = null;
      reset();
      if (provider) void signIn(provider);
    },

    cancel(): void {
      lastAttempt = null;
      refusedProvider = null;
      reset();
      publish({ error: '' });
      service.cancelPendingLogin();
    },

    /** The screen is in front until the returned function is called; then its attempt ends. */
    enter(): () => void {
      const stopListening = service.subscribe(sessionChanged);
      focused = true;
      // Leaving dropped the credential, so a step that was under way then could only lead nowhere.
      publish({ ...START, attempt: state.attempt });
      return () => {
        stopListening();
        focused = false;
        lastAttempt = null;
        reset();
        service.cancelPendingLogin();
      };
    },
  };
}
