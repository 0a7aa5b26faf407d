/*
 * Connects a scroll view's events and measures to the section tabs, and hands back the selected
 * tab with the props to spread. Measures and offsets flow in through the handlers; scroll commands
 * come back through `scrollRef`.
 */
import { useLayoutEffect, useRef } from 'react';
import type { LayoutChangeEvent, ScrollView, ScrollViewProps } from 'react-native';
import { useController } from '../../core/state/useController';
import { useLatest } from '../../core/state/useLatest';
import { useReducedMotion } from '../../ui/overlays/useReducedMotion';
import { createSectionTabs, type FilterTab } from './sectionTabs';

/** `active` is false while another page takes the scroll view's place. */
export function usePartnerFilterNavigation(active: boolean) {
  const scrollRef = useRef<ScrollView>(null);
  // Until the setting is known, motion counts as reduced and scrolls jump.
  const reduced = useReducedMotion() ?? true;
  const isReduced = useLatest(reduced);

  const [tab, tabs] = useController(
    () =>
      createSectionTabs({
        isPresent: () => scrollRef.current !== null,
        scrollTo: (y, mayAnimate) =>
          scrollRef.current?.scrollTo({ y, animated: mayAnimate && !isReduced.current }),
      }),
    [],
  );
  // Leaving clears the measures of the old view, so the kept offset waits for those of the new
  // one.
  useLayoutEffect(() => tabs.setActive(active), [tabs, active]);

  // A touch or drag drops the scroll under way, so the tab follows the finger; the end of momentum
  // settles without waiting for the timer.
  const scrollHandlers = {
    onLayout: ({ nativeEvent }) => tabs.measured({ viewport: nativeEvent.layout.height }),
    onContentSizeChange: (_width, content) => tabs.measured({ content }),
    onScroll: ({ nativeEvent }) => tabs.scrolled(nativeEvent.contentOffset.y),
    onScrollBeginDrag: tabs.interrupt,
    onTouchStart: tabs.interrupt,
    onMomentumScrollEnd: tabs.settle,
  } satisfies ScrollViewProps;

  return {
    tab,
    scrollRef,
    navigate: tabs.navigate,
    ...scrollHandlers,
    onControlsLayout: ({ nativeEvent }: LayoutChangeEvent) =>
      tabs.measured({ origin: nativeEvent.layout.y }),
    // The y counts within the sections' container, whose own y is `origin`: 600 in a container at
    // 40 lies at 640. The tab names double as the layout's keys.
    onSectionLayout: (section: FilterTab, { nativeEvent }: LayoutChangeEvent) =>
      tabs.measured({ [section]: nativeEvent.layout.y }),
  };
}
