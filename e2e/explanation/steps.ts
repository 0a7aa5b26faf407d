import type { Page } from '@playwright/test';
import { samplePhoto } from '../../sandbox/world/explanation/samplePhotos';

export { LEARNING } from '../translation/steps';

export async function pickPhoto(page: Page, bytes: Uint8Array = samplePhoto('menu').png()) {
  const chooser = page.waitForEvent('filechooser');
  await page.getByTestId('image-translation-library').click();
  await (await chooser).setFiles({
    name: 'photo.png',
    mimeType: 'image/png',
    buffer: Buffer.from(bytes),
  });
}
