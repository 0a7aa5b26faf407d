import { useMemo } from 'react';
import type { LayoutChangeEvent, View } from 'react-native';
import { useController } from '../../core/state/useController';
import { type Measurable, useReveal } from '../../ui/layout/reveal';
import type { ReaderProgressHandle } from '../progress/readingPlace';
import {
  READER_SCROLL_INTERVAL_MS,
  type ScrollEvent,
  useReaderProgress,
} from '../progress/useReaderProgress';
import { createSectionTracker } from './sectionTracker';

/** Wires one scroll view to the reading position and to the current section. */
export function useSectionScroll(first: number, progress: ReaderProgressHandle | undefined) {
  const { scrollView: scrollRef, reveal } = useReveal();
  const reader = useReaderProgress(scrollRef, progress);
  const [current, tracker] = useController(() => createSectionTracker(first), []);

  const wiring = useMemo(() => {
    const views: (View | null)[] = [];
    // All of them: in a browser a section that is only pushed down hears of no layout.
    function measureTops(): void {
      const root = reader.root.current;
      if (!root) return;
      views.forEach((view, index) => {
        view?.measureLayout(root, (_left, top) => {
          tracker.tops[index] = top;
        });
      });
    }
    return {
      registry: reader.registry,
      sections: { views, measureTops },
      jumpTo(index: number): void {
        reader.onScrollBeginDrag();
        scrollRef.current?.scrollTo({ y: tracker.jumpTo(index), animated: false });
      },
      reveal(part: Measurable | null): void {
        reader.onScrollBeginDrag();
        reveal(part);
      },
      scrollProps: {
        scrollRef,
        scrollEventThrottle: READER_SCROLL_INTERVAL_MS,
        onTouchStart: tracker.touched,
        onScrollBeginDrag(): void {
          tracker.touched();
          reader.onScrollBeginDrag();
        },
        onScroll(event: ScrollEvent): void {
          reader.onScroll(event);
          tracker.scrolled(event.nativeEvent.contentOffset.y);
        },
        onLayout(event: LayoutChangeEvent): void {
          tracker.heights.viewport = event.nativeEvent.layout.height;
          reader.onLayout(event);
        },
        onContentSizeChange(width: number, height: number): void {
          tracker.heights.content = height;
          measureTops();
          reader.onContentSizeChange(width, height);
        },
      },
    };
  }, [reader, tracker, scrollRef, reveal]);

  return { current, ...wiring };
}

export type SectionViews = ReturnType<typeof useSectionScroll>['sections'];
