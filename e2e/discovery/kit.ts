import { expect, type Page } from '@playwright/test';
import { accountOf, type Who } from '../../sandbox/backend';
import type { Sandbox } from '../../sandbox/createSandbox';
import type { StartOptions } from '../kit/startApp';

type Start = (options?: StartOptions) => Promise<Page>;

export const SOCIAL = '/api/v1/social';

/** Starts at the deck, or at another `path` behind the location gate, and allows the location. */
export async function openDeck(start: Start, options: StartOptions = {}): Promise<Page> {
  const trial = { location: 'granted', ...options.trial } as const;
  const page = await start({ path: '/social/discover', ...options, trial });
  await page.getByTestId('partner-location-enable').click();
  await page.getByTestId('partner-location-gate').waitFor({ state: 'detached' });
  return page;
}

/** The people of somebody's deck, in its order. */
export function deckOf(sandbox: Sandbox, who: Who = 'manivanh') {
  return sandbox.world.discovery
    .deckOf(accountOf(sandbox, who).id)
    .map(({ id, accountId, fields }) => ({ id, accountId, name: fields.display_name }));
}

export const frontCard = (page: Page) => page.getByTestId('discovery-front-card');

export const action = (page: Page, kind: 'skip' | 'greeting' | 'follow') =>
  page.getByTestId('discovery-person-card').getByTestId(`discovery-action-${kind}`);

/** Drags the card sideways with the mouse; to the left for a negative way. */
export async function swipe(page: Page, way: number, steps = 8): Promise<void> {
  const position = { x: 164 - way / 2, y: 200 };
  // Waits until the card is at rest and nothing lies over it.
  await frontCard(page).getByRole('button', { disabled: false }).hover({ position });
  const box = await frontCard(page).boundingBox();
  if (!box) throw new Error('There is no card.');
  await page.mouse.down();
  await page.mouse.move(box.x + position.x + way, box.y + position.y + 4, { steps });
  await page.mouse.up();
}

type Person = ReturnType<typeof deckOf>[number];

export const expectCard = (page: Page, person: Person | undefined) =>
  expect(frontCard(page)).toContainText(person?.name ?? 'nobody');

/** Passes the people from one place of the deck to another, by the button. */
export async function pass(page: Page, people: Person[], from: number, to: number): Promise<void> {
  for (const person of people.slice(from, to)) {
    await expectCard(page, person);
    await action(page, 'skip').click();
  }
  if (to < people.length) await expectCard(page, people[to]);
}
