import type Svg from 'react-native-svg';
import type { PaintedPhoto } from './paintedPhotoTypes';

/** A multiple of four digits. */
const SLICE = 65_536;

async function decode(base64: string): Promise<Uint8Array> {
  const bytes = new Uint8Array(Math.ceil((base64.length * 3) / 4));
  let length = 0;
  for (let at = 0; at < base64.length; at += SLICE) {
    const piece = atob(base64.slice(at, at + SLICE));
    for (let index = 0; index < piece.length; index++) bytes[length++] = piece.charCodeAt(index);
    if (at % (4 * SLICE) === 0) await new Promise((resolve) => setTimeout(resolve, 0));
  }
  return bytes.slice(0, length);
}

/** The PNG of a painted photo at its full size. The phone draws `surface`, which shows it, anew. */
export async function paintedPhotoPng(
  surface: Svg,
  { width, height }: PaintedPhoto,
): Promise<Uint8Array> {
  return decode(await new Promise((resolve) => surface.toDataURL(resolve, { width, height })));
}
