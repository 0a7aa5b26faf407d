import type { PhotoRect, RecognizedSymbol } from './recogniserTypes';

/** A rectangle of a part that was cut out at `origin` and enlarged, within the whole image. */
export const placedIn = (
  { x, y, width, height }: PhotoRect,
  origin: { readonly x: number; readonly y: number },
  enlargement: number,
): PhotoRect => ({
  x: origin.x + x / enlargement,
  y: origin.y + y / enlargement,
  width: width / enlargement,
  height: height / enlargement,
});

/** A word's box is all that the phone tells: its letters share it evenly, across or downwards. */
export function symbolsOfWord(word: string, box: PhotoRect | null): RecognizedSymbol[] {
  const letters = [...word];
  if (!box) return letters.map((text) => ({ text, bounds: null }));
  const downwards = box.height > box.width;
  const width = downwards ? box.width : box.width / letters.length;
  const height = downwards ? box.height / letters.length : box.height;
  return letters.map((text, index) => ({
    text,
    bounds: {
      x: box.x + (downwards ? 0 : index * width),
      y: box.y + (downwards ? index * height : 0),
      width,
      height,
    },
  }));
}

/** Whether a point lies in the rectangle or on its edge. */
export const contains = (rect: PhotoRect, { x, y }: { x: number; y: number }): boolean =>
  x >= rect.x && x <= rect.x + rect.width && y >= rect.y && y <= rect.y + rect.height;
