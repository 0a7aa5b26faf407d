/*
 * Checks what `PreparedTabPresentation` sends to the native side when a tab is presented,
 * confirmed or given up. Each host entry holds a view number, 1 for the tab to show, and 1 again
 * once that choice is settled. `openTabs` builds the common start, and `views` empties the record
 * as it reads, so a check sees only what came after the last one.
 */
import { preloadRuntime } from '../../core/http/preloadRuntime';
import { networkState } from '../../core/network/networkState';
import { type TargetManifest, tabReadiness } from '../../navigation/readiness/tabReadiness';
import type { PresentationEntry } from '../../ui/gradient/surfaceCalls';
import { PreparedTabPresentation } from './PreparedTabPresentation';

const FULL: TargetManifest = {
  dataReady: true,
  mediaReady: true,
  renderReady: true,
  refreshing: false,
  degraded: false,
  missing: [],
};

let shown: (readonly PresentationEntry[])[];
const views = () => shown.splice(0);
let isCurrent: boolean;

/** The learning tab is open; the chats are prepared, and their pictures stand in the bar. */
function openTabs() {
  const tabs = new PreparedTabPresentation(
    (entries) => shown.push(entries),
    () => isCurrent,
  );
  tabs.registerHost('learn-lao', () => 1);
  // A host without a view number yet, so it adds no entry to what is shown.
  tabs.registerHost('profile', () => null);
  tabs.registerArtwork('chats', (active) => [[20, active ? 1 : 0]]);
  tabs.confirm('learn-lao');
  const removeChats = tabs.registerHost('chats', () => 2);
  // Registering and confirming already show entries; these are dropped so that tests start from an
  // empty record.
  views();
  return { tabs, removeChats };
}

/**
 * Hosts come first in the order of registration, then the artwork: view 1 is hidden, view 2 shown,
 * and picture 20 active.
 */
const chats = (settled: 0 | 1) => [
  [1, 0, 0],
  [2, 1, settled],
  [20, 1],
];

beforeEach(() => {
  jest.useFakeTimers();
  shown = [];
  isCurrent = true;
  tabReadiness.reset();
  tabReadiness.configure(['chats', 'learning', 'profile']);
  tabReadiness.track('chats', () => FULL);
  tabReadiness.layoutScene('chats');
});
afterEach(() => {
  networkState.update({ foreground: true });
  jest.useRealTimers();
});

test('a prepared tab shows at once, and settles when the navigator has followed', () => {
  const { tabs } = openTabs();
  expect(tabs.present('chats')).toBe(true);
  expect(tabs.isPending()).toBe(true);
  expect(preloadRuntime.events().at(-1)?.event).toBe('present-prepared:chats');
  tabs.confirm('chats');
  expect(views()).toEqual([chats(0), chats(1)]);
  // Confirming stops the timer of 250 ms, so the former tab does not come back later.
  jest.advanceTimersByTime(1000);
  expect(views()).toEqual([]);
});

test.each<[string, (opened: ReturnType<typeof openTabs>) => void]>([
  ['the navigator does not follow', () => jest.advanceTimersByTime(250)],
  ['going there failed', ({ tabs }) => tabs.cancel()],
  ['its scene has gone', ({ removeChats }) => removeChats()],
])('the open tab comes back when %s', (_why, happen) => {
  const opened = openTabs();
  opened.tabs.present('chats');
  views();
  happen(opened);
  expect(opened.tabs.isPending()).toBe(false);
  // Exactly one update is expected, but its entries are matched loosely: the hidden chats still
  // send one for view 2 in the first two cases, and none after their host is removed.
  expect(views()).toEqual([
    expect.arrayContaining([
      [1, 1, 1],
      [20, 0],
    ]),
  ]);
});

// Each row fails a different condition of `present`. `profile` has a host but no tracked manifest,
// `discover` has no host, and `translate` gets a host although it is not among the configured
// targets.
test.each<[string, string, (tabs: PreparedTabPresentation) => void]>([
  ['in the background', 'chats', () => networkState.update({ foreground: false })],
  ['after its session', 'chats', () => (isCurrent = false)],
  ['once disposed of', 'chats', (tabs) => tabs.dispose()],
  [
    'with stale content',
    'chats',
    () => tabReadiness.track('chats', () => ({ ...FULL, degraded: true })),
  ],
  ['without its data', 'profile', () => {}],
  ['without a scene', 'discover', () => {}],
  ['that is never prepared', 'translate', (tabs) => tabs.registerHost('translate', () => 3)],
])('a tab %s opens in the ordinary way', (_when, tab, arrange) => {
  const { tabs } = openTabs();
  arrange(tabs);
  // Registering a host in the arrangement shows entries of its own, which must not be taken for
  // the work of `present`.
  views();
  expect(tabs.present(tab)).toBe(false);
  expect(views()).toEqual([]);
});
