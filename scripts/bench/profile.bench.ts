/*
 * Measures the profile tab of an account with 100 posts: how soon the account menu moves after a
 * press, and the longest block while the full list scrolls. The posts are planted before the page
 * opens, and the menu is timed before the further pages of posts are loaded.
 */
import { accountOf } from '../../sandbox/backend';
import type { Measure } from './kit/bench';
import { medianOf } from './kit/inNode';
import { longestBlock } from './kit/inPage';

const POSTS = 100;

/** Runs in the page: from the next press to the first frame in which the page has moved. */
function firstMove(): Promise<number> {
  // Looked up once, so the layer must be in the page before this runs.
  const layer = document.querySelector('[data-testid="menu-drawer-page"]');
  return new Promise((resolve) => {
    function watch({ timeStamp }: Event): void {
      const look = () => {
        // A closed menu leaves the layer at 0, so the first other value means it has moved. Both
        // times count from the page's time origin and can be subtracted.
        if (layer?.getBoundingClientRect().left) resolve(performance.now() - timeStamp);
        else requestAnimationFrame(look);
      };
      requestAnimationFrame(look);
    }
    // Capturing on the document sees the press before handlers further in could stop it; `once`
    // leaves no listener for the next round.
    document.addEventListener('pointerup', watch, { once: true, capture: true });
  });
}

export const measure: Measure = async (bench) => {
  bench.sandbox.world.community.fill(POSTS, accountOf(bench.sandbox, 'xiaoyu').id);
  const page = await bench.start({ as: 'xiaoyu', path: '/profile' });
  const cards = page.getByTestId(/^social-post-card-/);
  await cards.first().waitFor();
  await page.getByTestId('profile-row-settings').waitFor({ state: 'attached' });

  const opening = await medianOf(5, async () => {
    // Not awaited here, since the promise resolves only after the click that follows.
    const moved = page.evaluate(firstMove);
    await page.getByTestId('profile-toolbar').getByTestId('tab-menu-button').click();
    const ms = await moved;
    await page.keyboard.press('Escape');
    // The next round has to start from a closed menu, or its first frame would already count as
    // moved.
    await page.getByTestId('profile-row-settings').waitFor({ state: 'hidden' });
    return ms;
  });

  // Runs for 20, 40, 60 and 80. `nth` counts from 0, so `nth(20)` is the 21st card, which exists
  // only once the second page has come.
  for (let read = 20; read < POSTS; read += 20) {
    await page.getByTestId('profile-activity').getByText('加载更多').click();
    await cards.nth(read).waitFor();
  }
  // What the last page sets off, its pictures and the stored snapshot, is not the scrolling's.
  await page.waitForTimeout(3000);
  const scrolling = await longestBlock(page, () =>
    page.getByTestId('profile-scroll').evaluate(async (list) => {
      for (let y = 0; y < list.scrollHeight; y += 240) {
        list.scrollTop = y;
        await new Promise(requestAnimationFrame);
      }
    }),
  );
  return [
    { name: 'account menu: press to first moved frame', value: opening, unit: 'ms', goal: 100 },
    {
      name: 'profile tab, 100 posts: longest block while scrolling',
      value: scrolling,
      unit: 'ms',
      goal: 50,
    },
  ];
};
