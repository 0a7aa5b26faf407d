import { NetworkError } from '../../core/errors/appError';
import { createNetworkState } from '../../core/network/networkState';
import { createInstalledSource } from '../../startup/referral/installedSource';
import { createReferralSource } from '../../startup/referral/referralSource';
import { sessionError } from '../../startup/session/sessionErrors';
import { createReferralPanel } from './referralPanel';
import type { ReferralResolution } from './referralsApi';

const CODE = 'Ab-_5678901234567890xy';
const OTHER = 'ABCDEFGH2345';
const INSTALLED = { code: 'installed-567890123456', id: 'a'.repeat(64) };
const TERMS = {
  mode: 'DAYS',
  invitee_days: 7,
  required_lesson_count: 3,
  required_day_count: 2,
  qualification_seconds: 60,
};
const OFFER: ReferralResolution = {
  status: 'available',
  resolve_token: 'found',
  activity: { ...TERMS, version_id: '0b6f2a52-3f0e-4f6c-9f0f-6f2d5f3c1a01' },
};
const AGREED = {
  token: 'agreed',
  expires_at: '2030-01-01T00:00:00Z',
  displayed_version_id: '0b6f2a52-3f0e-4f6c-9f0f-6f2d5f3c1a01',
  reward_summary: TERMS,
};

interface Setup {
  install?: boolean;
  initialCode?: string;
  saves?: boolean;
  busy?: boolean;
}

/** A panel whose requests wait for the test to answer them. */
function setUp({ install = false, initialCode, saves = true, busy = false }: Setup = {}) {
  const installed = createInstalledSource(
    () => (install ? INSTALLED : null),
    () => saves,
  );
  const source = createReferralSource(installed);
  const network = createNetworkState();
  const requests: string[] = [];
  const waiting: ((answer: unknown) => void)[] = [];
  let serial = 0;
  const request = (text: string) => {
    requests.push(text);
    return new Promise<never>((resolve, reject) => {
      waiting.push((answer) =>
        answer instanceof Error ? reject(answer) : resolve(answer as never),
      );
    });
  };
  const api = {
    key: () => `k${++serial}`,
    resolve: (code: string, key: string) => request(`resolve ${code} ${key}`),
    confirm: (token: string, key: string) => request(`confirm ${token} ${key}`),
  };
  const panel = createReferralPanel({ api, source, installed, network }, initialCode);
  panel.setDisabled(busy);
  const close = panel.open();
  const answer = async (value: unknown) => {
    waiting.shift()?.(value);
    await new Promise(setImmediate);
  };
  return { panel, close, source, installed, network, requests, answer, see: panel.getSnapshot };
}

test('a code leads to an offer and, with a yes, to a stored confirmation', async () => {
  const { panel, source, requests, answer, see } = setUp({ initialCode: CODE });
  expect(requests).toEqual([]);
  void panel.lookUp();
  void panel.lookUp();
  await answer(OFFER);
  expect(see()).toMatchObject({ resolution: OFFER, loading: false, message: null });

  void panel.confirm();
  await answer(new NetworkError());
  expect(see()).toMatchObject({ resolution: OFFER, message: 'confirmFailed' });
  void panel.confirm();
  await answer(AGREED);
  expect(source.get()).toEqual({ ...AGREED, code: CODE });
  expect(see()).toMatchObject({ confirmation: AGREED, resolution: null, message: null });
  expect(requests).toEqual([`resolve ${CODE} k1`, 'confirm found k2', 'confirm found k2']);
  panel.edit(OTHER);
  panel.remove();
  expect(see()).toMatchObject({ confirmation: null, code: OTHER });
});

