import { openDeck, SOCIAL } from '../../e2e/discovery/kit';
import type { WireDate } from '../../src/social/dates/dateAnswers';
import type { Measure } from './kit/bench';
import { longestBlock, scrollThrough } from './kit/inPage';

const DATES = `${SOCIAL}/dates`;

export const measure: Measure = async (bench) => {
  const page = await openDeck((options) => bench.start(options));
  const list = page.getByTestId('discovery-meetings-list');
  const cards = list.getByTestId(/^meeting-card-/);
  const firstPage = page.waitForResponse((answer) => new URL(answer.url()).pathname === DATES);
  const openBlock = await longestBlock(page, async () => {
    await page.getByTestId('discovery-section-dates').click();
    await cards.first().waitFor();
  });

  const { data } = (await (await firstPage).json()) as { data: { items: WireDate[] } };
  const items = Array.from({ length: 2000 }, (_, n) => ({
    ...data.items[n % data.items.length],
    id: `00000000-0000-4000-8000-${String(n).padStart(12, '0')}`,
  }));
  const answer = { status: 200, code: 'OK', data: { ...data, items, next_cursor: null } };
  bench.sandbox.switches.add({ path: DATES, method: 'GET', answer });
  await page.getByTestId('meetings-sort-newest').click();
  await page.getByTestId(`meeting-card-${items[0]?.id}`).waitFor();
  const { mostRows, memoryGrowth } = await scrollThrough(list, cards, { steps: 80 });

  return [
    { name: 'meetings, longest block on opening', value: openBlock, unit: 'ms', goal: 50 },
    { name: '2,000 meeting cards, most drawn at once', value: mostRows, unit: 'rows', goal: 40 },
    {
      name: '2,000 meeting cards, memory added by scrolling on',
      value: memoryGrowth,
      unit: 'MB',
      goal: 2,
    },
  ];
};
