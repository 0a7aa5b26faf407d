import { preloadRuntime } from '../../core/http/preloadRuntime';
import { TabReadiness, type TargetManifest } from './tabReadiness';

beforeEach(() => {
  jest.useFakeTimers({ now: 1000 });
});
afterEach(() => {
  jest.useRealTimers();
});

/** What was recorded since the last call, without the times. */
function newEvents() {
  const known = preloadRuntime.events().length;
  return () => preloadRuntime.events().slice(known);
}

test('tells how long a person waited for a usable page, once for every selection', () => {
  const events = newEvents();
  const readiness = new TabReadiness();
  readiness.report('chats', true);
  jest.setSystemTime(5000);
  readiness.select('chats');
  readiness.select('chats');
  jest.setSystemTime(5300);
  readiness.report('chats', true);
  readiness.report('chats', true);
  expect(readiness.usableSince('chats')).toBe(5000);

  readiness.select('translate');
  readiness.report('translate', true);
  expect(events().map(({ at: _, missing: __, ...event }) => event)).toEqual([
    { event: 'usable', target: 'chats' },
    { event: 'entry', target: 'chats', dataReady: false, mediaReady: false, renderReady: false },
    { event: 'usable', target: 'chats', durationMs: 300 },
    { event: 'entry', dataReady: false, mediaReady: false, renderReady: false },
    { event: 'usable', durationMs: 0 },
  ]);

  readiness.report('chats', false);
  expect([readiness.ready('chats'), readiness.usableSince('chats')]).toEqual([false, undefined]);
});

test('a page that turned usable after its selection counts from then', () => {
  const readiness = new TabReadiness();
  readiness.select('profile');
  jest.setSystemTime(5000);
  readiness.report('profile', true);
  expect(readiness.usableSince('profile')).toBe(5000);
});

test('all tabs are ready when every configured one has data, media and a scene', () => {
  const readiness = new TabReadiness();
  const full: TargetManifest = {
    dataReady: true,
    mediaReady: true,
    renderReady: false,
    refreshing: false,
    degraded: false,
    missing: [],
  };
  expect(readiness.snapshot().allTabsReady).toBe(false);
  readiness.configure(['chats', 'profile']);
  readiness.track('chats', () => full);
  expect(readiness.snapshot().targets.get('profile')?.missing).toEqual(['manifest-not-checked']);
  readiness.track('profile', () => full);
  readiness.layoutScene('chats');
  expect(readiness.snapshot().allTabsReady).toBe(false);
  readiness.layoutScene('profile');
  expect(readiness.snapshot().allTabsReady).toBe(true);
  readiness.track('chats', () => ({ ...full, degraded: true }));
  expect(readiness.snapshot().allTabsReady).toBe(false);
});

test('lets go of the scenes that nobody has looked at', () => {
  const readiness = new TabReadiness();
  const heard = jest.fn();
  readiness.subscribeScenes(heard);
  readiness.select('chats');
  for (const key of ['chats', 'profile', 'profile']) readiness.requestScene(key);
  readiness.layoutScene('profile');
  expect(heard).toHaveBeenCalledTimes(3);
  readiness.releaseUnvisitedScenes();
  expect(['chats', 'profile'].map((key) => readiness.sceneRequested(key))).toEqual([true, false]);
  expect(readiness.sceneReady('profile')).toBe(false);
  heard.mockClear();
  readiness.reset();
  expect(heard).toHaveBeenCalledTimes(1);
  expect(readiness.selected()).toBe('');
});

test.each([
  ['dates', 'dates'],
  ['users', 'partner'],
  ['other', 'dates'],
])('the discover tab restored with %s shows %s', (stored, section) => {
  const readiness = new TabReadiness();
  readiness.select('dates');
  readiness.restoreSection(stored);
  expect(readiness.discoverySection()).toBe(section);
});
