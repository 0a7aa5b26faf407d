/*
 * Times the wording of many dates, and counts the location requests of an idle page that shares
 * its position, first in front and then in the background. The second part moves the sandbox's
 * clock and the page's by the same steps, so twenty minutes pass in a few seconds.
 */
import { setTimeout as pause } from 'node:timers/promises';
import { accountOf } from '../../sandbox/backend';
import { dateScheduleText } from '../../src/social/dates/dateTimes';
import type { Bench, Figure, Measure } from './kit/bench';
import { medianTime } from './kit/inNode';

const LOCATION = '/api/v1/social/me/location';
const HOUR = 3_600_000;
/** Long enough for a pass with a fix to end before the next minute begins. */
const PASS_MS = 500;

function wordDates(): void {
  for (let index = 0; index < 2000; index += 1) {
    // Hourly starts from 1 January to 25 March 2026. Some dates cross midnight in Vientiane: index
    // 15 runs from 22:00 to 00:30.
    const startAt = Date.UTC(2026, 0, 1) + index * HOUR;
    const date = { startAt, endAt: startAt + 2.5 * HOUR, timeZone: 'Asia/Vientiane' };
    dateScheduleText(date, index % 2 === 0);
  }
}

async function idleLocation({ sandbox, start }: Bench): Promise<Figure[]> {
  const { locations } = sandbox.world.social;
  const { id } = accountOf(sandbox, 'manivanh');
  // Consent has to stand before the page opens, as the loop below waits for a first position.
  locations.consent(id, true, 0);
  const page = await start({ clock: true, trial: { location: 'granted' } });
  for (let waits = 0; !locations.positionOf(id); waits += 1) {
    // Gives up after 60 pauses of 500 ms, half a minute of real time.
    if (waits === 60) throw new Error('No position was uploaded.');
    await pause(PASS_MS);
  }

  async function tenMinutes() {
    // Requests still under way from before end here and are then forgotten.
    await pause(PASS_MS);
    sandbox.switches.reset();
    for (let minute = 0; minute < 10; minute += 1) {
      sandbox.clock.advance(60_000);
      await page.context().clock.fastForward(60_000);
      await pause(PASS_MS);
    }
    return sandbox.switches.callsOf(LOCATION);
  }

  const inFront = await tenMinutes();
  await page.evaluate(() => {
    // The property on the document itself hides the browser's own value. Defining it tells nobody,
    // hence the event after it.
    Object.defineProperty(document, 'visibilityState', { value: 'hidden' });
    document.dispatchEvent(new Event('visibilitychange'));
  });
  const behind = await tenMinutes();
  const uploads = inFront.filter(({ method }) => method === 'POST');
  const figure = (name: string, calls: unknown[], goal: number): Figure => ({
    name: `shared location, ${name}`,
    value: calls.length,
    unit: 'requests',
    goal,
  });
  return [
    figure('ten idle minutes', inFront, 16),
    figure('uploads among them', uploads, 3),
    figure('ten minutes in the background', behind, 1),
  ];
}

export const measure: Measure = async (bench) => [
  { name: 'wording the times of 2,000 dates', value: await medianTime(7, wordDates), unit: 'ms' },
  ...(await idleLocation(bench)),
];
