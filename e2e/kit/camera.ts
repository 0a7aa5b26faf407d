import type { Locator, Page } from '@playwright/test';
import { encodeQR } from 'qr';

/**
 * Holds something before the page's camera: a part of any page as it is drawn there, or the QR code
 * of a text. Call it before the camera starts, which else sees a test pattern; it sees later
 * calls while it runs.
 */
export async function showCamera(page: Page, sight: Locator | { qr: string }): Promise<void> {
  const picture =
    'qr' in sight ? encodeQR(sight.qr, 'gif', { scale: 6 }) : await sight.screenshot();
  await page.evaluate(async (bytes) => {
    const SIDE = 480;
    const holder = window as { cameraSight?: HTMLCanvasElement };
    holder.cameraSight ??= Object.assign(document.createElement('canvas'), {
      width: SIDE,
      height: SIDE,
    });
    const canvas = holder.cameraSight;
    const context = canvas.getContext('2d');
    if (!context) throw new Error('The page cannot draw.');
    const bitmap = await createImageBitmap(new Blob([new Uint8Array(bytes)]));
    const scale = SIDE / Math.max(bitmap.width, bitmap.height);
    const draw = () => {
      context.fillStyle = 'white';
      context.fillRect(0, 0, SIDE, SIDE);
      context.drawImage(bitmap, 0, 0, bitmap.width * scale, bitmap.height * scale);
    };
    draw();
    navigator.mediaDevices.getUserMedia = async () => {
      const stream = canvas.captureStream();
      // A stream gets a frame only when its canvas is drawn on.
      draw();
      return stream;
    };
  }, Array.from(picture));
}
