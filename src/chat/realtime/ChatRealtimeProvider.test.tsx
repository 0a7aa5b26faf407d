import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { UnauthorizedError } from '../../core/errors/appError';
import { networkState } from '../../core/network/networkState';
import { AuthContext, type AuthValue } from '../../startup/auth/AuthContext';
import { chatApi } from '../api/chatApi';
import { ChatRealtimeProvider } from './ChatRealtimeProvider';
import { useChatResource } from './useChatResource';

jest.mock('../../platform/appState', () => ({
  currentAppState: () => 'active',
  onAppStateChange: () => () => {},
}));
jest.mock('../../startup/presentation/StartupProvider', () => ({
  useStartupOwner: () => ({ account: 'me' }),
}));
jest.mock('../sync/chatPersistence', () => ({
  chatPersistence: () => ({
    read: async () => ({ status: 'ready', value: { sync_version: '1' } }),
    write: async () => {},
    clear: async () => {},
  }),
}));

const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

function openConversation(statusNow = 'authenticated') {
  const session = { status: 'authenticated', subjectId: 'me' };
  const service = {
    getGeneration: () => 0,
    getSnapshot: () => ({ ...session, status: statusNow }),
    invalidate: jest.fn(async () => {}),
  };
  const auth = { session, service, isAuthenticated: true } as unknown as AuthValue;
  const wrapper = ({ children }: { children: ReactNode }) => (
    <AuthContext value={auth}>
      <ChatRealtimeProvider>{children}</ChatRealtimeProvider>
    </AuthContext>
  );
  const load = jest.fn(async () => ({ sync_version: '2' }));
  return { service, load, ...renderHook(() => useChatResource('me', 'c', load), { wrapper }) };
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('opened offline, a conversation shows its stored copy, reads once online and rests when closed', async () => {
  jest.spyOn(chatApi, 'runtime').mockResolvedValue({ mode: 'simulated', url: '', channel: '' });
  networkState.update({ connectivity: 'offline' });
  const { result, load, unmount } = openConversation();
  const { generation } = result.current;
  await pass(5000);
  expect(result.current.getSnapshot()).toMatchObject({ fromCache: true, generation });
  expect(load).not.toHaveBeenCalled();

  act(() => networkState.update({ connectivity: 'online' }));
  await pass(0);
  expect(result.current.value).toEqual({ sync_version: '2' });
  unmount();
  await pass(60_000);
  expect(load).toHaveBeenCalledTimes(1);
});

test.each([
  ['authenticated', 1],
  ['retryable', 0],
])('a refused token, with the session by now %s, signs out %i times', async (status, count) => {
  jest.spyOn(chatApi, 'runtime').mockRejectedValue(new UnauthorizedError());
  const { service } = openConversation(status);
  await pass(0);
  expect(service.invalidate).toHaveBeenCalledTimes(count);
});
