import type { Ref } from 'react';
import { ScrollView, type ScrollViewProps } from 'react-native';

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
