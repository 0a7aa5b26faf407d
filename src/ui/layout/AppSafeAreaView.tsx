import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { type SafeAreaEdge, safeAreaPadding } from './pageLayout';

interface AppSafeAreaViewProps {
  /** Only these sides keep clear of the system's bars and the screen's cut-outs. */
  edges: readonly SafeAreaEdge[];
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  testID?: string | undefined;
}

export function AppSafeAreaView({ edges, children, style, testID }: AppSafeAreaViewProps) {
  const insets = useSafeAreaInsets();
  const own = StyleSheet.flatten(style) ?? {};
  return (
    <View testID={testID} style={[own, safeAreaPadding(own, insets, edges)]}>
      {children}
    </View>
  );
}
