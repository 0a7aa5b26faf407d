import { writeFile } from 'node:fs/promises';
import { type Page, test } from '@playwright/test';
import { samplePhoto } from '../../sandbox/world/explanation/samplePhotos';

export { LEARNING } from '../translation/steps';

export async function pickPhoto(page: Page, bytes: Uint8Array = samplePhoto('menu').png()) {
  const chooser = page.waitForEvent('filechooser');
  await page.getByTestId('image-translation-library').click();
  // The browser reads a file itself; bytes would be sent to it as text, which takes long.
  const file = test.info().outputPath('photo.png');
  await writeFile(file, bytes);
  await (await chooser).setFiles(file);
}
