import { setTimeout as pause } from 'node:timers/promises';
import type { Page, WebSocketRoute } from '@playwright/test';
import type { Bench, Figure, Measure } from './kit/bench';
import { dataOf, memoryOf } from './kit/inPage';
import { tabIds, visitTabs } from './kit/tabs';

const IDLE_MS = 300_000;
const STEP_MS = 5000;
const every = (seconds: number) => IDLE_MS / 1000 / seconds + 1;

/** The requests that are timed, and how many of them five minutes hold at most. */
type Timed = Readonly<Record<string, number>>;

const EVERYWHERE: Timed = {
  'chat/availability': every(15),
  'identity/me/activity': every(30),
  'social/me/location': every(60),
  // A token that runs out is renewed, and the line opens anew: its address, then its credentials.
  'identity/sessions/refresh': 1,
  'identity/me': 1,
  'chat/realtime': 2,
};

const ON_TAB: Readonly<Record<string, Timed>> = {
  // The banner changes with its window, and tells that it was seen.
  'tab-translate': {
    'advertising/current': every(60),
    'advertising/events': every(60),
    'social/public-images': every(60),
  },
  'tab-discover': { 'platform/features/resolve': every(15) },
  'tab-chats': { 'chat/conversations': every(30) + 2 },
  // Three switches: its own, and the two of its ways to other people.
  'tab-community': { 'platform/features/resolve': 3 * every(15) },
};

async function idleMinutes({ sandbox, start }: Bench, as: 'manivanh' | 'xiaoyu', only?: string) {
  const page = await start({ as, clock: true, path: null });
  let line: WebSocketRoute | undefined;
  await page.routeWebSocket(/./, (socket) => {
    socket.connectToServer();
    line = socket;
  });
  await page.goto('/');

  async function untimed(place: string): Promise<Figure> {
    // What opening it has started, also for the other tabs, comes to its end.
    await pause(4000);
    sandbox.switches.reset();
    for (let passed = 0; passed < IDLE_MS; passed += STEP_MS) {
      sandbox.clock.advance(STEP_MS);
      await page.context().clock.fastForward(STEP_MS);
      // The server pings by the real clock; without this the page would take the line for dead.
      line?.send('{}');
      await pause(60);
    }
    const left: Record<string, number> = { ...EVERYWHERE, ...ON_TAB[place] };
    const beyond = sandbox.switches.calls
      .map(({ path }) => path.replace('/api/v1/', '').replace(/(public-images)\/.*/, '$1'))
      .filter((path) => {
        left[path] = (left[path] ?? 0) - 1;
        return left[path] < 0;
      });
    const which = beyond.length > 0 ? ` (${[...new Set(beyond)].join(', ')})` : '';
    const name = `five idle minutes on ${place}, requests that nothing times${which}`;
    return { name, value: beyond.length, unit: 'requests', goal: 1 };
  }

  const figures: Figure[] = [];
  for (const id of only ? [only] : await tabIds(page)) {
    await page.getByTestId(id).click();
    figures.push(await untimed(id));
  }
  if (only) {
    // The sample tabs leave this one out; its page is the same.
    await page.goto('/community');
    await page.getByTestId('social-community-scroll').waitFor();
    figures.push(await untimed('tab-community'));
  }
  await page.close();
  return figures;
}

/** In the page: keeps the ids of the timers that are still to fire. */
function followTimers(): void {
  const waiting = new Set<number>();
  const { setTimeout: once, setInterval: again, clearTimeout: clear } = window;
  const forget = (id: number) => {
    waiting.delete(id);
    clear(id);
  };
  type Work = (...values: unknown[]) => void;
  Object.assign(window, {
    benchTimers: waiting,
    clearTimeout: forget,
    clearInterval: forget,
    setTimeout(work: Work, ms: number, ...values: unknown[]) {
      const id = once(() => {
        waiting.delete(id);
        work(...values);
      }, ms);
      waiting.add(id);
      return id;
    },
    setInterval(work: Work, ms: number, ...values: unknown[]) {
      const id = again(work, ms, ...values);
      waiting.add(id);
      return id;
    },
  });
}

async function heldBy(page: Page) {
  // Short timers come and go; the fewest of some seconds are those that stay.
  let timers = Number.POSITIVE_INFINITY;
  for (let look = 0; look < 30; look += 1) {
    await pause(200);
    timers = Math.min(timers, await page.evaluate<number>('benchTimers.size'));
  }
  const memory = await memoryOf(page);
  const session = await page.context().newCDPSession(page);
  const { jsEventListeners: listeners, nodes } = await session.send('Memory.getDOMCounters');
  await session.detach();
  return { timers, listeners, nodes, memory, data: await dataOf(page) };
}

async function tenRounds({ start }: Bench): Promise<Figure[]> {
  const page = await start({ path: null });
  await page.addInitScript(followTimers);
  await page.goto('/');
  await visitTabs(page, 2000);
  const one = await heldBy(page);
  let halfway = 0;
  for (let round = 2; round <= 10; round += 1) {
    await visitTabs(page, 200);
    if (round === 5) halfway = (await heldBy(page)).data;
  }
  const ten = await heldBy(page);
  await page.close();
  const name = (what: string) => `ten rounds through the tabs, ${what} more than after one`;
  return [
    { name: name('timers'), value: ten.timers - one.timers, unit: '', goal: 1 },
    { name: name('listeners'), value: ten.listeners - one.listeners, unit: '', goal: 1 },
    { name: name('elements'), value: ten.nodes - one.nodes, unit: '', goal: 1 },
    { name: name('memory with machine code'), value: ten.memory - one.memory, unit: 'MB' },
    // React keeps a second copy of what it has drawn twice; a leak would go on in the later rounds.
    { name: name('data'), value: ten.data - one.data, unit: 'MB', goal: 2 },
    {
      name: 'data added by the last five of them',
      value: ten.data - halfway,
      unit: 'MB',
      goal: 0.3,
    },
  ];
}

export const measure: Measure = async (bench) => {
  bench.sandbox.world.chat.otherPeople.active = false;
  // First, while the sandbox's clock is still the page's.
  const rounds = await tenRounds(bench);
  return [
    ...rounds,
    ...(await idleMinutes(bench, 'manivanh')),
    ...(await idleMinutes(bench, 'xiaoyu', 'tab-learn-lao')),
  ];
};
