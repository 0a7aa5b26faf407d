// Renders the pictures that the app and the launcher need from the drawings in assets/source.
import { readFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { chromium } from '@playwright/test';
import { chromiumPath } from './chromium';

const assets = resolve(__dirname, '../assets');
/**
 * Kept as text and written into each page, so the page has no file to load.
 */
const mark = readFileSync(resolve(assets, 'source/mark.svg'), 'utf8');

/**
 * Sizes are in pixels, and scale and corners are multiplied by size: startup-logo.png has corners
 * of 432 × 0.26, about 112 pixels. A scale above 1 makes the mark wider than the picture, which
 * cuts it off.
 */
interface Picture {
  file: string;
  size: number;
  /** Share of the picture's width that the mark takes. */
  scale: number;
  background?: string;
  /** Share of the width by which the corners are rounded. */
  corners?: number;
  style?: string;
}

const PAPER = 'linear-gradient(150deg,#fff 0%,#f3fbf8 55%,#dcf4ea 100%)';

/**
 * Contrast 0 turns every colour into the same grey and brightness 0 turns that into black, while
 * transparency stays as it was. With invert(1) after it the shape becomes white.
 */
const SILHOUETTE = 'grayscale(1) contrast(0) brightness(0)';

const pictures: Picture[] = [
  { file: 'icon.png', size: 1024, scale: 0.92, background: PAPER },
  { file: 'adaptive-foreground.png', size: 1024, scale: 0.62 },
  {
    file: 'adaptive-monochrome.png',
    size: 1024,
    scale: 0.62,
    style: `filter:${SILHOUETTE}`,
  },
  // The status bar gives it 24 points and no margin of its own to lose.
  { file: 'notification.png', size: 96, scale: 1.22, style: `filter:${SILHOUETTE} invert(1)` },
  { file: 'splash.png', size: 640, scale: 1 },
  { file: 'startup-logo.png', size: 432, scale: 0.94, background: PAPER, corners: 0.26 },
  { file: 'favicon.png', size: 64, scale: 1 },
];

async function main() {
  const browser = await chromium.launch({ executablePath: chromiumPath() });
  try {
    const page = await browser.newPage();
    for (const picture of pictures) {
      const { file, size, scale, background = 'transparent', corners = 0, style = '' } = picture;
      // A screenshot covers the viewport, so this sets the size of the file.
      await page.setViewportSize({ width: size, height: size });
      await page.setContent(
        `<style>*{margin:0}main{width:${size}px;height:${size}px;display:grid;place-items:center;background:${background};border-radius:${size * corners}px}svg{width:${size * scale}px;${style}}</style><main>${mark}</main>`,
      );
      // Without omitBackground the browser paints white behind the page, and the transparent
      // pictures and rounded corners would lose their transparency.
      await page.screenshot({ path: resolve(assets, file), omitBackground: true });
    }
    await page.setViewportSize({ width: 960, height: 480 });
    const stupa = readFileSync(resolve(assets, 'source/stupa.svg'), 'utf8');
    // As a block the drawing leaves no gap for a line of text beneath it. JPEG knows no
    // transparency, so omitBackground is absent here.
    await page.setContent(`<style>*{margin:0}svg{display:block}</style>${stupa}`);
    const promo = resolve(assets, 'translation/translation-hub-promo-reference.jpg');
    await page.screenshot({ path: promo, quality: 86 });
    await page.setViewportSize({ width: 1080, height: 540 });
    const landscape = readFileSync(resolve(assets, 'source/profile-cover.svg'), 'utf8');
    await page.setContent(`<style>*{margin:0}svg{display:block}</style>${landscape}`);
    await page.screenshot({ path: resolve(assets, 'main-tabs/profile-cover.jpg'), quality: 86 });
  } finally {
    // Runs after a failure too; otherwise the browser process would be left open.
    await browser.close();
  }
}

void main();
