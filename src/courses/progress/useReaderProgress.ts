import { type RefObject, useEffect, useState } from 'react';
import type {
  LayoutChangeEvent,
  NativeScrollEvent,
  NativeSyntheticEvent,
  ScrollView,
  View,
} from 'react-native';
import { useLatest } from '../../core/state/useLatest';
import { createReadingPlace, type ReaderProgressHandle, type ScrollMetrics } from './readingPlace';

export type ScrollEvent = NativeSyntheticEvent<NativeScrollEvent>;

export const READER_SCROLL_INTERVAL_MS = 80;

export const scrollMetricsOf = ({ nativeEvent }: ScrollEvent): ScrollMetrics => ({
  y: nativeEvent.contentOffset.y,
  viewport: nativeEvent.layoutMeasurement.height,
  content: nativeEvent.contentSize.height,
});

/**
 * Restores the reading position of a scroll view once, unless the learner has scrolled before, and
 * reports it from then on.
 */
export function useReaderProgress(
  scroll: RefObject<Pick<ScrollView, 'scrollTo'> | null>,
  progress: ReaderProgressHandle | null | undefined,
) {
  const latest = useLatest(progress);

  const [{ place, reader }] = useState(() => {
    const place = createReadingPlace<View>({
      handle: () => latest.current,
      measure: (view, root, found, failed) =>
        view.measureLayout(root, (_left, top, _width, height) => found(top, height), failed),
      scrollTo: (y) => scroll.current?.scrollTo({ y, animated: false }),
    });
    const reader = {
      registry: place.registry,
      root: place.registry.root,
      onLayout: ({ nativeEvent }: LayoutChangeEvent) =>
        place.resized({ viewport: nativeEvent.layout.height }),
      onContentSizeChange: (_width: number, content: number) => place.resized({ content }),
      onScroll: (event: ScrollEvent) => place.scrolled(scrollMetricsOf(event)),
      onScrollBeginDrag: place.dragged,
    };
    return { place, reader };
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: either change asks for another pass.
  useEffect(() => {
    place.follow();
    return place.stop;
  }, [place, progress?.ready, progress?.resumePosition]);

  return reader;
}
