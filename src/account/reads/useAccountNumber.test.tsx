import { NavigationContext } from '@react-navigation/native';
import { onlineManager } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { NetworkError } from '../../core/errors/appError';
import { connectTestBackend } from '../../core/http/testing';
import { I18nContext, type I18nValue } from '../../core/i18n/context';
import { setLogLevel } from '../../core/logging/logger';
import { networkState } from '../../core/network/networkState';
import { createQueryClient, QueryClientProvider } from '../../core/query';
import type { AppPhase } from '../../platform/appState';
import { AuthContext, type AuthValue } from '../../startup/auth/AuthContext';
import { notifyAccountChanged } from './accountChanges';
import { accountReadKey } from './accountReadKey';
import { useAccountNumber, usePresentedAccountNumber } from './useAccountNumber';

jest.mock('../../startup/startupCacheInstance', () => ({}));
const mockListeners = new Set<(phase: AppPhase) => void>();
jest.mock('../../platform/appState', () => ({
  currentAppState: () => 'active',
  onAppStateChange: (listener: (phase: AppPhase) => void) => {
    mockListeners.add(listener);
    return () => mockListeners.delete(listener);
  },
}));
const changeAppState = (phase: AppPhase) => {
  for (const listener of mockListeners) listener(phase);
};

const NOY = 'noy';
const RECORD = {
  account_number: 'noy_live',
  next_change_at: null,
  can_change: true,
  verification_methods: [],
  legacy_username_enabled: false,
};

let status: AuthValue['session']['status'];
let generation: number;
let isFocused: boolean;
let failure: string | null;
let requests: number;
let client: ReturnType<typeof createQueryClient>;
let disconnect: () => void;

beforeEach(() => {
  setLogLevel('error');
  networkState.update({ connectivity: 'online', foreground: true });
  status = 'authenticated';
  generation = 3;
  isFocused = true;
  failure = null;
  requests = 0;
  client = createQueryClient();
  disconnect = connectTestBackend(() => {
    requests += 1;
    const answer = { code: failure ?? 'OK', request_id: '1', data: RECORD };
    return Response.json(answer, { status: failure ? 400 : 200 });
  });
});
afterEach(() => {
  client.clear();
  disconnect();
});

function Screen({ children }: { children: ReactNode }) {
  const auth = {
    session: { status, subjectId: status === 'authenticated' ? NOY : null },
    service: { getGeneration: () => generation },
  };
  const navigation = { isFocused: () => isFocused, addListener: () => () => {} };
  return (
    <QueryClientProvider client={client}>
      <I18nContext value={{ learningLanguage: 'lo' } as I18nValue}>
        <AuthContext value={auth as AuthValue}>
          <NavigationContext value={navigation as never}>{children}</NavigationContext>
        </AuthContext>
      </I18nContext>
    </QueryClientProvider>
  );
}

/** Counts turns, not time: a step that is due goes before the next turn, however slow the machine. */
const settle = () =>
  act(async () => {
    for (let turn = 0; turn < 20; turn += 1) await new Promise((next) => setTimeout(next));
  });

it.each([
  ['reads for a signed-in account', 'authenticated', true, 1],
  ['waits for its screen', 'authenticated', false, 0],
  ['waits for the session', 'bootstrapping', true, 0],
] as const)('%s', async (_, sessionStatus, focused, expected) => {
  status = sessionStatus;
  isFocused = focused;
  client.setQueryData(accountReadKey(null, generation, 'number'), RECORD);
  const { result } = renderHook(useAccountNumber, { wrapper: Screen });
  await settle();
  expect(requests).toBe(expected);
  expect(result.current.account?.account_number).toBe(expected ? 'noy_live' : undefined);
});

it('reads again when the app returns and when the number has changed, not by age', async () => {
  const { rerender, unmount } = renderHook(useAccountNumber, { wrapper: Screen });
  await settle();
  rerender(undefined);
  await settle();
  expect(requests).toBe(1);
  act(() => changeAppState('background'));
  act(() => changeAppState('active'));
  await settle();
  expect(requests).toBe(2);
  act(notifyAccountChanged);
  await settle();
  expect(requests).toBe(3);
  generation += 1;
  act(notifyAccountChanged);
  await settle();
  expect(requests).toBe(3);
  unmount();
  expect(client.getQueryState(accountReadKey(NOY, 3, 'number'))?.isInvalidated).toBe(false);
  generation = 3;
  notifyAccountChanged();
  expect(client.getQueryState(accountReadKey(NOY, 3, 'number'))?.isInvalidated).toBe(false);
});

it('says why there is nothing while the phone is offline, and reads when it is back', async () => {
  act(() => onlineManager.setOnline(false));
  const { result } = renderHook(useAccountNumber, { wrapper: Screen });
  await settle();
  expect([requests, result.current.error]).toEqual([0, expect.any(NetworkError)]);
  act(() => onlineManager.setOnline(true));
  await waitFor(() => expect(result.current.account?.account_number).toBe('noy_live'));
  expect(result.current.error).toBeNull();
});

it('shows the number that the phone remembers until the account answers', async () => {
  client.setQueryData(accountReadKey(NOY, 0, 'number'), { ...RECORD, account_number: 'noy_old' });
  const { result } = renderHook(usePresentedAccountNumber, { wrapper: Screen });
  expect(result.current.accountNumber).toBe('noy_old');
  await waitFor(() => expect(result.current.accountNumber).toBe('noy_live'));
});

it.each([
  ['FORBIDDEN', null],
  ['VALIDATION_ERROR', 'noy_old'],
])('after the failure %s it shows %s', async (code, expected) => {
  failure = code;
  client.setQueryData(accountReadKey(NOY, 0, 'number'), { ...RECORD, account_number: 'noy_old' });
  const { result } = renderHook(usePresentedAccountNumber, { wrapper: Screen });
  await waitFor(() => expect(result.current.error).not.toBeNull());
  expect(result.current.accountNumber).toBe(expected);
});
