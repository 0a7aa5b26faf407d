import { createElement, useEffect, useEffectEvent, useRef } from 'react';
import { type CellRendererProps, type LayoutChangeEvent, View } from 'react-native';
import { movedTop } from './movedTop';

/**
 * A browser reports new sizes only. A list that is left with old places takes the wrong rows for
 * visible, sizes its spacers wrongly, and ends up jumping and drawing hundreds of rows.
 */
export function useCellPlace(
  index: number,
  onLayout: ((event: LayoutChangeEvent) => void) | undefined,
) {
  const view = useRef<View>(null);
  const told = useRef<{ event: LayoutChangeEvent; index: number }>(null);
  function tell(event: LayoutChangeEvent): void {
    told.current = { event, index };
    onLayout?.(event);
  }
  const tellMove = useEffectEvent(() => {
    const y = movedTop(view.current);
    if (!told.current || y === undefined) return;
    const { event } = told.current;
    const { layout } = event.nativeEvent;
    if (y === layout.y && index === told.current.index) return;
    tell({ ...event, nativeEvent: { layout: { ...layout, y } } });
  });
  useEffect(() => {
    if (!told.current) return undefined;
    if (index !== told.current.index) return tellMove();
    // Asking has the browser lay the page out, which the next frame does anyway.
    const frame = requestAnimationFrame(() => tellMove());
    return () => cancelAnimationFrame(frame);
  });
  // A row that grows by itself moves those below it, which nothing draws again.
  useEffect(() => {
    const content = view.current instanceof HTMLElement && view.current.parentElement;
    if (!content) return undefined;
    const sizes = new ResizeObserver(() => tellMove());
    sizes.observe(content);
    return () => sizes.disconnect();
  }, []);
  return { ref: view, onLayout: tell };
}

function MovingCell({ item, index, cellKey, onLayout, ...cell }: CellRendererProps<unknown>) {
  return createElement(View, { ...cell, ...useCellPlace(index, onLayout) });
}

export const MOVING_CELLS = {
  CellRendererComponent: MovingCell,
};
