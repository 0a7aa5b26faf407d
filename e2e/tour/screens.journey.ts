// Every screen in Chinese and in Lao, at text size 1 and 2.
// `TOUR_SHEETS=1 npm test -- tour/screens` also saves them as contact sheets in e2e/output/tour.
import { accountOf } from '../../sandbox/backend';
import { textsFor } from '../../src/core/i18n/useText';
import { standAt } from '../dates/steps';
import { either, expect, test } from '../harness';
import { shown } from '../kit/locators';
import { setTextSize } from '../laoMarks';
import { ContactSheets } from './ContactSheets';
import { expectRoute, faultsOf, open, rest, scroll, startTour } from './guide';
import { type AnyStop, paramsOf, VISITORS, type Visit, type Visitor, visitorOf } from './stop';
import { ALL_STOPS } from './stops';

const WITH_SHEETS = Boolean(process.env.TOUR_SHEETS);
/**
 * Keeps a single test from growing too long, as each leg becomes a test of its own.
 */
const MOST_STOPS_PER_LEG = 24;
const NOT_OPEN = either('可以先在课程中听取正式音频并练习。', 'ທ່ານສາມາດຟັງສຽງຈາກບົດຮຽນໃນຫຼັກສູດໄດ້');
/**
 * Routes that are expected to show the placeholder text above instead of content.
 */
const NOT_OFFERED = ['Shadow', 'RolePlay'];
const VIENTIANE = { latitude: 17.9748, longitude: 102.6322 };

function legsOf(visitor: Visitor) {
  const stops = ALL_STOPS.filter((stop) => visitorOf(stop) === visitor);
  const legs = Math.ceil(stops.length / MOST_STOPS_PER_LEG);
  // Spreads the stops evenly: 50 stops need 3 legs and get 17, 17 and 16, rather than 24, 24 and
  // 2. A visitor without stops has no legs, and so no test.
  const each = Math.ceil(stops.length / legs);
  return Array.from({ length: legs }, (_, index) => ({
    visitor,
    name: `${visitor ?? 'guest'}-${index + 1}`,
    stops: stops.slice(index * each, (index + 1) * each),
  }));
}

async function goTo(stop: AnyStop, visit: Visit): Promise<void> {
  const { page, sandbox } = visit;
  const { route, over, byStepsOnly, steps } = stop;
  // The screen beneath has to be at rest before anything is opened over it or the steps begin.
  if (over) {
    await open(page, over);
    await rest(page);
  }
  // With a screen beneath, the route goes on top of it; otherwise it replaces all but the first
  // screen.
  if (!byStepsOnly)
    await open(page, { name: route, params: paramsOf(stop, sandbox) }, Boolean(over));
  if (steps) {
    await rest(page);
    await steps(visit);
    // The last click leaves the pointer on a control, which could show its hover look in the
    // pictures.
    await page.mouse.move(0, 0);
  }
  await expectRoute(page, stop.shows ?? route, 'the screen that shows');
}

for (const { visitor, name, stops } of VISITORS.flatMap(legsOf)) {
  for (const language of ['zh', 'lo'] as const) {
    test(`every screen reads right: ${name} (${language})`, async ({ start, sandbox, browser }) => {
      test.slow();
      const { dates, social, chat } = sandbox.world;
      // Turned off before the app starts, as others acting on their own could change a screen
      // while it is being read.
      dates.otherPeople.active = false;
      chat.otherPeople.active = false;
      if (visitor) social.locations.consent(accountOf(sandbox, visitor).id, true, 0);
      const page = await startTour(start, { as: visitor, language });
      await standAt(page, VIENTIANE);
      const visit = { page, sandbox, text: textsFor(language).text };

      const faults: string[] = [];
      // The handlers below read this when an event fires, so a late error is put down to the stop
      // being toured at that moment.
      let place = '';
      page.on('pageerror', ({ message }) => faults.push(`${place}: ${message}`));
      // A screen whose sample is refused shows its error state, which is not what is toured.
      page.on('response', (answer) => {
        if (answer.status() >= 400) faults.push(`${place}: ${answer.status()} ${answer.url()}`);
      });
      const forms = [1, 2].map((size) => ({
        size,
        sheets: WITH_SHEETS ? new ContactSheets(`${language}-size${size}-${name}`) : null,
      }));

      for (const stop of stops) {
        place = [stop.route, stop.page].filter(Boolean).join(' ');
        await test.step(place, () => goTo(stop, visit));
        const isPlaceholder = (await shown(page, NOT_OPEN).count()) > 0;
        // Wrong both ways: a placeholder on a screen that should have content, and content where
        // the placeholder is expected.
        if (isPlaceholder !== NOT_OFFERED.includes(stop.route)) {
          faults.push(`${place}: the placeholder ${isPlaceholder ? 'shows' : 'is missing'}`);
        }
        for (const [turn, { size, sheets }] of forms.entries()) {
          // The first form needs no change, as the page already has its size.
          if (turn > 0) await setTextSize(page, size * 100);
          for (const fault of await faultsOf(page)) faults.push(`${place}, size ${size}: ${fault}`);
          if (!sheets) continue;
          await sheets.add(page, place);
          // Large Lao is what overflows first.
          if (language === 'lo' && size === 2 && (await scroll(page, 0.9))) {
            await rest(page);
            await sheets.add(page, `${place}, further down`);
            // Goes back up by the same share, so that the next look does not begin further down.
            await scroll(page, -0.9);
          }
        }
        // The next screen opens at the size that this one ends with.
        forms.reverse();
      }
      // Saved before the check, so that the pictures are there even when faults make the test
      // fail.
      for (const { sheets } of forms) await sheets?.save(browser);
      // Faults are gathered over the whole leg, so one run tells of all its screens and not just
      // the first bad one.
      expect(faults).toEqual([]);
    });
  }
}
