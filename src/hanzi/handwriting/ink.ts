import type { InkPoint, InkStroke } from '../../platform/recogniser/recogniserTypes';
import { clamp } from '../../ui/zoom/zoomGeometry';

export type { InkPoint, InkStroke };

/** The side of the ink's box, whatever the pad's size on screen. */
export const INK_SIZE = 320;

const MOST_STROKES = 64;
const MOST_POINTS = 4096;
const LATEST_TIME = 86_400_000;

const pointsIn = (ink: readonly InkStroke[]) => ink.reduce((sum, { length }) => sum + length, 0);
const lastTime = (ink: readonly InkStroke[]) => ink.at(-1)?.at(-1)?.t ?? 0;
const within = (value: number, least: number, most: number) => value >= least && value <= most;

export const copyStroke = (stroke: InkStroke): InkStroke =>
  stroke.map(({ x, y, t }) => ({ x, y, t }));

/** Whether the ink stays within its limits with this stroke. */
export function takesStroke(ink: readonly InkStroke[], stroke: InkStroke): boolean {
  if (ink.length >= MOST_STROKES || pointsIn(ink) + stroke.length > MOST_POINTS) return false;
  return stroke.every(
    ({ x, y, t }, index) =>
      within(x, 0, INK_SIZE) &&
      within(y, 0, INK_SIZE) &&
      within(t, stroke[index - 1]?.t ?? lastTime(ink), LATEST_TIME),
  );
}

/** The stroke in progress with one more touch; the same stroke when the touch adds nothing. */
export function extendStroke(
  ink: readonly InkStroke[],
  stroke: InkStroke,
  touch: InkPoint,
): InkStroke {
  if (stroke.length >= MOST_POINTS - pointsIn(ink)) return stroke;
  const before = stroke.at(-1);
  const x = clamp(touch.x, 0, INK_SIZE);
  const y = clamp(touch.y, 0, INK_SIZE);
  if (before && Math.hypot(x - before.x, y - before.y) < 1) return stroke;
  return [...stroke, { x, y, t: clamp(touch.t, before?.t ?? lastTime(ink), LATEST_TIME) }];
}
