// A picture fitted into a stage, and a frame on it that is moved from the centre by an offset.
import type { CropArea } from '../../platform/pictureTypes';
import { clamp } from '../../ui/zoom/zoomGeometry';

export interface Size {
  readonly width: number;
  readonly height: number;
}

export interface Offset {
  readonly x: number;
  readonly y: number;
}

/** Without a ratio the frame has the picture's own. Sizes are the screen's, but for `area`. */
export function cropGeometry(image: Size, stage: Size, ratio: number | null, wanted: Offset) {
  const scale = Math.min(stage.width / image.width, stage.height / image.height);
  const shown = { width: image.width * scale, height: image.height * scale };
  const frameRatio = ratio ?? image.width / image.height;
  const width = Math.min(shown.width, shown.height * frameRatio);
  const height = width / frameRatio;

  const within = (value: number, room: number) =>
    clamp(value, -Math.max(0, room / 2), Math.max(0, room / 2));
  const offset = {
    x: within(wanted.x, shown.width - width),
    y: within(wanted.y, shown.height - height),
  };

  // Scaling there and back may end a hair below a whole pixel.
  const pixels = (length: number) => Math.max(1, Math.floor(length / scale + 1e-6));
  const origin = (spare: number, shift: number) =>
    clamp(Math.round(spare / 2 + shift / scale), 0, spare);
  const area: CropArea = {
    originX: origin(image.width - pixels(width), offset.x),
    originY: origin(image.height - pixels(height), offset.y),
    width: pixels(width),
    height: pixels(height),
  };

  const left = (stage.width - width) / 2 + offset.x;
  const top = (stage.height - height) / 2 + offset.y;
  return { shown, offset, area, frame: { left, top, width, height } };
}
