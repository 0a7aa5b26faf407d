// How the browser twins work on pictures: on a canvas, with the outcome kept in `files`.
import { files, writeBlob } from './files.web';
import type { CropArea, ImageAction, PictureFile } from './pictureTypes';

type Pixels = ImageBitmap | OffscreenCanvas;

export function draw(
  width: number,
  height: number,
  paint: (context: OffscreenCanvasRenderingContext2D) => void,
): OffscreenCanvas {
  const canvas = new OffscreenCanvas(
    Math.max(1, Math.round(width)),
    Math.max(1, Math.round(height)),
  );
  // Drawn by the processor, so that the same input always gives the same bytes.
  const context = canvas.getContext('2d', { willReadFrequently: true });
  if (!context) throw new Error('This browser cannot draw.');
  context.imageSmoothingQuality = 'high';
  paint(context);
  return canvas;
}

function crop(pixels: Pixels, { originX, originY, width, height }: CropArea): Pixels {
  const fits = (start: number, length: number, whole: number) =>
    start >= 0 && length >= 1 && Math.trunc(start) + Math.trunc(length) <= whole;
  // The phone refuses it too.
  if (!fits(originX, width, pixels.width) || !fits(originY, height, pixels.height)) {
    throw new Error('The area to crop lies outside the picture.');
  }
  return draw(Math.trunc(width), Math.trunc(height), (context) =>
    context.drawImage(pixels, -Math.trunc(originX), -Math.trunc(originY)),
  );
}

function apply(pixels: Pixels, action: ImageAction): Pixels {
  const { width, height } = pixels;
  if ('crop' in action) return crop(pixels, action.crop);
  if ('rotate' in action) {
    const [across, down] = action.rotate === 180 ? [width, height] : [height, width];
    return draw(across, down, (context) => {
      context.translate(across / 2, down / 2);
      context.rotate((action.rotate * Math.PI) / 180);
      context.drawImage(pixels, -width / 2, -height / 2);
    });
  }
  const across = action.resize.width ?? ((action.resize.height ?? height) * width) / height;
  const down = action.resize.height ?? (across * height) / width;
  return draw(across, down, (context) =>
    context.drawImage(pixels, 0, 0, context.canvas.width, context.canvas.height),
  );
}

export interface EncodedPicture {
  readonly content: Blob;
  readonly width: number;
  readonly height: number;
}

const ENCODER = `onmessage = async ({ data: { bitmap, type, quality } }) => {
  try {
    const canvas = new OffscreenCanvas(bitmap.width, bitmap.height);
    canvas.getContext('2d', { willReadFrequently: true }).drawImage(bitmap, 0, 0);
    postMessage(await canvas.convertToBlob({ type, quality }));
  } catch (failure) {
    postMessage(String(failure));
  }
}`;
let encoderUrl: string | undefined;

/** In a worker, as the phone does it on a thread of its own: the page would stand still. */
function encode(bitmap: ImageBitmap, type: string, quality: number): Promise<Blob> {
  encoderUrl ??= URL.createObjectURL(new Blob([ENCODER], { type: 'text/javascript' }));
  const worker = new Worker(encoderUrl);
  return new Promise<Blob>((resolve, reject) => {
    worker.onmessage = ({ data }) =>
      data instanceof Blob ? resolve(data) : reject(new Error(data));
    worker.onerror = () => reject(new Error('This browser cannot encode a picture.'));
    worker.postMessage({ bitmap, type, quality }, [bitmap]);
  }).finally(() => worker.terminate());
}

/** The bitmap may be used up. */
export async function redraw(
  bitmap: ImageBitmap,
  actions: readonly ImageAction[],
  type: 'image/jpeg' | 'image/png',
  quality: number,
): Promise<EncodedPicture> {
  const pixels = actions.reduce<Pixels>(apply, bitmap);
  const { width, height } = pixels;
  const whole = pixels instanceof OffscreenCanvas ? pixels.transferToImageBitmap() : pixels;
  return { content: await encode(whole, type, quality), width, height };
}

/** Lends the upright pixels of a picture to `work`. Fails for what is no picture. */
export async function withBitmap<Result>(
  content: Blob,
  work: (bitmap: ImageBitmap) => Promise<Result>,
): Promise<Result> {
  const bitmap = await createImageBitmap(content);
  try {
    return await work(bitmap);
  } finally {
    bitmap.close();
  }
}

/** Writes a picture under a new name into a folder of the cache directory. */
export async function keepPicture(
  folder: string,
  { content, width, height }: EncodedPicture,
  base64: boolean,
): Promise<PictureFile> {
  const ending = /^image\/(\w+)$/.exec(content.type)?.[1] ?? 'jpeg';
  const uri = `${files.cacheDirectory()}${folder}/${crypto.randomUUID()}.${ending}`;
  await writeBlob(uri, content);
  return { uri, width, height, base64: base64 ? await files.readBase64(uri) : undefined };
}
