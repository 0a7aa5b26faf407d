/*
 * Lists the stops of the DatesFlow route: the params a page opens with and, where opening is not
 * enough, the presses that lead on to it. The early stops read the sandbox's own samples; the last
 * ones plant a date at a given stage first, so the order of the list matters.
 */
import type { Sandbox } from '../../sandbox/createSandbox';
import { sampleDateId } from '../../sandbox/world/dates/samples';
import type { TextPair } from '../../src/core/i18n/useText';
import { createCopy } from '../../src/dates/create/createCopy';
import { detailCopy } from '../../src/dates/detail/detailCopy';
import { frameCopy } from '../../src/dates/renderer/frameCopy';
import { button } from '../kit/locators';
import type { Stops, Visit } from './stop';

/**
 * Derived from the sandbox's own method, so the stages named below are checked against what it
 * accepts.
 */
type Plot = Parameters<Sandbox['world']['dates']['act']['plant']>[1];

const detailOf = (name: string) => ({ page: 'detail', listingId: sampleDateId(name) }) as const;

/** Takes the place of the samples of the account, so these stops come last. */
const planted = (stage: Plot['stage']) => (sandbox: Sandbox) => {
  const { dateId } = sandbox.world.dates.act.plant('manivanh', { role: 'applicant', stage });
  return { page: 'detail', listingId: dateId } as const;
};

const pressing =
  (...names: TextPair[]) =>
  async ({ page, text }: Visit) => {
    // One after the other, since a press may be what brings up the next button, as with an options
    // menu.
    for (const name of names) await button(page, text(...name)).click();
  };

async function completeDate(visit: Visit): Promise<void> {
  const { page, sandbox, text } = visit;
  const { act } = sandbox.world.dates;
  // Planted when My Dates is already open, which is why the list is refreshed before the new item
  // is looked for.
  const { dateId } = act.plant('manivanh', { role: 'applicant', stage: 'bothArrived' });
  // The other person's half is done directly in the sandbox; this account's half goes through the
  // screen, with the code that the other one would show.
  act.verify('yuhang', dateId);
  await pressing(frameCopy.myDatesOptions, frameCopy.refreshDates)(visit);
  await page.getByTestId(`dates-my-item-${dateId}`).click();
  await pressing(detailCopy.checkIn, ['输入对方动态码', 'ໃສ່ລະຫັດຂອງອີກຝ່າຍ'])(visit);
  await page.getByRole('textbox').fill(act.code('yuhang', dateId)?.otp ?? '');
  await button(page, text('验证对方动态码', 'ຢືນຢັນລະຫັດຂອງອີກຝ່າຍ')).click();
  await page.getByTestId('dates-completion-result').waitFor();
}

const MY_DATES = { page: 'myDates' } as const;

export const DATES_FLOW: Stops['DatesFlow'] = [
  { page: 'create', params: { page: 'create' } },
  { page: 'place', params: { page: 'create' }, steps: pressing(createCopy.choosePoint) },
  { page: 'detail', params: detailOf('coffee') },
  { page: 'double', params: { page: 'doubleDetail', listingId: sampleDateId('double') } },
  { page: 'cancelled', params: detailOf('cancelled') },
  {
    page: 'history',
    params: MY_DATES,
    // Found by position, so a tab added behind it would change what this stop shows.
    steps: ({ page }) => page.getByRole('tab').last().click(),
  },
  {
    page: 'notifications',
    params: MY_DATES,
    steps: pressing(frameCopy.myDatesOptions, frameCopy.openNotifications),
  },
  { page: 'mine', as: 'xiaoyu', params: MY_DATES },
  {
    page: 'applications',
    as: 'xiaoyu',
    params: { page: 'applications', listingId: sampleDateId('xiaoyu') },
  },
  {
    page: 'cases',
    as: 'xiaoyu',
    params: MY_DATES,
    steps: pressing(frameCopy.myDatesOptions, frameCopy.openCases),
  },
  {
    page: 'final confirmation',
    // Planting happens before the screen opens, so no refresh is needed. The detail params it
    // returns are dropped, as this stop starts from the list.
    params(sandbox) {
      planted('accepted')(sandbox);
      return MY_DATES;
    },
    async steps({ page }) {
      // The click fails if several items match, so it counts on the planted date being the only
      // one listed.
      await page.getByTestId(/^dates-my-item-/).click();
      await page.getByTestId('dates-confirm-hero').waitFor();
    },
  },
  { page: 'postponement', params: planted('postponeAsked'), steps: pressing(detailCopy.lifecycle) },
  { page: 'check-in', params: planted('arrived'), steps: pressing(detailCopy.checkIn) },
  { page: 'completed', params: MY_DATES, steps: completeDate },
];
