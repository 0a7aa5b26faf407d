import type { Page } from '@playwright/test';
import { pictureOf } from '../../sandbox/pictures/library';

export const TRUST = '/api/v1/trust';

export const scene = (name: string) => Buffer.from(pictureOf(`scene-${name}.avatar`) ?? []);

/** A PNG, or the path of one. */
export async function addImage(page: Page, png: Buffer | string): Promise<void> {
  const chooser = page.waitForEvent('filechooser');
  await page.getByTestId('appeal-add-image').click();
  const file =
    typeof png === 'string' ? png : { name: 'photo.png', mimeType: 'image/png', buffer: png };
  await (await chooser).setFiles(file);
}
