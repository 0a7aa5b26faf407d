import { openRoute } from '../../e2e/kit/openRoute';
import type { Measure } from './kit/bench';
import { redrawn } from './kit/inPage';

const NOTICE = '[data-testid="dates-confirmation-notice"]';

export const measure: Measure = async (bench) => {
  const { act, otherPeople } = bench.sandbox.world.dates;
  otherPeople.active = false;
  const { dateId } = act.plant('manivanh', { role: 'host', stage: 'accepted' });
  const page = await bench.start();
  await openRoute(page, 'DatesFlow', { page: 'detail', listingId: dateId });
  const countdown = page.locator(NOTICE);
  await countdown.waitFor();
  await page.waitForTimeout(2000);

  const aTick = async () => {
    const before = (await countdown.textContent()) ?? '';
    await countdown.filter({ hasNotText: before }).waitFor();
  };
  const around = page.getByTestId('dates-core-detail').locator(`*:not(${NOTICE}, ${NOTICE} *)`);
  if ((await redrawn(page.locator(`${NOTICE} *`), aTick)) === 0) {
    throw new Error('A tick was not seen to redraw the notice.');
  }
  return [
    {
      name: 'meet-up, elements outside the notice redrawn by a countdown tick',
      value: await redrawn(around, aTick),
      unit: 'renders',
      goal: 1,
    },
  ];
};
