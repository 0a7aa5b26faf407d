import { resolve } from 'node:path';
import { serveComponent } from '../../scripts/componentPage';
import { expect, test } from '../harness';
import { cutLaoMarks, setTextSize, TEXT_SIZES } from '../laoMarks';

test.describe('the hardest Lao syllables', () => {
  test.use({ opened: false });

  test('keep their marks in every style at every text size', async ({ page }) => {
    const texts = await serveComponent(resolve(__dirname, 'LaoTexts.tsx'));
    try {
      await page.goto(texts.url);
      const body = page.getByTestId('bodyLarge').getByText('ຊື້').first();
      for (const size of TEXT_SIZES) {
        await setTextSize(page, size);
        await expect(body).toHaveCSS('font-size', `${(16 * size) / 100}px`);
        expect(await cutLaoMarks(page), `text at ${size}%`).toEqual([]);
      }
      // Large text leaves no room for an action beside its message.
      const message = await page.getByTestId('message').boundingBox();
      const action = await page.getByTestId('feedback-action').boundingBox();
      expect(action?.y).toBeGreaterThan((message?.y ?? 0) + (message?.height ?? 0) / 2);
    } finally {
      texts.close();
    }
  });
});
