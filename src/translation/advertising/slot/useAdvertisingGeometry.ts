/*
 * Keeps the last known rectangles of banner and viewport in refs, and on a layout or scroll event
 * passes the visible fraction on to the callback.
 */
import { useEffect, useMemo, useRef } from 'react';
import type {
  LayoutChangeEvent,
  LayoutRectangle,
  NativeScrollEvent,
  NativeSyntheticEvent,
} from 'react-native';
import { advertisingVisibleFraction } from './AdvertisingExposure';

/** Reports how much of the banner is scrolled into view, without ever redrawing its screen. */
export function useAdvertisingGeometry(onVisibility: ((fraction: number) => void) | undefined) {
  const banner = useRef<LayoutRectangle | null>(null);
  const viewport = useRef<LayoutRectangle>({ x: 0, y: 0, width: 0, height: 0 });

  useEffect(() => {
    // A new callback learns the current fraction at once, without waiting for the next scroll.
    onVisibility?.(advertisingVisibleFraction(banner.current, viewport.current));
    // The old callback is left at 0, so it can't go on counting a banner it no longer hears about.
    return () => onVisibility?.(0);
  }, [onVisibility]);

  return useMemo(() => {
    const report = () =>
      onVisibility?.(advertisingVisibleFraction(banner.current, viewport.current));
    return {
      onBannerLayout({ nativeEvent }: LayoutChangeEvent): void {
        banner.current = nativeEvent.layout;
        report();
      },
      onViewportLayout({ nativeEvent: { layout } }: LayoutChangeEvent): void {
        // Keeps x and y, which hold the scroll offset; the position in a layout event is the one
        // within the parent.
        viewport.current = { ...viewport.current, width: layout.width, height: layout.height };
        report();
      },
      onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>): void {
        const { contentOffset: at, layoutMeasurement: size } = nativeEvent;
        viewport.current = { x: at.x, y: at.y, width: size.width, height: size.height };
        report();
      },
    };
  }, [onVisibility]);
}
