// Playwright presses what has stood still for two frames. On a busy machine a sliding sheet does
// that on its way, and is elsewhere when the finger lifts. So a sheet is out of reach until it has
// arrived, and the press waits for it.
import type { BrowserContext } from '@playwright/test';

const SLIDING = `[data-testid="sheet-motion-backdrop"] ~ [style*="translate"]:not(
  [style*="translateY(0px)"], [style*="translateX(0px)"])`;

const RULE = `${SLIDING}, ${SLIDING} * { pointer-events: none !important }`;

export async function pressOnlyArrivedSheets(context: BrowserContext): Promise<void> {
  await context.addInitScript((rule) => {
    const sheet = new CSSStyleSheet();
    sheet.replaceSync(rule);
    document.adoptedStyleSheets.push(sheet);
  }, RULE);
}
