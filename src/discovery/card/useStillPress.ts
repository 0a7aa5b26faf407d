import { useState } from 'react';
import type { ViewProps } from 'react-native';

const SLOP = 12;

type Pointing = { readonly nativeEvent: { readonly pageX: number; readonly pageY: number } };

function createStillPress() {
  let origin: Pointing['nativeEvent'] | null = null;
  let moved = false;

  function down({ nativeEvent: { pageX, pageY } }: Pointing): void {
    origin = { pageX, pageY };
    moved = false;
  }
  function move({ nativeEvent: { pageX, pageY } }: Pointing): void {
    if (!origin) return;
    moved ||= Math.abs(pageX - origin.pageX) > SLOP || Math.abs(pageY - origin.pageY) > SLOP;
  }
  // The press of this touch comes at once. A later one, such as a screen reader's, is a new one.
  function up(): void {
    origin = null;
    setTimeout(() => {
      moved = false;
    }, 0);
  }

  // A mouse sends no touches, and a click even after a drag.
  const handlers = {
    onTouchStart: down,
    onTouchMove: move,
    onTouchEnd: up,
    onTouchCancel: up,
    onPointerDown: down,
    onPointerMove: move,
    onPointerUp: up,
  } satisfies ViewProps;
  return { handlers, hasMoved: () => moved };
}

/** Tells a press from the end of a drag or a scroll that began as one. */
export function useStillPress() {
  const [press] = useState(createStillPress);
  return press;
}
