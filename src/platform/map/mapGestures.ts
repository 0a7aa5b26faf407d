import type { Point } from './mercator';

interface MapGestures {
  isInteractive(): boolean;
  move(from: Point, to: Point, factor: number): void;
  rest(): void;
  tap(point: Point): void;
}

/** Further than this, a press is a drag. */
const SLOP = 6;
const WHEEL_REST_MS = 150;
const WHEEL_PIXELS_PER_DOUBLING = 240;

/** Drag, pinch, wheel and tap on the browser's map, with fingers or a mouse. */
export function followMapGestures(surface: HTMLElement, gestures: MapGestures): () => void {
  const pointers = new Map<number, Point>();
  const stopped = new AbortController();
  const { signal } = stopped;
  let dragged = false;
  let wheelRest: ReturnType<typeof setTimeout> | undefined;

  const pointOf = ({ clientX, clientY }: MouseEvent): Point => {
    const { left, top } = surface.getBoundingClientRect();
    return { x: clientX - left, y: clientY - top };
  };
  const distance = (a: Point, b: Point) => Math.hypot(a.x - b.x, a.y - b.y);
  const middle = (a: Point, b: Point) => ({ x: (a.x + b.x) / 2, y: (a.y + b.y) / 2 });

  function down(event: PointerEvent): void {
    if (event.button !== 0) return;
    dragged = pointers.size > 0;
    pointers.set(event.pointerId, pointOf(event));
  }
  function move(event: PointerEvent): void {
    const from = pointers.get(event.pointerId);
    if (!from) return;
    const to = pointOf(event);
    if (!dragged && distance(from, to) < SLOP) return;
    dragged = true;
    pointers.set(event.pointerId, to);
    if (!gestures.isInteractive()) return;
    const other = [...pointers.values()].find((point) => point !== to);
    if (!other) gestures.move(from, to, 1);
    else {
      const factor = distance(to, other) / Math.max(1, distance(from, other));
      gestures.move(middle(from, other), middle(to, other), factor);
    }
  }
  function up({ pointerId }: PointerEvent): void {
    const last = pointers.delete(pointerId) && pointers.size === 0;
    if (last && dragged && gestures.isInteractive()) gestures.rest();
  }
  function click(event: MouseEvent): void {
    // The click that ends a drag presses neither the map nor a marker under the mouse.
    if (dragged && event.detail > 0) event.stopPropagation();
    else if (event.target === surface) gestures.tap(pointOf(event));
  }
  function wheel(event: WheelEvent): void {
    if (!gestures.isInteractive()) return;
    event.preventDefault();
    const point = pointOf(event);
    gestures.move(point, point, 2 ** (-event.deltaY / WHEEL_PIXELS_PER_DOUBLING));
    clearTimeout(wheelRest);
    wheelRest = setTimeout(gestures.rest, WHEEL_REST_MS);
  }

  surface.addEventListener('pointerdown', down, { signal });
  window.addEventListener('pointermove', move, { signal });
  window.addEventListener('pointerup', up, { signal });
  window.addEventListener('pointercancel', up, { signal });
  surface.addEventListener('click', click, { signal, capture: true });
  surface.addEventListener('wheel', wheel, { signal, passive: false });
  return () => {
    stopped.abort();
    clearTimeout(wheelRest);
  };
}
