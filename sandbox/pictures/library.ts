import { face } from './faces';
import { lookOf } from './looks';
import { SCENES } from './scenes';

const SIZES = { avatar: 160, feed: 640, original: 1080 };

/** The deck's card is nearly twice as tall as wide, and would crop a square down to the eyes. */
const UPRIGHT = { above: 28, below: 38 };

type Variant = keyof typeof SIZES;

const PATH = '/api/v1/social/public-images';

// Drawn once for the whole process: every test has a sandbox of its own, but they share this.
const drawn = new Map<string, Uint8Array<ArrayBuffer>>();

/** The addresses of a picture, `face-<key of a person>` or `scene-<place>`, in its three sizes. */
export function imageUrls(picture: string): Record<Variant, string> {
  const url = (variant: Variant) => `${PATH}/${picture}.${variant}`;
  return { avatar: url('avatar'), feed: url('feed'), original: url('original') };
}

/** The PNG behind the last part of such an address, or null when there is no such picture. */
export function pictureOf(id: string): Uint8Array<ArrayBuffer> | null {
  const [, kind, name = '', variant] = /^(face|scene)-([a-z0-9-]{1,40})\.(\w+)$/.exec(id) ?? [];
  const size = Object.entries(SIZES).find(([key]) => key === variant)?.[1];
  const scene = Object.entries(SCENES).find(([key]) => key === name)?.[1];
  if (!size || (kind === 'scene' && !scene)) return null;
  const known = drawn.get(id);
  if (known) return known;
  const margins = variant === 'feed' ? UPRIGHT : undefined;
  const canvas = kind === 'scene' && scene ? scene(size) : face(size, lookOf(name), margins);
  const png = canvas.png();
  drawn.set(id, png);
  return png;
}
