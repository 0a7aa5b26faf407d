import type { Page } from '@playwright/test';

/** The characters on the page that are drawn as an empty box or not at all, each with its font. */
export function missingGlyphs(page: Page): Promise<string[]> {
  return page.evaluate(async () => {
    const lettersByFont = new Map<string, Set<string>>();
    const note = (element: Element, text: string) => {
      if (!element.checkVisibility()) return;
      const { fontWeight, fontFamily } = getComputedStyle(element);
      const font = `${fontWeight} 24px ${fontFamily}`;
      const letters = text.match(/[^\s\p{C}\p{Default_Ignorable_Code_Point}]/gu) ?? [];
      lettersByFont.set(font, new Set([...(lettersByFont.get(font) ?? []), ...letters]));
    };
    const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
    for (let text = texts.nextNode(); text; text = texts.nextNode()) {
      if (text.parentElement) note(text.parentElement, text.textContent ?? '');
    }
    for (const field of document.querySelectorAll<HTMLInputElement>('input,textarea')) {
      note(field, field.value + field.placeholder);
    }

    // A font that lacks a letter makes the browser fetch the next one.
    do {
      await document.fonts.ready;
      await new Promise((drawn) => requestAnimationFrame(() => requestAnimationFrame(drawn)));
    } while (document.fonts.status === 'loading');

    const context = new OffscreenCanvas(48, 48).getContext('2d', { willReadFrequently: true });
    if (!context) throw new Error('This browser cannot draw.');
    const ink = (letter: string) => {
      context.clearRect(0, 0, 48, 48);
      context.fillText(letter, 12, 32);
      return context.getImageData(0, 0, 48, 48).data.join();
    };
    return [...lettersByFont].flatMap(([font, letters]) => {
      context.font = font;
      // Which font lends its box depends on where the missing letter lies.
      const failures = ['\u{10FFFD}', '\u0378', ' '].map(ink);
      return [...letters]
        .filter((each) => failures.includes(ink(each)))
        .map((each) => `${each} in ${font}`);
    });
  });
}
