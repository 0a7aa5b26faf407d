/*
 * Draws two screens that share one query in a native stack, under fake timers, with a mocked
 * network module and a mock `server` that counts the reads. Most tests open the app, move between
 * screens or change the connection, and then check the text and the number of calls. The
 * `describe.each` block runs each such test twice, with `narrow` choosing how the read follows
 * visibility. The tests after it mount hooks without any navigation. Time moves only through
 * `pass`, so a step that forgets it sees the state before timers and answers have run.
 */
import { NavigationContainer, useNavigation } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, renderHook, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Text } from 'react-native';
import type { NetworkInformation } from '../../platform/network';
import { NetworkError } from '../errors/appError';
import { NetworkProvider } from '../network/NetworkProvider';
import { networkState } from '../network/networkState';
import { isReadWaiting, markRetainedRead } from '../network/readErrors';
import { createQueryClient } from './queryClient';
import { useRefreshOnReturn } from './useRefreshOnReturn';
import { useQuery } from './useVisibleQuery';

const ONLINE: NetworkInformation = { connected: true, reachable: true, type: 'wifi' };
const OFFLINE: NetworkInformation = { connected: false, reachable: false, type: 'none' };

/**
 * Jest lifts `jest.mock` above the imports and lets its factory use outer variables only when
 * their names begin with `mock`, so the prefix has to stay. Only the latest listener is held.
 */
let mockTellNetwork: (information: NetworkInformation) => void;
jest.mock('../../platform/network', () => ({
  readNetworkInformation: async () => ({ connected: true, reachable: true, type: 'wifi' }),
  onNetworkChange: (listener: typeof mockTellNetwork) => {
    mockTellNetwork = listener;
    return () => {};
  },
}));

const server = jest.fn<Promise<string>, [{ signal: AbortSignal }]>();
const drawn = jest.fn();
let narrow: boolean;

function Greeting() {
  // Counts the drawings of Greeting and Copy together, as both names draw this component.
  drawn();
  const navigation = useNavigation<{ navigate(name: string): void }>();
  const { data, error, isPending } = useQuery({
    queryKey: ['greeting'],
    // Taking `signal` tells the library that the read can be aborted; the cancellation test looks
    // at this very signal.
    queryFn: ({ signal }) => server({ signal }),
    ...(narrow && { notifyOnChangeProps: ['data', 'error', 'status'] }),
  });
  return (
    <>
      <Text>{data ?? 'no greeting'}</Text>
      {isReadWaiting({ data, error, isPending }) && <Text>waiting</Text>}
      <Text onPress={() => navigation.navigate('Settings')}>settings</Text>
      <Text onPress={() => navigation.navigate('Copy')}>copy</Text>
    </>
  );
}

function Settings() {
  const navigation = useNavigation();
  return <Text onPress={() => navigation.goBack()}>back</Text>;
}

const Stack = createNativeStackNavigator();

/**
 * The asynchronous advance lets promise callbacks run between timers, and `act` applies the state
 * changes that they cause.
 */
async function pass(ms: number) {
  await act(() => jest.advanceTimersByTimeAsync(ms));
}

async function press(text: string) {
  fireEvent.press(screen.getByText(text));
  await pass(1_000);
}

async function tellNetwork(information: NetworkInformation) {
  await act(async () => mockTellNetwork(information));
  await pass(10);
}

/**
 * A new client for each call keeps cached data from passing between tests. It is returned for
 * tests that change the cache behind the screen.
 */
async function openApp() {
  const client = createQueryClient();
  render(
    <QueryClientProvider client={client}>
      <NetworkProvider>
        <NavigationContainer>
          <Stack.Navigator>
            <Stack.Screen name="Greeting" component={Greeting} />
            <Stack.Screen name="Copy" component={Greeting} />
            <Stack.Screen name="Settings" component={Settings} />
          </Stack.Navigator>
        </NavigationContainer>
      </NetworkProvider>
    </QueryClientProvider>,
  );
  await pass(10);
  return client;
}

beforeEach(() => {
  jest.useFakeTimers();
  // The reset also drops a one-time answer that an earlier test left unused.
  server.mockReset().mockResolvedValue('ສະບາຍດີ');
});

