// A sheet with a hundred values opens where the chosen one is, and a new page of a sheet begins at
// its top, wherever the page before was scrolled to.
import { createContext, use, useEffect, useEffectEvent, useRef, useState } from 'react';
import type { ScrollView, View } from 'react-native';
import type { ScrollBody } from '../layout/reveal';

type ScrollTo = (part: View | null) => void;

export const SheetScrollContext = createContext<ScrollTo | null>(null);

/** The scrolling body of a sheet, and what its content finds in the context. */
export function useSheetScroll() {
  const scrollView = useRef<ScrollView>(null);
  const [scrollTo] = useState(() => (part: View | null) => {
    const body = scrollView.current as ScrollBody | null;
    const content = body?.getInnerViewRef();
    if (!part || !content) return;
    // Measured inside the content, since the sheet is still on its way up.
    part.measureLayout(content, (_x, top, _width, height) => {
      body?.getNativeScrollRef()?.measure((_left, _top, _bodyWidth, bodyHeight) => {
        body.scrollTo({ y: Math.max(0, top - (bodyHeight - height) / 2), animated: false });
      });
    });
  });
  return { scrollView, scrollTo };
}

/** For the part of a sheet that should be seen when it appears; of several the last one wins. */
export function useStartsInView(starts: boolean) {
  const part = useRef<View>(null);
  const scrollTo = use(SheetScrollContext);
  const appear = useEffectEvent(() => {
    if (starts) scrollTo?.(part.current);
  });
  useEffect(() => appear(), []);
  return part;
}
