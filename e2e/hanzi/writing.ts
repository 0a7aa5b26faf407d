import type { Page } from '@playwright/test';
import { linesOf } from '../../scripts/symbols/characterData';

/** Writes a character on the ink pad with the pointer, along its centre lines. */
export async function writeCharacter(page: Page, character: string): Promise<void> {
  const pad = page.getByTestId('hanzi-handwriting-canvas');
  // Waits until the pad rests and takes touches.
  await pad.hover();
  for (const line of linesOf(character)) {
    const box = (await pad.boundingBox())!;
    const onPad = (value: number) => box.width * (0.1 + (0.8 * value) / 1024);
    const [first, ...rest] = line.map(([x, y]) => ({ x: onPad(x), y: onPad(y) }));
    await pad.hover({ position: first! });
    await page.mouse.down();
    for (const { x, y } of rest) await page.mouse.move(box.x + x, box.y + y);
    await page.mouse.up();
  }
}
