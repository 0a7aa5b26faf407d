/*
 * Fills an account up to 200 followers, loads the whole list page by page, then scrolls it with
 * the wheel to find the longest block. A second pass through the list counts the most rows drawn
 * at once.
 */
import { button } from '../../e2e/kit/locators';
import { listOf } from '../../e2e/relationships/kit';
import { accountOf } from '../../sandbox/backend';
import type { Measure } from './kit/bench';
import { longestBlock, scrollThrough } from './kit/inPage';

const FOLLOWERS = 200;
const PAGE = 20;

export const measure: Measure = async (bench) => {
  const { accounts, social } = bench.sandbox.world;
  const { id: own } = accountOf(bench.sandbox, 'manivanh');
  const models = social.profiles.all.filter(({ status }) => status === 'active');
  // Starts from the followers already there: with 5 of them, 195 are added.
  for (let n = social.relationships.list(own, 'followers').length; n < FOLLOWERS; n += 1) {
    const { id } = accounts.create({ learns: 'lo' });
    // The remainder goes round the active profiles, so new accounts borrow their fields and photos
    // in turn.
    const { fields, photos } = models[n % models.length] ?? {};
    Object.assign(social.profiles.create(id, {}), { status: 'active', fields, photos });
    social.relationships.plantFollow(id, own, social.clock.now() - n);
  }

  const page = await bench.start({ path: '/social/relationships?kind=followers' });
  const list = listOf(page);
  const tab = page.getByTestId('relationship-tab-followers');
  // From 20 to 180, nine presses. Waiting for the count, such as `40+`, keeps a press from coming
  // before the previous page has arrived.
  for (let loaded = PAGE; loaded < FOLLOWERS; loaded += PAGE) {
    await tab.getByText(`${loaded}+`).waitFor();
    await button(list, '加载更多').dispatchEvent('click');
  }
  // Without `exact`, `200+` would match too.
  await tab.getByText(String(FOLLOWERS), { exact: true }).waitFor();

  await list.hover();
  // 50 turns of 300 pixels with 80 ms between them: 15,000 pixels in at least 4 seconds.
  const block = await longestBlock(page, async () => {
    for (let step = 0; step < 50; step += 1) {
      await page.mouse.wheel(0, 300);
      await page.waitForTimeout(80);
    }
  });
  const rows = list.getByTestId(/^relationship-row-/);
  const { mostRows } = await scrollThrough(list, rows, { steps: 20, stride: -300 });
  return [
    { name: '200 followers, longest block while scrolling', value: block, unit: 'ms', goal: 50 },
    { name: '200 followers, most rows drawn at once', value: mostRows, unit: 'rows', goal: 90 },
  ];
};
