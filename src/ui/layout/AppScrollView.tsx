import type { Ref } from 'react';
import { Platform, ScrollView, type ScrollViewProps } from 'react-native';

/** A browser takes every scroll for a drag, even the one that shows the field just focused. */
export const KEYBOARD_DISMISS_MODE = Platform.OS === 'web' ? 'none' : 'on-drag';

export interface AppScrollViewProps extends ScrollViewProps {
  scrollRef?: Ref<ScrollView> | undefined;
}

export function AppScrollView({ scrollRef, ...props }: AppScrollViewProps) {
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      showsHorizontalScrollIndicator={false}
      overScrollMode="never"
      bounces={false}
      keyboardShouldPersistTaps="handled"
      {...props}
      ref={scrollRef}
    />
  );
}
