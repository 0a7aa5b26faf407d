/*
 * Runs the real manager, its passes and `locationApi` against a sandbox backend, with only the
 * device's ports, the clock and the storage replaced. Each test builds a phone with `setUp` and
 * starts one or more managers on it. It then steers them through the mutable `phone`, through
 * rules on the sandbox's requests or by moving the fake clock. Results are read in three places:
 * the manager's snapshot, the requests that the sandbox recorded and the position that the server
 * holds. A manager has to be in the foreground and initialized before `enable` or a pass does
 * anything.
 */
import { connectSandbox } from '../../../sandbox/testing';
import { createLocationClosureStorage } from '../../core/storage/locationClosures';
import { ForegroundLocationManager } from './ForegroundLocationManager';
import { keepLocating } from './keepLocating';
import { type LocationSample, locationApi } from './locationApi';
import { LocationCaptureError } from './locationIssues';
import type { LocationPorts } from './locationPorts';
import { pendingDisableStore } from './pendingDisableStore';

const LOCATION = '/api/v1/social/me/location';
const CONSENT = `${LOCATION}/consent`;
const LAOS = { country_code: 'LA', region: null, city: 'ວຽງຈັນ' };

// The clock and timeouts move only when a test advances them, so sample ages are exact to the
// millisecond. The three exceptions stay real because promises and `turn` need them to make
// progress.
beforeEach(() => jest.useFakeTimers({ doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask'] }));
afterEach(() => jest.useRealTimers());

/**
 * A negative age puts the sample in the future: `fix(-30_001)` is stamped 30,001 ms ahead of the
 * fake clock.
 */
const fix = (ageMs = 0, accuracy_m = 20): LocationSample => ({
  latitude: 17.9757,
  longitude: 102.6331,
  accuracy_m,
  sampled_at: new Date(Date.now() - ageMs).toISOString(),
});
const never = () => new Promise<never>(() => {});
const turn = () => new Promise((done) => setImmediate(done));

/**
 * Lets at least one turn pass before it looks, so a condition that still holds from before the
 * last action is not taken for its result at once. It has no limit of its own.
 */
async function until(holds: () => boolean): Promise<void> {
  do await turn();
  while (!holds());
}

/**
 * `busy` covers initialization, a permission request, a running pass and an enabling that still
 * waits for its pass.
 */
const atRest = (manager: ForegroundLocationManager) => until(() => !manager.getSnapshot().busy);

/** A phone that outlives its app: `start` is a cold start on the same storage and backend. */
function setUp() {
  const { sandbox, account } = connectSandbox();
  // Shared by all managers of one test, which is what makes a second `start` a restart. The ports
  // are looked up at each call, so an override also reaches a manager that already exists.
  const phone = {
    permitted: true,
    stored: null as string | null,
    ports: {} as { -readonly [Port in keyof LocationPorts]?: LocationPorts[Port] },
  };
  const storage = createLocationClosureStorage({
    getItem: async () => phone.stored,
    setItem: async (_, text) => {
      phone.stored = text;
    },
  });
  // Counts across restarts, so no key is made twice in a test: when a key turns up again, it was
  // kept and not made anew.
  let keys = 0;
  const create = () =>
    new ForegroundLocationManager({
      ...locationApi,
      now: Date.now,
      alive: () => true,
      key: () => `key-${++keys}`,
      permission: async () => phone.permitted,
      requestPermission: (signal) =>
        phone.ports.requestPermission?.(signal) ?? Promise.resolve(phone.permitted),
      locate: (signal) => phone.ports.locate?.(signal) ?? Promise.resolve(fix()),
      reverseGeocode: (sample) => phone.ports.reverseGeocode?.(sample) ?? Promise.resolve(LAOS),
      pending: pendingDisableStore('api|me', storage),
    });
  // The order matters: the first pass inside `init` is dropped outside the foreground, and
  // `enable` returns at once unless the manager is ready and idle.
  async function start(sharing = false) {
    const manager = create();
    manager.setForeground(true);
    await manager.init();
    if (sharing) await manager.enable();
    return manager;
  }
  // Consents and withdrawals are both POSTs to `CONSENT`, so a count there includes the two.
  const posts = (path: string) =>
    sandbox.switches.callsOf(path).filter(({ method }) => method === 'POST');
  const { social } = sandbox.world;
  const position = () => social.locations.positionOf(account.id);
  return { sandbox, social, account, phone, create, start, posts, position };
}

test('allowing sends one consent and one upload; distances show, and a restart asks nothing', async () => {
  const { start, posts, phone, social, sandbox } = setUp();
  const manager = await start();
  expect(manager.getSnapshot()).toMatchObject({ ready: true, hidden: true, issue: null });
  await manager.enable();
  const shared = { hidden: false, permissionGranted: true, busy: false, issue: null };
  expect(manager.getSnapshot()).toMatchObject({ ...shared, geography: LAOS });

  const near = sandbox.world.people.find(({ key }) => key === 'ruoxi')?.id ?? '';
  const { items } = await locationApi.distances([social.profiles.of(near)?.id ?? '']);
  expect(items[0]?.distance).toMatchObject({ status: 'available', less_than_km: 1 });

  manager.dispose();
  // Should the restart open the dialog, it would stay busy and fail the next expectation.
  phone.ports.requestPermission = never;
  expect((await start()).getSnapshot()).toMatchObject(shared);
  // The restart uploads nothing because the clock has stood still: the sample is 0 ms old, and a
  // forced pass accepts one younger than 60,000 ms.
  expect([posts(CONSENT).length, posts(LOCATION).length]).toEqual([1, 1]);
});

test('the permission dialog may send the app to the background', async () => {
  const { start, phone, posts } = setUp();
  const manager = await start();
  phone.ports.requestPermission = async () => {
    // Going to the background aborts the signal but keeps the permission request, so the answer is
    // still noted as an intention. The pass that `enable` then asks for is dropped, hence no
    // consent yet.
    manager.setForeground(false);
    return { granted: true, canAskAgain: true };
  };
  await manager.enable();
  expect(posts(CONSENT)).toEqual([]);
  manager.setForeground(true);
  // The noted intention keeps `busy` true until the pass at the return has used it up.
  await atRest(manager);
  expect([posts(CONSENT).length, posts(LOCATION).length]).toEqual([1, 1]);
  expect(manager.getSnapshot()).toMatchObject({ hidden: false, issueFromUser: true });
});

test('a refusal for good, and an account that may not share, send no consent', async () => {
  const { start, phone, posts, social, account } = setUp();
  phone.ports.requestPermission = async () => ({ granted: false, canAskAgain: false });
  const manager = await start(true);
  expect(manager.getSnapshot()).toMatchObject({ issue: 'permission', canAskAgain: false });
  // Without the override the port answers with a plain boolean, which the manager reads as granted
  // with `canAskAgain` true.
  phone.ports = {};
  social.restrict(account.id);
  await manager.enable();
  expect(manager.getSnapshot()).toMatchObject({ issue: 'eligibility', permissionGranted: false });
  expect(posts(CONSENT)).toEqual([]);
});

// The second column says whether the consent changes between the failure and the restart, the
// third how many different keys the withdrawals carry. A withdrawal noted for version 1 is resent
// as it is while the server is still at 1; otherwise a new one is noted under a new key.
test.each([
  ['keeps its key', 0, 1],
  ['takes a new key when the consent has moved on', 1, 2],
])('a withdrawal that failed outlives a restart and %s', async (_, moves, keyCount) => {
  const { start, phone, posts, sandbox, social, account, position } = setUp();
  const manager = await start(true);
  phone.permitted = false;
  // Loses the first withdrawal on its way, so the server still holds the consent while the phone
  // has already stored the withdrawal.
  sandbox.switches.add({ path: CONSENT, times: 1, drop: 'before' });
  await manager.tick();
  expect(manager.getSnapshot()).toMatchObject({ issue: 'pending-disable', hidden: true });
  manager.dispose();
  if (moves) social.locations.consent(account.id, true, 1);

  // Giving the permission back does not undo it.
  phone.permitted = true;
  const { issue, state } = (await start()).getSnapshot();
  expect([issue, state?.enabled, position(), phone.stored]).toEqual([null, false, null, '{}']);
  // The first POST is the consent from `enable`; the withdrawals follow it.
  const withdrawals = posts(CONSENT).slice(1);
  expect(new Set(withdrawals.map((call) => call.idempotencyKey)).size).toBe(keyCount);
});

test.each(['at a cold start', 'in a capture'])(
  'a permission found gone %s withdraws',
  async (when) => {
    const { start, phone, position } = setUp();
    let manager = await start(true);
    if (when === 'in a capture') {
      phone.ports.locate = () => Promise.reject(new LocationCaptureError('permission'));
      // Without `resample` the fresh sample would do, and the pass would end before it reaches the
      // capture.
      await manager.tick(false, true);
    } else {
      phone.permitted = false;
      // A new manager holds no earlier state, so it learns that the location is shared only from
      // the server and withdraws after that read.
      manager = await start();
    }
    expect(manager.getSnapshot()).toMatchObject({
      issue: 'permission',
      hidden: true,
      busy: false,
      state: { enabled: false, consent_version: 2, sampled_at: null },
    });
    expect(position()).toBeNull();
  },
);

test('a damaged stored withdrawal holds everything back until it can be read', async () => {
  const { start, phone, sandbox } = setUp();
  // The key is a number where the manager's keys are strings, so reading the entry fails.
  phone.stored = '{"api|me":{"key":7}}';
  const manager = await start(true);
  expect(manager.getSnapshot()).toMatchObject({ ready: false, issue: 'storage' });
  expect(sandbox.switches.calls).toEqual([]);
  phone.stored = null;
  // On a manager that is not ready, a pass becomes another `init`, which reads the storage again.
  await manager.tick();
  expect(manager.getSnapshot()).toMatchObject({ ready: true, issue: null });
});

// The age limits are exclusive: at 299,999 ms a sample still does for a periodic pass, at 300,000
// ms it is replaced. The upload from `enable` is counted too.
test.each([
  [false, 299_999, 1],
  [false, 300_000, 2],
  [true, 59_999, 1],
  [true, 60_000, 2],
])('a pass (forced: %s) after %i ms leaves %i uploads', async (forced, ms, uploads) => {
  const { start, posts } = setUp();
  const manager = await start(true);
  jest.advanceTimersByTime(ms);
  // The second call finds the first pass running and is dropped, so an old sample costs one upload
  // and not two.
  await Promise.all([manager.tick(forced), manager.tick(forced)]);
  expect(posts(LOCATION)).toHaveLength(uploads);
});

// An unanswered naming costs only the name, yet its wait still ages the fix: 55,000 ms plus the
// 15,000 ms below make 70,000, past the 60,000 that are accepted.
test.each<[string, string | null, Partial<LocationPorts>]>([
  ['at its limits', null, { locate: async () => fix(60_000, 5000) }],
  ['too rough', 'accuracy', { locate: async () => fix(0, 5000.5) }],
  ['too old', 'location', { locate: async () => fix(60_001) }],
  ['from the future', 'location', { locate: async () => fix(-30_001) }],
  ['that never comes', 'location-timeout', { locate: never }],
  ['that nobody names', null, { reverseGeocode: never }],
  ['grown old while named', 'location', { locate: async () => fix(55_000), reverseGeocode: never }],
])('a fix %s gives the issue %s', async (_, issue, ports) => {
  const { start, phone, position } = setUp();
  const manager = await start();
  const waits = Object.entries(ports).find(([, port]) => port === never)?.[0];
  const waiting = jest.fn(never);
  phone.ports = { ...ports, ...(waits && { [waits]: waiting }) };
  const enabling = manager.enable();
  if (waits) {
    // The clock may move only once the port has been called; moved earlier, it would run ahead of
    // the timeout that is to end the wait.
    await until(() => waiting.mock.calls.length > 0);
    jest.advanceTimersByTime(15_000);
  }
  await enabling;
  expect([manager.getSnapshot().issue, position() === null]).toEqual([issue, issue !== null]);
});

test('an upload under a stale consent hides the location', async () => {
  const { start, phone, social, account } = setUp();
  const manager = await start(true);
  const { revision } = manager.getSnapshot();
  phone.ports.locate = async () => {
    // Moves the consent on after the pass has read its version, so the upload goes out under the
    // old one.
    social.locations.consent(account.id, true, 1);
    return fix();
  };
  await manager.tick(false, true, true);
  expect(manager.getSnapshot()).toMatchObject({
    issue: 'authorization',
    hidden: true,
    geography: null,
    revision: revision + 1,
  });
});

test('an app in the background cancels its capture and sends nothing', async () => {
  const { create, start, phone, sandbox } = setUp();
  (await start(true)).dispose();
  // Exactly the age at which a forced pass no longer accepts the stored sample, so the next
  // manager has to capture.
  jest.advanceTimersByTime(60_000);
  let capture: AbortSignal | undefined;
  let answer = (_: LocationSample) => {};
  phone.ports.locate = (signal) =>
    new Promise((resolve) => {
      [capture, answer] = [signal, resolve];
    });
  let turnTo = (_: string) => {};
  const manager = create();
  keepLocating(manager, {
    current: () => 'active',
    onChange(listener) {
      turnTo = listener;
      return () => {};
    },
  });
  await until(() => capture !== undefined);

  sandbox.switches.reset();
  turnTo('inactive');
  // The answer comes after the abort and must be discarded.
  answer(fix());
  // Ten minutes would be enough for a periodic pass, had a timer been left running.
  await jest.advanceTimersByTimeAsync(600_000);
  expect(capture?.aborted).toBe(true);
  expect(sandbox.switches.calls).toEqual([]);
  // A cancelled pass reports no issue, and the permission counts as unknown until the app returns.
  expect(manager.getSnapshot()).toMatchObject({
    issue: null,
    busy: false,
    permissionChecking: true,
  });
});
