import type Svg from 'react-native-svg';
import { draw, withBitmap } from './canvasPictures';
import { files } from './files';
import type { PaintedPhoto } from './paintedPhotoTypes';

/** On a canvas: an exported SVG would not load its photo, and the strokes would come out alone. */
export async function paintedPhotoPng(_surface: Svg, painted: PaintedPhoto): Promise<Uint8Array> {
  const { uri, width, height } = painted;
  const photo = new Blob([new Uint8Array(await files.readBytes(uri))]);
  const png = await withBitmap(photo, (bitmap) =>
    draw(width, height, (context) => {
      context.drawImage(bitmap, 0, 0, width, height);
      context.strokeStyle = painted.color;
      context.lineWidth = painted.strokeWidth;
      context.lineCap = 'round';
      context.lineJoin = 'round';
      for (const path of painted.paths) context.stroke(new Path2D(path));
    }).convertToBlob({ type: 'image/png' }),
  );
  return new Uint8Array(await png.arrayBuffer());
}
