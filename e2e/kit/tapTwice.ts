import type { Locator } from '@playwright/test';

/** What the first tap does: it brings a text onto the page, or takes something away. */
type Change = { readonly appears: string } | { readonly goes: Locator };

/**
 * Taps twice on one spot; the second tap goes to whatever lies there as soon as the first has made
 * its change. The page does the tapping itself, so that a busy machine puts no pause between the two.
 */
export async function tapTwice(target: Locator, change: Change): Promise<void> {
  await target.click({ trial: true });
  const text = 'appears' in change ? change.appears : null;
  const leaving = 'goes' in change ? await change.goes.elementHandle() : null;
  await target.evaluate(
    async (element, { text, leaving }) => {
      const { x, y, width, height } = element.getBoundingClientRect();
      const at = { clientX: x + width / 2, clientY: y + height / 2, bubbles: true };
      const tap = () => {
        const under = document.elementFromPoint(at.clientX, at.clientY);
        under?.dispatchEvent(new PointerEvent('pointerdown', at));
        under?.dispatchEvent(new PointerEvent('pointerup', at));
        under?.dispatchEvent(new MouseEvent('click', at));
      };
      const hasChanged = () =>
        // biome-ignore lint/performance/useDomNodeTextContent: covered screens must not count.
        text === null ? !leaving?.isConnected : document.body.innerText.includes(text);
      tap();
      do await new Promise(requestAnimationFrame);
      while (!hasChanged());
      tap();
    },
    { text, leaving },
  );
}
