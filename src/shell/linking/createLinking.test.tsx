/*
 * Checks createLinking in both directions: paths from links become navigation states, and states
 * become paths for the address bar. States from links are mostly written out as one line of text,
 * so that a case shows the whole stack under the opened screen. Two tab sets tell apart what
 * happens when a tab is shown and when it is missing.
 */
import {
  getStateFromPath,
  type NavigationState,
  type PartialState,
} from '@react-navigation/native';
import type { TabSet } from '../../navigation/entries/tabEntries';
import { createLinking } from './createLinking';

type State = PartialState<NavigationState>;

const FORMAL: TabSet = {
  tabs: ['learning', 'community', 'discover', 'chats', 'profile'],
  default_tab: 'learning',
};
/**
 * Lacks the community, discover and profile tabs, so links to them must find another screen.
 */
const FEW: TabSet = { tabs: ['learning', 'translate', 'chats'], default_tab: 'learning' };

/** The stack from the bottom up, with each tab in brackets and params behind the name. */
function written(state: State | undefined): string {
  const routes = state?.routes ?? [];
  // Without an index the last route counts as focused, so two routes give slice(0, 2). Routes
  // above a focused one are left out.
  const shown = routes.slice(0, (state?.index ?? routes.length - 1) + 1);
  return shown
    .map(({ name, params, state: nested }) => {
      // A parameter that was parsed to undefined is not written, which is why protocol=3 leaves
      // roundId alone in its case.
      const own = Object.entries(params ?? {}).filter(([, value]) => value !== undefined);
      // One nested route is enough, as the bracket stands for the open tab and not for its
      // history.
      const tab = nested ? `[${written({ routes: nested.routes.slice(-1) })}]` : '';
      return [name, tab, ...own.map(([key, value]) => ` ${key}=${JSON.stringify(value)}`)].join('');
    })
    .join(' > ');
}

// For 'dates' with FEW, the path becomes discover?section=dates, the missing tab's name is an
// alias of DiscoveryEntry, and the default tab goes underneath. An old section name also loses its
// own query, so x=1 is gone from its case.
test.each([
  ['', FORMAL, 'MainTabs[learn-zh]'],
  ['/learn-lao/', FORMAL, 'MainTabs[learn-zh]'],
  ['dates?x=1', FORMAL, 'MainTabs[discover section="dates"]'],
  ['social/discover?section=dates', FORMAL, 'MainTabs[discover section="users"]'],
  ['dates', FEW, 'MainTabs[learn-zh] > DiscoveryEntry section="dates"'],
  ['profile', FEW, 'MainTabs[learn-zh] > ProfileEntry'],
  ['social/posts/p1', FORMAL, 'MainTabs[community] > SocialPost postId="p1"'],
  ['social/posts/p1', FEW, 'MainTabs[learn-zh] > SocialCommunity > SocialPost postId="p1"'],
  ['social/edit/gender', FORMAL, 'MainTabs[community] > SocialEditor > SocialField field="gender"'],
  ['social/edit/bio', FORMAL, 'MainTabs[community] > SocialField field="bio"'],
  ['//dates', FORMAL, 'MainTabs[discover section="dates"]'],
  ['wallet', FORMAL, 'MainTabs[profile] > Wallet'],
  ['invite/abc', FORMAL, 'MainTabs[profile] > Referrals code="abc"'],
  ['courses/c1', FORMAL, 'MainTabs[learn-zh] > CourseStructure courseId="c1"'],
  ['courses/dialogue', FORMAL, 'MainTabs[learn-zh] > SituationalDialogueCourse'],
  [
    'learning/reading-rounds/r?protocol=2',
    FORMAL,
    'MainTabs[learn-zh] > ReadingRound roundId="r" protocol=2',
  ],
  ['learning/reading-rounds/r?protocol=3', FORMAL, 'MainTabs[learn-zh] > ReadingRound roundId="r"'],
  ['Chat?conversationId=c', FORMAL, 'MainTabs[chats] > Chat conversationId="c"'],
  ['no/such/place', FORMAL, 'MainTabs[learn-zh] > NotFound'],
])('%s', (path, tabs, expected) => {
  expect(written(createLinking('learn-zh', tabs).getStateFromPath(path))).toBe(expected);
});

// The third argument marks a visitor who is signed out: Referrals and Register then stand alone,
// while Wallet keeps its tab below.
test.each([
  ['invite/abc', 'Referrals code="abc"'],
  ['register', 'Register'],
  ['wallet', 'MainTabs[profile] > Wallet'],
])('signed out, %s', (path, expected) => {
  expect(written(createLinking('learn-zh', FORMAL, true).getStateFromPath(path))).toBe(expected);
});

// createLinking builds this state by hand without asking the library, so the two must stay equal,
// path field included.
test('a start without a link is read as the path table would read its tab', () => {
  for (const default_tab of FORMAL.tabs) {
    const linking = createLinking('learn-zh', { ...FORMAL, default_tab });
    const tab = default_tab === 'learning' ? 'learn-zh' : default_tab;
    expect(linking.getStateFromPath('/')).toStrictEqual(getStateFromPath(tab, linking.config));
  }
});

// The first of two equal keys wins, a key without a value gets an empty one, and a piece with a
// broken escape is dropped while its neighbours stay.
test.each([
  ['dictionary?query=a&query=b', 'query="a"'],
  ['dictionary?query', 'query=""'],
  ['dictionary?query=%E4%BD&other=%E4%BD%A0+x', 'other="你 x"'],
])('a screen gets one text for each parameter: %s', (path, params) => {
  const state = createLinking('learn-lao', FORMAL).getStateFromPath(path);
  expect(written(state)).toBe(`MainTabs[learn-lao] > Dictionary ${params}`);
});

// False leaves the link to the payment code. The name must end there or be followed by a question
// mark, so safepayment is taken.
test.each([
  ['pivra://social/me', true],
  ['quorvelin-beta://stripe-redirect', false],
  ['QUORVELIN-BETA://SAFEPAY?id=1', false],
  ['pivra://safepayment', true],
])('takes %s: %s', (url, taken) => {
  expect(createLinking('learn-lao', FORMAL).filter?.(url)).toBe(taken);
});

/**
 * Has no index, so the named screen counts as the focused one above the tabs.
 */
const over = (name: string, params?: object): State => ({
  routes: [{ name: 'MainTabs' }, { name, ...(params && { params }) }],
});

// DatesFlow has no path and falls back to the root. Chat keeps its text parameter and loses the
// object and the boolean, which an address could not restore.
test.each<[string, State]>([
  ['/', over('DatesFlow', { page: 'create' })],
  [
    '/Chat?conversationId=c',
    over('Chat', { conversationId: 'c', initialPeer: {}, dateViewerIsHost: false }),
  ],
  ['/social/posts/p1', over('SocialPost', { postId: 'p1' })],
  [
    '/discover?section=dates',
    {
      routes: [
        {
          name: 'MainTabs',
          state: { routes: [{ name: 'discover', params: { section: 'dates' } }] },
        },
      ],
    },
  ],
])('the browser shows %s', (path, state) => {
  const { getPathFromState, config } = createLinking('learn-lao', FORMAL);
  expect(getPathFromState?.(state, config)).toBe(path);
});
