/*
 * Collects screenshots as inline images and lays them out on grid pages, which are themselves
 * photographed into PNG files. Nothing is written before `save`, and without pictures it writes no
 * file.
 */
import { resolve } from 'node:path';
import type { Browser, Page } from '@playwright/test';
import { PHONE } from '../kit/phone';

const FOLDER = resolve(__dirname, '../output/tour');
const COLUMNS = 5;
const PER_SHEET = 2 * COLUMNS;
const GAP = 8;
const { width } = PHONE.viewport;

const STYLE = `
  body { margin: 0; padding: ${GAP}px; background: #444; color: #fff; font: 14px sans-serif;
    display: grid; grid-template-columns: repeat(${COLUMNS}, ${width}px); gap: ${GAP}px }
  figure { margin: 0 }
  img { display: block; width: 100% }`;

/** Pictures of screens side by side, in as many sheets as it takes. */
export class ContactSheets {
  private readonly figures: string[] = [];

  constructor(private readonly name: string) {}

  async add(page: Page, caption: string): Promise<void> {
    const jpeg = await page.screenshot({ type: 'jpeg', quality: 95 });
    const image = `<img src="data:image/jpeg;base64,${jpeg.toString('base64')}">`;
    this.figures.push(`<figure><figcaption>${caption}</figcaption>${image}</figure>`);
  }

  async save(browser: Browser): Promise<void> {
    // Five columns have four gaps between them and a padding on either side, so six times 8 pixels
    // are added. The low height does not matter, as the full page is taken.
    const viewport = { width: COLUMNS * (width + GAP) + GAP, height: 100 };
    const page = await browser.newPage({ viewport, isMobile: false });
    for (let first = 0; first < this.figures.length; first += PER_SHEET) {
      const figures = this.figures.slice(first, first + PER_SHEET).join('');
      await page.setContent(`<style>${STYLE}</style>${figures}`);
      // Twelve pictures make two sheets: `first` is 0 and then 10, which gives the numbers 1 and
      // 2.
      const path = resolve(FOLDER, `${this.name}-${first / PER_SHEET + 1}.png`);
      await page.screenshot({ path, fullPage: true });
    }
    await page.close();
  }
}