test.each([
  ['a failure', new NetworkError(), 'lookUpFailed', 'k1'],
  ['an invalid code', { status: 'invalid' }, 'notAvailable', 'k3'],
  ['a revoked link', { status: 'unavailable' }, 'notAvailable', 'k3'],
])('after %s the same code is looked up with the right key', async (_what, first, message, key) => {
  const { panel, requests, answer, see } = setUp();
  panel.edit(CODE);
  void panel.lookUp();
  await answer(first);
  expect(see()).toMatchObject({ loading: false, message });
  void panel.lookUp();
  expect(requests[1]).toBe(`resolve ${CODE} ${key}`);
});

test.each(['REFERRAL_UNAVAILABLE', 'REFERRAL_RECONFIRM_REQUIRED'])(
  '%s sends a person back to the look-up, and looks an installed invitation up by itself',
  async (code) => {
    const typed = setUp({ initialCode: CODE });
    void typed.panel.lookUp();
    await typed.answer(OFFER);
    void typed.panel.confirm();
    await typed.answer(sessionError('no', code));
    expect(typed.see()).toMatchObject({ resolution: null, message: 'confirmFailed' });
    expect(typed.requests).toHaveLength(2);

    const { panel, requests, answer, see } = setUp({ install: true });
    await answer(OFFER);
    void panel.confirm();
    await answer(sessionError('no', code));
    expect(requests[2]).toBe(`resolve ${INSTALLED.code} k3`);
    await answer(OFFER);
    expect(see()).toMatchObject({ resolution: OFFER, message: 'confirmFailed' });
  },
);

test('answers for a code that was given up, or a panel that closed, change nothing', async () => {
  const discarded = setUp({ install: true });
  discarded.panel.discard();
  await discarded.answer(OFFER);
  expect(discarded.see()).toEqual({
    code: '',
    resolution: null,
    loading: false,
    message: null,
    confirmation: null,
    installMode: false,
  });

  const closed = setUp({ initialCode: CODE });
  void closed.panel.lookUp();
  await closed.answer(OFFER);
  void closed.panel.confirm();
  closed.close();
  await closed.answer(AGREED);
  expect(closed.source.get()).toBeNull();
});

test('an installed invitation is looked up unasked, again once the network is back', async () => {
  const { panel, network, requests, answer, see, source } = setUp({ install: true });
  network.update({ connectivity: 'offline' });
  await answer(new NetworkError());
  expect(see()).toMatchObject({ installMode: true, message: 'installLookUpFailed' });
  network.update({ foreground: false });
  network.update({ connectivity: 'online' });
  expect(requests).toHaveLength(1);
  network.update({ foreground: true });
  expect(requests).toEqual(Array(2).fill(`resolve ${INSTALLED.code} k1`));
  await answer(OFFER);
  network.update({ foreground: false });
  network.update({ foreground: true });
  expect(requests).toHaveLength(2);

  void panel.confirm();
  await answer(AGREED);
  expect(see()).toMatchObject({ installMode: false, confirmation: AGREED });
  panel.remove();
  expect(source.get()).toBeNull();
  expect(see()).toMatchObject({ installMode: false, code: '' });
});

test('an installed invitation waits until the form has time for it', () => {
  const { panel, requests } = setUp({ install: true, busy: true });
  expect(requests).toEqual([]);
  panel.setDisabled(false);
  expect(requests).toEqual([`resolve ${INSTALLED.code} k1`]);
});

test('a link wins over the installed invitation', () => {
  const { installed, see, requests } = setUp({ install: true, initialCode: OTHER });
  expect(installed.get()).toBeNull();
  expect(see()).toMatchObject({ code: OTHER, installMode: false });
  expect(requests).toEqual([]);
});

test('a refusal that the phone could not note down is not taken for done', async () => {
  const { panel, answer, see } = setUp({ install: true, saves: false });
  await answer(OFFER);
  panel.discard();
  expect(see()).toMatchObject({ installMode: true, message: 'choiceNotSaved' });
  void panel.confirm();
  await answer(AGREED);
  panel.remove();
  expect(see()).toMatchObject({ confirmation: AGREED, message: 'choiceNotSaved' });
});
