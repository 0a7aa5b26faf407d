import type { Page } from '@playwright/test';

/** In percent; the last is the largest that the app is made for. */
export const TEXT_SIZES = [100, 130, 200];

/** What a larger text size in the browser's settings does to a page that is open. */
export async function setTextSize(page: Page, percent: number): Promise<void> {
  await page.evaluate(async (size) => {
    document.documentElement.style.fontSize = `${size}%`;
    window.dispatchEvent(new Event('resize'));
    // What is measured and drawn again takes a frame or two.
    for (let frame = 0; frame < 3; frame++) await new Promise(requestAnimationFrame);
  }, percent);
}

/**
 * The Lao syllables on the page that lose a mark to an edge, with the pixels that are missing.
 * As on the phone, the box of a text is such an edge, though a browser would paint beyond it.
 */
export function cutLaoMarks(page: Page): Promise<string[]> {
  return page.evaluate(async () => {
    const TOLERANCE = 0.5;
    type Edge = { top: number; bottom: number };

    await document.fonts.ready;
    const pen = document.createElement('canvas').getContext('2d');
    if (!pen) throw new Error('Nothing to measure letters with.');
    const syllables = new Intl.Segmenter('lo', { granularity: 'grapheme' });
    const place = document.createRange();

    function edgesAround(text: Element): Edge[] {
      const edges: Edge[] = [];
      let inText = true;
      for (let box: Element | null = text; box; box = box.parentElement) {
        const { display, overflowY } = getComputedStyle(box);
        if (inText && display === 'inline') continue;
        const { top, bottom } = box.getBoundingClientRect();
        if (overflowY === 'auto' || overflowY === 'scroll') {
          // What can be scrolled into view is not cut off, here or by anything further out.
          edges.push({ top: top - box.scrollTop, bottom: top - box.scrollTop + box.scrollHeight });
          break;
        }
        if (inText || overflowY !== 'visible') edges.push({ top, bottom });
        inText = false;
      }
      return edges;
    }

    const cut = new Set<string>();
    const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
    while (texts.nextNode()) {
      const text = texts.currentNode as Text;
      const parent = text.parentElement;
      if (!parent?.checkVisibility() || !/[\u0e80-\u0eff]/.test(text.data)) continue;
      const { fontStyle, fontWeight, fontSize, fontFamily } = getComputedStyle(parent);
      const font = (scale: number) =>
        `${fontStyle} ${fontWeight} ${scale * Number.parseFloat(fontSize)}px ${fontFamily}`;
      pen.font = font(1);
      const ascent = pen.measureText('').fontBoundingBoxAscent;
      // Letters are measured in whole pixels, so large ones are measured better.
      pen.font = font(10);
      const edges = edgesAround(parent);
      for (const { segment, index } of syllables.segment(text.data)) {
        if (!/[\u0e80-\u0eff]/.test(segment)) continue;
        place.setStart(text, index);
        place.setEnd(text, index + segment.length);
        const line = place.getBoundingClientRect();
        const ink = pen.measureText(segment);
        const baseline = line.top + ascent;
        for (const { top, bottom } of edges) {
          // A line that lies wholly outside is left out on purpose.
          if (line.bottom <= top || line.top >= bottom) break;
          const above = top - (baseline - ink.actualBoundingBoxAscent / 10);
          const below = baseline + ink.actualBoundingBoxDescent / 10 - bottom;
          const missing = Math.max(above, below);
          if (missing <= TOLERANCE) continue;
          const name = parent.closest('[data-testid]')?.getAttribute('data-testid');
          cut.add(`${segment} (${fontSize}, ${name}): ${missing.toFixed(1)}`);
          break;
        }
      }
    }
    return [...cut];
  });
}
