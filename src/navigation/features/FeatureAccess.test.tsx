import { NavigationContainer, type RouteProp, useRoute } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { connectTestBackend } from '../../core/http/testing';
import { createQueryClient, QueryClientProvider } from '../../core/query';
import { Phone, pass } from '../../design/testing';
import { tabReadiness } from '../readiness/tabReadiness';
import { FeatureAccess } from './FeatureAccess';
import type { Feature } from './readFeatureAccess';

/**
 * Each removal is noted and then fails, which shows that a broken store does not spoil the answer
 * about chat.
 */
const mockRemoved: string[] = [];
jest.mock('../../startup/accountCache/durableAccount', () => ({
  activeDurableLease: () => ({
    remove: async (prefix: string) => {
      mockRemoved.push(prefix);
      throw new Error('the store is broken');
    },
  }),
}));

let mockPhase = 'active';
const mockFollowers = new Set<() => void>();
jest.mock('../../platform/appState', () => ({
  currentAppState: () => mockPhase,
  onAppStateChange: (listener: () => void) => {
    mockFollowers.add(listener);
    return () => mockFollowers.delete(listener);
  },
}));
/**
 * Setting `mockPhase` alone tells nobody; the followers hear of it through this call.
 */
const tellPhase = () => {
  for (const follow of mockFollowers) follow();
};

let answer: unknown;
let asked: unknown[];
let disconnect: () => void;

// Tab readiness is kept outside the rendered tree, so it is cleared here, or one test would see
// the tabs another had made ready.
beforeEach(() => {
  jest.useFakeTimers();
  tabReadiness.reset();
  asked = [];
  disconnect = connectTestBackend(async (request) => {
    // A POST is noted by its body, which holds the asked switches, and other requests by their
    // path.
    asked.push(request.method === 'POST' ? await request.json() : new URL(request.url).pathname);
    return Response.json({ code: 'OK', request_id: 'r', data: answer });
  });
});

afterEach(() => {
  disconnect();
  jest.useRealTimers();
});

const Stack = createNativeStackNavigator();

function Gated() {
  const { feature } = useRoute<RouteProp<{ Gated: { feature: Feature } }>>().params;
  return (
    <FeatureAccess feature={feature}>
      <Text>content</Text>
    </FeatureAccess>
  );
}

/** Opens a gated screen over a first one. */
async function open(feature: Feature) {
  render(
    <Phone>
      <QueryClientProvider client={createQueryClient()}>
        <NavigationContainer
          initialState={{ routes: [{ name: 'First' }, { name: 'Gated' }], index: 1 }}
        >
          <Stack.Navigator>
            <Stack.Screen name="First">{() => <Text>first</Text>}</Stack.Screen>
            <Stack.Screen name="Gated" component={Gated} initialParams={{ feature }} />
          </Stack.Navigator>
        </NavigationContainer>
      </QueryClientProvider>
    </Phone>,
  );
  await pass(100);
}

/**
 * Builds the server's answer: `['social_feed', false]` becomes an entry with that key and
 * `enabled: false`.
 */
const switches = (...entries: [key: string, enabled: boolean][]) => ({
  features: entries.map(([key, enabled]) => ({ key, enabled })),
});
const BOTH = ['social_discovery', 'social_discovery_single'] as const;

// A feature needs each of its switches to be told as on, so a missing one counts as off. Of two
// entries with one key the first counts, here false. An entry without `enabled` fails the schema
// and shows the failure text, not the notice that the feature is off.
test.each<[string, Feature, unknown, string]>([
  ['both on', 'discoverySingle', switches([BOTH[0], true], [BOTH[1], true]), 'content'],
  ['one off', 'discoverySingle', switches([BOTH[0], true], [BOTH[1], false]), '此模式暂未开放'],
  ['one missing', 'discoverySingle', switches([BOTH[0], true]), '此模式暂未开放'],
  [
    'told twice',
    'community',
    switches(['social_feed', false], ['social_feed', true]),
    '友集暂未开放',
  ],
  ['malformed', 'community', { features: [{ key: 'social_feed' }] }, '暂时无法连接'],
])('switches %s', async (_name, feature, data, shown) => {
  answer = data;
  await open(feature);
  expect(screen.getByText(shown)).toBeTruthy();
});

test('chat that is off takes its stored conversations along, and comes back by itself', async () => {
  answer = { enabled: false };
  await open('chat');
  expect(screen.getByTestId('chat-unavailable')).toBeTruthy();
  expect(mockRemoved).toEqual(['chat:']);
  // The notice speaks for the tab too, so `chats` is ready although chat is off.
  expect(tabReadiness.ready('chats')).toBe(true);

  // Nothing is pressed: the next read, within 15 seconds, finds the switch on and brings the
  // content.
  answer = { enabled: true };
  await pass(15_000);
  expect(screen.getByText('content')).toBeTruthy();
  expect(asked).toEqual(['/api/v1/chat/availability', '/api/v1/chat/availability']);
});

// A minute in the background leaves the count at 1; after the return 100 ms are enough for the
// second request, far less than the usual wait.
test('nothing is asked in the background, and at once on the return', async () => {
  answer = { enabled: true };
  await open('chat');
  mockPhase = 'background';
  act(tellPhase);
  await pass(60_000);
  expect(asked).toHaveLength(1);
  mockPhase = 'active';
  act(tellPhase);
  await pass(100);
  expect(asked).toHaveLength(2);
});

// The empty object fails the schema, so the first read ends in an error; the second, `asked[1]`,
// gets a valid answer.
test('a malformed answer is asked for again, and the notice leads back', async () => {
  answer = {};
  await open('discoveryList');
  answer = switches(['social_discovery', false]);
  await pass(15_000);
  expect(screen.getByText('此模式暂未开放')).toBeTruthy();
  expect(asked[1]).toEqual({
    keys: ['social_discovery', 'social_discovery_list'],
    client_platform: 'android',
  });
  // The button is there because `First` lies beneath; the second that follows lets the screen
  // leave.
  fireEvent.press(screen.getByText('返回'));
  await pass(1_000);
  expect(screen.queryByText('此模式暂未开放')).toBeNull();
});
