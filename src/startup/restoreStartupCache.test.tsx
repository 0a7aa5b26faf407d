/**
 * Runs the restore against fake storage and a fake clock, and records in order which steps it
 * takes. Each row but the first delays, empties or breaks one of the four reads. The modules are
 * loaded afresh for every test, because the restore keeps its promise at module level and would
 * otherwise run only once.
 */
const mockSteps: string[] = [];
/**
 * Jest lifts the mock factories above these lines and lets them name outside variables only if
 * these begin with "mock". The factories look a read up when it is called, so each test can still
 * swap it.
 */
let mockReads: Record<'token' | 'metadata' | 'navigation' | 'snapshot', () => Promise<unknown>>;

jest.mock('../core/storage/tokenStore', () => ({
  tokenStore: {
    getRefreshToken: () => mockReads.token(),
    readSessionMetadata: () => mockReads.metadata(),
  },
}));
jest.mock('./accountCache/durableAccount', () => ({
  activateDurableAccount: (account: string) => mockSteps.push(`activate ${account}`),
}));
jest.mock('./startupCacheInstance', () => ({
  startupCache: {
    forget: () => mockSteps.push('forget'),
    restore: (account: string | null) => {
      mockSteps.push(`restore ${account}`);
      return mockReads.snapshot();
    },
  },
}));
jest.mock('./tabs/appNavigation', () => ({
  appNavigationCache: {
    read: () => mockReads.navigation(),
    activate: (candidate: { version: number } | null) => {
      mockSteps.push(`tabs ${candidate?.version ?? 'built in'}`);
      return candidate ?? { version: 0 };
    },
  },
}));

const after = (ms: number, value?: unknown) => () =>
  new Promise((resolve) => setTimeout(() => resolve(value), ms));
const failing = () => Promise.reject(new Error('broken'));

beforeEach(() => {
  jest.resetModules();
  jest.useFakeTimers();
  mockSteps.length = 0;
  mockReads = {
    token: after(1, 'token'),
    metadata: after(1, { subjectId: 'noy' }),
    navigation: after(1, { version: 5 }),
    snapshot: after(1),
  };
});
afterEach(() => jest.useRealTimers());

const RESTORED = ['activate noy', 'restore noy', 'tabs 5'];

it.each<[string, Partial<typeof mockReads>, string[]]>([
  ['what was stored', {}, RESTORED],
  ['no refresh token', { token: after(1, null) }, ['restore null', 'tabs 5']],
  ['unreadable metadata', { metadata: after(1, null) }, ['restore null', 'tabs 5']],
  ['an empty account', { metadata: after(1, { subjectId: '' }) }, ['restore null', 'tabs 5']],
  ['a broken secure store', { token: failing }, ['forget', 'tabs 5']],
  ['a broken snapshot', { snapshot: failing }, ['activate noy', 'restore noy', 'forget', 'tabs 5']],
  ['a late account', { token: after(2000, 'token') }, ['forget', 'tabs 5']],
  [
    'an account that fails late',
    { token: () => after(2000)().then(failing) },
    ['forget', 'tabs 5'],
  ],
  [
    'a late snapshot',
    { snapshot: after(2000) },
    ['activate noy', 'restore noy', 'forget', 'tabs 5'],
  ],
  [
    'late tabs',
    { navigation: after(2000, { version: 5 }) },
    ['activate noy', 'restore noy', 'tabs built in'],
  ],
])('starts with %s', async (_, reads, steps) => {
  Object.assign(mockReads, reads);
  const { restoreStartupCache } = require('./restoreStartupCache');
  const restored = restoreStartupCache();
  // Exactly the budget: reads of 1 ms are long done, those of 2000 ms are cut off.
  await jest.advanceTimersByTimeAsync(1500);
  await restored;
  // A second call returns the very same promise, even after the first has finished.
  expect(restoreStartupCache()).toBe(restored);
  // Goes on to 2500 ms so that the late reads settle too: they must add no step after the tabs
  // were activated.
  await jest.advanceTimersByTimeAsync(1000);
  expect(mockSteps).toEqual(steps);
});
