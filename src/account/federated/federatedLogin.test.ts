/*
 * Drives the federated login from outside, through its public methods and snapshots, against a
 * fake service and fake provider credentials. Each test lists the backend's answers in order,
 * signs in, and then follows the choice that a new identity opens: create an account or prove an
 * existing one. The fake keeps a session generation as shared state, and a login that carries an
 * old number is refused, so the flow must read the current one before each try.
 */
import { NetworkError, UnauthorizedError } from '../../core/errors/appError';
import type { LoginProvider, ProviderCredential } from '../../startup/identity/schemas';
import { SessionLoginFailure } from '../../startup/session/sessionErrors';
import { createFederatedLogin } from './federatedLogin';

const DEVICE = {
  installation_id: '0b6f2a52-3f0e-4f6c-9f0f-6f2d5f3c1a01',
  platform: 'android',
} as const;
const GOOGLE = { provider: 'google', credential: 'g', nonce: 'n'.repeat(32) } as const;
const FACEBOOK = {
  provider: 'facebook',
  credential_type: 'access_token',
  credential: 'f',
} as const;
const LEARN_LAO = { native_language: 'zh', learning_language: 'lo' } as const;

/**
 * An error that is recognised by its `code`, without being of a special class.
 */
const coded = (code: string) => Object.assign(new Error(code), { code });
const NEW_IDENTITY = coded('LEARNING_DIRECTION_REQUIRED');
/**
 * A timer fires after the promise callbacks already queued, so this waits for work whose promise
 * the test does not hold.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve));

/** A sign-in screen whose backend gives the listed answers in turn; a function may do more first. */
function screen(...answers: (Error | 'in' | (() => Promise<void>))[]) {
  const listeners = new Set<() => void>();
  let generation = 7;
  let reason = 'initial';
  // The number and the reason change before the listeners are told, so a listener that reads the
  // service sees the new values.
  const invalidate = (why: string) => {
    generation += 1;
    reason = why;
    for (const listener of listeners) listener();
  };
  // Both ways to log in end here. A valid call raises the generation itself before it answers, for
  // example from 7 to 8, so the number given to one login is stale for the next. The list is used
  // up from the front; a call beyond its end throws undefined.
  const login = jest.fn(async (_body: unknown, given: number) => {
    if (given !== generation) throw coded('SESSION_SUPERSEDED');
    generation += 1;
    await Promise.resolve();
    const answer = answers.shift();
    // A function that returns counts as a successful login, and one that throws is a failed one.
    if (typeof answer === 'function') await answer();
    else if (answer !== 'in') throw answer;
  });
  // The two login methods take the generation and the link in a different order. Both are merged
  // into one body here, so a test can compare the calls side by side.
  const service = {
    getGeneration: () => generation,
    getSnapshot: () => ({ reason }),
    subscribe: (listener: () => void) => {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    loginWithProvider: jest.fn((body, given, link) => login({ ...body, link }, given)),
    loginWithPassword: jest.fn((body, link, given) => login({ ...body, link }, given)),
    cancelPendingLogin: jest.fn(() => invalidate('signed_out')),
  };
  const credentials = {
    acquire: jest.fn(
      async (provider: LoginProvider): Promise<ProviderCredential | null> =>
        provider === 'google' ? GOOGLE : FACEBOOK,
    ),
    clear: jest.fn(async () => {}),
  };
  // An object, so that a test can change the answer after the flow was created.
  const busyElsewhere = { current: false };
  const flow = createFederatedLogin({
    service: service as never,
    credentials,
    loginDevice: async () => DEVICE,
    language: () => 'zh',
    isBusyElsewhere: () => busyElsewhere.current,
  });
  // The flow is entered before any test uses it; the returned function stands for leaving the
  // screen.
  const leave = flow.enter();
  return { flow, leave, service, credentials, login, invalidate, busyElsewhere };
}

test('a new identity becomes an account with the same credential, also after a lost connection', async () => {
  const { flow, login } = screen(NEW_IDENTITY, new NetworkError('offline'), 'in');
  await flow.signIn('google');
  expect(flow.getSnapshot()).toMatchObject({ step: 'idle', choice: 'choose', provider: 'google' });
  // While the choice is open another sign-in is ignored, so the backend has still been called just
  // once.
  await flow.signIn('facebook');
  expect(login).toHaveBeenCalledTimes(1);

  flow.createAccount();
  await flow.chooseDirection(LEARN_LAO);
  expect(flow.getSnapshot()).toMatchObject({
    step: 'direction',
    needsDirection: true,
    error: '无法连接登录服务，请检查网络后重试',
  });
  // The lost connection did not use up the credential: the third login carries the same one, now
  // with the direction. `toEqual` passes over the undefined `link` in the body.
  await flow.chooseDirection(LEARN_LAO);
  expect(login.mock.calls[2]?.[0]).toEqual({
    ...GOOGLE,
    device: DEVICE,
    learning_direction: LEARN_LAO,
  });
  expect(flow.getSnapshot()).toMatchObject({ step: 'idle', needsDirection: false, error: '' });
});

test('a credential refused with the direction must be asked for again', async () => {
  const refused = new UnauthorizedError('old', { code: 'INVALID_CREDENTIAL' });
  const { flow, credentials } = screen(NEW_IDENTITY, refused, NEW_IDENTITY);
  await flow.signIn('google');
  flow.createAccount();
  await flow.chooseDirection(LEARN_LAO);
  // Unlike after a lost connection, the provider is forgotten here, because the refused credential
  // is of no more use.
  expect(flow.getSnapshot()).toMatchObject({ step: 'direction', expired: true, provider: null });
  flow.reverify();
  // `reverify` is not awaited, so the new sign-in it starts needs time to finish.
  await settle();
  expect(credentials.acquire).toHaveBeenCalledTimes(2);
  expect(flow.getSnapshot()).toMatchObject({ choice: 'choose', expired: false });
});

test('an existing account is proved with the other provider or a password, and gets the link', async () => {
  const { flow, login, credentials } = screen(
    NEW_IDENTITY,
    NEW_IDENTITY,
    coded('INVALID_CREDENTIAL'),
    'in',
  );
  await flow.signIn('google');
  flow.chooseExisting();
  // Without a password this asks the other provider, Facebook, as the identity in waiting came
  // from Google. The second answer says that this one is unknown too, so its credential is cleared
  // while the Google one stays to be linked.
  await flow.authenticateExisting();
  expect(credentials.clear).toHaveBeenCalledWith('facebook');
  expect(flow.getSnapshot()).toMatchObject({
    choice: 'existing',
    step: 'idle',
    error: '此方式尚未关联账号，请使用原登录方式。',
  });
  // A wrong password leaves the choice open and keeps the link for the next try.
  await flow.authenticateExisting({ identifier: '205120880', password: 'mistyped' });
  expect(flow.getSnapshot()).toMatchObject({
    choice: 'existing',
    error: '账号或密码不正确，请重试',
  });
  await flow.authenticateExisting({ identifier: '205120880', password: 'secret' });
  // The first call is the plain Google sign-in that opened the choice, so it is left out.
  expect(login.mock.calls.slice(1).map(([body]) => body)).toEqual([
    { ...FACEBOOK, device: DEVICE, link: GOOGLE },
    { identifier: '205120880', password: 'mistyped', device: DEVICE, link: GOOGLE },
    { identifier: '205120880', password: 'secret', device: DEVICE, link: GOOGLE },
  ]);
});

test('cancelling the sheet is silent; a failing provider and a busy form are not overheard', async () => {
  const { flow, credentials, busyElsewhere } = screen();
  // Null stands for a closed sheet. It still clears the provider and counts as an attempt, but
  // shows no error.
  credentials.acquire.mockResolvedValueOnce(null);
  await flow.signIn('google');
  expect(flow.getSnapshot()).toMatchObject({ step: 'idle', error: '', attempt: 1 });
  expect(credentials.clear).toHaveBeenCalledWith('google');

  credentials.acquire.mockRejectedValueOnce(coded('PROVIDER_UNAVAILABLE'));
  await flow.signIn('google');
  expect(flow.getSnapshot()).toMatchObject({ error: '登录服务暂不可用，请稍后重试', attempt: 2 });

  busyElsewhere.current = true;
  await flow.signIn('google');
  // Still two: the third sign-in stopped before it reached the provider.
  expect(credentials.acquire).toHaveBeenCalledTimes(2);
});

test('what arrives after the screen was left is forgotten, and the screen starts afresh', async () => {
  const { flow, leave, credentials, login } = screen('in');
  let finish: (credential: ProviderCredential) => void = () => {};
  // Holds the provider's sheet open until the test calls `finish`, so the screen can be left in
  // between.
  credentials.acquire.mockReturnValueOnce(
    new Promise((resolve) => {
      finish = resolve;
    }),
  );
  const signingIn = flow.signIn('google');
  leave();
  // Forgets earlier calls, so the check below proves that the late credential itself was cleared.
  credentials.clear.mockClear();
  finish(GOOGLE);
  await signingIn;
  expect(credentials.clear).toHaveBeenCalledWith('google');
  expect(login).not.toHaveBeenCalled();

  flow.enter();
  expect(flow.getSnapshot()).toMatchObject({ step: 'idle', error: '' });
  // The single answer is still unused, since the first sign-in never reached the backend.
  await flow.signIn('google');
  expect(login).toHaveBeenCalledTimes(1);
});

test.each(['provider', 'password'])(
  'a session that was granted but could not be kept is told of (%s)',
  async (way) => {
    // The session is invalidated before the error is thrown, so the generation changes in the
    // middle of the flow's own login. The failure carries the number after that change, and its
    // message must still be shown. `s` is assigned further down, but this runs only once a login
    // is under way.
    const notKept = async () => {
      s.invalidate('unauthorized');
      throw new SessionLoginFailure('CREDENTIAL_STORAGE_FAILED', s.service.getGeneration());
    };
    // A password can be given only after a new identity has opened the choice, so that way needs
    // one more answer in front.
    const s = way === 'provider' ? screen(notKept) : screen(NEW_IDENTITY, notKept);
    await s.flow.signIn('google');
    if (way === 'password') await s.flow.authenticateExisting({ identifier: 'a', password: 'b' });
    expect(s.flow.getSnapshot()).toMatchObject({
      step: 'idle',
      choice: null,
      error: '无法保存或清理登录凭证，请检查设备存储后重试。',
    });
  },
);
