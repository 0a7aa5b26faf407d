import { createContext, use, useEffect, useEffectEvent, useRef } from 'react';
import { View, type ViewProps } from 'react-native';
import type { Listeners } from '../../core/state/store';
import { movedTop } from '../../platform/movedTop';

/** Notifies when the scrolled content has changed its size, so that anything in it may have moved. */
export const ContentResizedContext = createContext<Listeners | null>(null);

interface PlacedViewProps extends ViewProps {
  /** Hears where the view stands in its parent, and null once it is gone. */
  readonly onTop: ((top: number | null) => void) | undefined;
}

export function PlacedView({ onTop, onLayout, ...props }: PlacedViewProps) {
  const view = useRef<View>(null);
  const resized = use(ContentResizedContext);
  const tell = useEffectEvent(
    (top: number | null | undefined) => top !== undefined && onTop?.(top),
  );
  useEffect(() => resized?.subscribe(() => tell(movedTop(view.current))), [resized]);
  useEffect(() => () => void tell(null), []);
  return (
    <View
      {...props}
      ref={view}
      onLayout={(event) => {
        const { y, width } = event.nativeEvent.layout;
        // A covered screen of the browser has no size.
        if (width === 0) return;
        onTop?.(y);
        onLayout?.(event);
      }}
    />
  );
}