describe.each([
  ['a read', false],
  ['a read that spares its screen from drawing', true],
])('%s', (_, isNarrow) => {
  // Set before each test and not in the describe body, since both bodies run before the first test
  // does.
  beforeEach(() => {
    narrow = isNarrow;
  });

  test('runs only while its screen is visible, and afresh when that returns', async () => {
    await openApp();
    expect(screen.getByText('ສະບາຍດີ')).toBeTruthy();
    drawn.mockClear();
    await press('settings');
    // An ordinary read draws once because `drawnVisible` turns false. A narrow one subscribes to
    // nothing while drawing, so its screen stays as it was.
    expect(drawn).toHaveBeenCalledTimes(isNarrow ? 0 : 1);
    // Neither the passing of time nor a reconnection may start a read under the hidden screen.
    await pass(120_000);
    await tellNetwork(OFFLINE);
    await tellNetwork(ONLINE);
    expect(server).toHaveBeenCalledTimes(1);
    await press('back');
    expect(server).toHaveBeenCalledTimes(2);
  });

  test('survives an outage and recovers without a press', async () => {
    await openApp();
    // The connection itself stays up and only the calls fail, so no network change can prompt the
    // recovery checked below.
    server.mockRejectedValue(new NetworkError());
    await press('settings');
    await pass(60_000);
    await press('back');
    expect(screen.getByText('ສະບາຍດີ')).toBeTruthy();
    expect(screen.getByText('waiting')).toBeTruthy();

    server.mockResolvedValue('你好');
    await pass(2_000);
    expect(screen.getByText('你好')).toBeTruthy();
    expect(screen.queryByText('waiting')).toBeNull();
  });

  test('waits for the connection and is there as soon as it returns', async () => {
    server.mockRejectedValue(new NetworkError());
    await openApp();
    await tellNetwork(OFFLINE);
    // Clears the count of the failed calls as well, so the numbers below begin at the outage. The
    // server could answer from here on, but nobody may ask it.
    server.mockClear().mockResolvedValue('你好');
    await pass(600_000);
    expect(server).not.toHaveBeenCalled();
    expect(screen.getByText('waiting')).toBeTruthy();
    await tellNetwork(ONLINE);
    expect(screen.getByText('你好')).toBeTruthy();
    expect(server).toHaveBeenCalledTimes(1);
  });

  test('is cancelled when its screen is left, and begins again on return', async () => {
    // The first call never settles; the one after the return gets the answer set in `beforeEach`.
    server.mockReturnValueOnce(new Promise(() => {}));
    await openApp();
    expect(screen.getByText('waiting')).toBeTruthy();
    await press('settings');
    // Greeting stays mounted below Settings and keeps its observer. `settle` cancels the fetch
    // because `enabled` now answers false and leaves the query inactive.
    expect(server.mock.calls[0]?.[0].signal.aborted).toBe(true);
    await press('back');
    expect(screen.getByText('ສະບາຍດີ')).toBeTruthy();
  });

  test.each([
    ['is read again', undefined],
    ['shows what was fetched ahead', '你好'],
  ])('%s when its entry was evicted under the hidden screen', async (_name, fetchedAhead) => {
    const client = await openApp();
    await press('settings');
    client.removeQueries();
    // The library ignores `undefined` here, so the first row leaves the cache empty, while the
    // second puts a new entry in place of the one the hidden screen still holds.
    client.setQueryData(['greeting'], fetchedAhead);
    server.mockResolvedValue('你好');
    await press('back');
    expect(screen.getByText('你好')).toBeTruthy();
    // Both rows end with the same text; only the count tells whether the server was asked again.
    expect(server).toHaveBeenCalledTimes(fetchedAhead ? 1 : 2);
  });

  // Copy is drawn before the zero-delay timer of the hidden screen runs, so `settle` finds the
  // query active and lets the fetch go on.
  test('goes on when the next screen shows it too', async () => {
    let answer = (_greeting: string) => {};
    server.mockReturnValueOnce(
      new Promise((resolve) => {
        answer = resolve;
      }),
    );
    await openApp();
    await press('copy');
    answer('ສະບາຍດີ');
    await pass(10);
    expect(screen.getByText('ສະບາຍດີ')).toBeTruthy();
    expect(server).toHaveBeenCalledTimes(1);
  });
});

function withClient() {
  const client = createQueryClient();
  const wrapper = ({ children }: { children: ReactNode }) => (
    <QueryClientProvider client={client}>
      <NetworkProvider>{children}</NetworkProvider>
    </QueryClientProvider>
  );
  return { wrapper };
}

// The first answer carries a failure mark, so it counts as waiting although its fetch succeeded.
// The second is equal but unmarked: sharing would keep the earlier object, so a shallow copy is
// made for the screen to notice. That is why `lessons` is still the very same array.
test('stored data that turns out to be the newest ends the waiting', async () => {
  const stored = { lessons: ['你好'] };
  markRetainedRead(stored, new NetworkError());
  let answer = stored;
  const queryFn = async () => answer;
  const { result } = renderHook(() => {
    const { data, error, isPending } = useQuery({ queryKey: ['course'], queryFn });
    return { data, waiting: isReadWaiting({ data, error, isPending }) };
  }, withClient());
  await pass(10);
  expect(result.current).toEqual({ data: stored, waiting: true });
  answer = { lessons: ['你好'] };
  await pass(10_000);
  expect(result.current.waiting).toBe(false);
  expect(result.current.data?.lessons).toBe(stored.lessons);
});

// The columns are `enabled`, the calls after mounting and the calls after one return. Mounting
// makes one call and not two, because the refresh joins the fetch that the query has begun itself.
test.each([
  [true, 1, 2],
  [false, 0, 0],
])(
  'a read that is enabled (%s) is refreshed once at each return',
  async (enabled, first, later) => {
    renderHook(
      () => useRefreshOnReturn(useQuery({ queryKey: ['list'], queryFn: server, enabled }), enabled),
      withClient(),
    );
    await pass(10);
    expect(server).toHaveBeenCalledTimes(first);
    // Only the change from hidden to seen refreshes. Ending in front also leaves the shared
    // network state visible for the next row.
    for (const foreground of [false, true]) act(() => networkState.update({ foreground }));
    await pass(10);
    expect(server).toHaveBeenCalledTimes(later);
  },
);
