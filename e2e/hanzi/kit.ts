import type { Page } from '@playwright/test';
import { samplePhoto } from '../../sandbox/world/hanzi/samplePhotos';

export const DICTIONARY = '/learning/hanzi';
export const API = '/api/v1/content/chinese-dictionary';
export const HISTORY = '/api/v1/learning/dictionary/history';

export const detailOf = (character: string) =>
  `${DICTIONARY}/character/${encodeURIComponent(character)}`;

export const press = (page: Page, name: string) => page.getByTestId(`hanzi-${name}`).click();

export async function search(page: Page, text: string): Promise<void> {
  await page.getByTestId('hanzi-text').fill(text);
  await press(page, 'text-lookup');
}

/** Answers the picker that the presses open: with a sample photo, any other text, or nothing. */
export async function pickPhoto(page: Page, presses: string[], name: string | null) {
  const opened = page.waitForEvent('filechooser');
  for (const one of presses) await press(page, one);
  const chooser = await opened;
  if (name === null) return chooser.element().dispatchEvent('cancel');
  const buffer = Buffer.from(samplePhoto(name) ?? name);
  return chooser.setFiles({ name: 'photo.png', mimeType: 'image/png', buffer });
}
