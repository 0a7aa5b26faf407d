// The browser's photo library: numbered landscapes, each a small drawing that is its own thumbnail
// and that becomes a photo of full size when it is chosen.
import type { LibraryPhoto } from './photoLibraryTypes';

const COUNT = 130;
const HUGE_PHOTO = 125;
/** Has a thumbnail, and a file that is no picture. */
const UNREADABLE_PHOTO = 120;
const SIZES = [
  [1200, 900],
  [900, 1200],
  [1000, 1000],
  [1440, 810],
] as const;

/** Drawn with strokes, since a drawing in a picture view reaches none of the page's fonts. */
const DIGITS = [
  'M3 0Q0 0 0 5T3 10T6 5T3 0',
  'M1 2L4 0V10',
  'M0 2Q1 0 3 0Q8 1 4 6L0 10H6',
  'M0 0H6L3 4Q6 4 6 7T0 9',
  'M5 10V0L0 7H6',
  'M6 0H1L0 4Q6 3 6 7T0 9',
  'M5 0Q0 1 0 7Q0 10 3 10T6 7T0 6',
  'M0 0H6L2 10',
  'M3 4Q-2 1 3 0Q8 1 3 4Q-3 9 3 10Q9 9 3 4',
  'M1 10Q6 9 6 3Q6 0 3 0T0 3T6 4',
];

/**
 * `samplePhotos` puts photos in the first two only, so the last album stays empty.
 */
export const SAMPLE_ALBUMS = [
  { id: 'camera', title: 'Camera' },
  { id: 'trip', title: 'ຫຼວງພະບາງ 琅勃拉邦' },
  { id: 'screenshots', title: 'Screenshots' },
];

export interface SamplePhoto extends LibraryPhoto {
  readonly albumId: string;
  readonly readable: boolean;
}

/**
 * Depends on nothing but its arguments, so a number gets the same colours and hills each time. The
 * hue may leave 0 to 360, which CSS wraps round.
 */
function drawing(number: number, width: number, height: number): string {
  const hue = (number * 47) % 360;
  const tint = (turn: number, light: number) => `hsl(${hue + turn} 55% ${light}%)`;
  // Digits are 9 apart and about 6 wide, and 51.5 centres the row on 50: those of 130 start at 38,
  // 47 and 56 and end near 62.
  const digits = [...String(number)].map(
    (digit, place, all) =>
      `<path transform="translate(${51.5 + (place - all.length / 2) * 9} 62)" d="${DIGITS[Number(digit)]}"/>`,
  );
  // Between 25 and 74, so the hill and the sun, which stands at the mirrored place, both stay
  // inside the view box. Number 130 gives 25 + 40 = 65.
  const peak = 25 + ((number * 13) % 50);
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 100 100" preserveAspectRatio="xMidYMid slice">
    <linearGradient id="sky" x2="0" y2="1"><stop stop-color="${tint(0, 68)}"/><stop offset=".6" stop-color="${tint(40, 88)}"/></linearGradient>
    <rect width="100" height="100" fill="url(#sky)"/><circle cx="${100 - peak}" cy="34" r="8" fill="#fff8e1"/>
    <path d="M0 56Q${peak} 22 ${peak + 22} 50T100 46V100H0Z" fill="${tint(-20, 52)}"/>
    <path d="M0 62Q30 48 58 58T100 55V100H0Z" fill="${tint(-30, 32)}"/>
    <g fill="none" stroke="#fff" stroke-width="1.6" stroke-linecap="round" stroke-linejoin="round">${digits.join('')}</g></svg>`;
  return `data:image/svg+xml,${encodeURIComponent(svg)}`;
}

/** Newest first. */
export function samplePhotos(): SamplePhoto[] {
  return Array.from({ length: COUNT }, (_, index) => {
    const number = COUNT - index;
    // The first photo, 130, is 1200 by 900, and the four sizes then take turns. Number 125 steps
    // out of that order with 5000 by 3000.
    const [width, height] = number === HUGE_PHOTO ? [5000, 3000] : (SIZES[index % 4] ?? SIZES[0]);
    const filename = `IMG_${String(number).padStart(4, '0')}.jpg`;
    return {
      id: String(number),
      filename,
      width,
      height,
      uri: `file:///photos/${filename}`,
      thumbnail: drawing(number, width, height),
      albumId: number % 3 === 0 ? 'trip' : 'camera',
      readable: number !== UNREADABLE_PHOTO,
    };
  });
}

/**
 * Gives the bytes of a JPEG in the photo's full size. For the unreadable photo they are plain
 * text, so the failure comes when somebody decodes them, not here.
 */
export async function developPhoto(photo: SamplePhoto): Promise<Uint8Array> {
  if (!photo.readable) return new TextEncoder().encode('This is no picture.');
  const picture = Object.assign(new Image(), { src: photo.thumbnail });
  // An image that has not loaded yet would leave the canvas blank.
  await picture.decode();
  const canvas = new OffscreenCanvas(photo.width, photo.height);
  // The drawing states the photo's own width and height, so it fills the canvas without being
  // scaled here.
  canvas.getContext('2d')?.drawImage(picture, 0, 0);
  const content = await canvas.convertToBlob({ type: 'image/jpeg', quality: 0.9 });
  return new Uint8Array(await content.arrayBuffer());
}
