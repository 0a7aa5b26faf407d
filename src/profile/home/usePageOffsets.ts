import { useIsFocused } from '@react-navigation/native';
import { useLayoutEffect, useRef } from 'react';
import type { ScrollView } from 'react-native';
import type { AppScrollViewProps } from '../../ui/layout/AppScrollView';
import type { HomePage } from './homeBody';

/** Gives each page that shares the one scroll view a place of its own. */
export function usePageOffsets(page: HomePage): AppScrollViewProps {
  const isFocused = useIsFocused();
  const scrollRef = useRef<ScrollView>(null);
  const offsets = useRef<Partial<Record<HomePage, number>>>({});
  /** The page that a hand has scrolled since it came into view. */
  const scrolled = useRef<HomePage>(null);

  function goToPlace(): void {
    if (isFocused) scrollRef.current?.scrollTo({ y: offsets.current[page] ?? 0, animated: false });
  }
  // biome-ignore lint/correctness/useExhaustiveDependencies: these two are the occasions.
  useLayoutEffect(() => {
    scrolled.current = null;
    goToPlace();
  }, [page, isFocused]);

  return {
    scrollRef,
    scrollEventThrottle: 16,
    onScrollBeginDrag() {
      scrolled.current = page;
    },
    onScroll({ nativeEvent }) {
      if (isFocused) offsets.current[page] = nativeEvent.contentOffset.y;
    },
    onContentSizeChange() {
      // Once a hand has scrolled the page, the view is at its place, and a jump would stop a fling.
      if (scrolled.current !== page) goToPlace();
    },
  };
}
