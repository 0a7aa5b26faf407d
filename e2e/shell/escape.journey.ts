import { expect, test } from '../harness';

test('Escape closes a window that is still fading in, and not its screen', async ({ start }) => {
  const page = await start({ path: '/messages-entry' });
  await page.addStyleTag({ content: '* { animation-play-state: paused !important }' });
  await page.getByTestId('chat-options-button').click();
  await page.getByTestId('chat-options-menu').waitFor({ state: 'attached' });
  await page.keyboard.press('Escape');
  await page.addStyleTag({ content: '* { animation-play-state: running !important }' });
  await expect(page.getByTestId('chat-options-menu')).toHaveCount(0);
  await expect(page).toHaveURL(/messages-entry/);
});
