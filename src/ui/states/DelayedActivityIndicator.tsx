import type { ReactNode, Ref } from 'react';
import { ActivityIndicator, type ActivityIndicatorProps, StyleSheet, View } from 'react-native';
import { useNetworkState } from '../../core/network/useNetworkState';
import { useLoadingDelay } from '../../design/playback/useLoadingDelay';

interface DelayedActivityIndicatorProps extends ActivityIndicatorProps {
  ref?: Ref<ActivityIndicator> | undefined;
  /** It stands for a network read, which does not go on while offline. */
  networkRead?: boolean | undefined;
  /** Shown while the indicator is not. */
  fallback?: ReactNode;
}

const SIZES = { small: 20, large: 36 };

/** A spinner that keeps its place free from the start, and that short waits never show. */
export function DelayedActivityIndicator({
  animating = true,
  networkRead = false,
  fallback,
  size = 'small',
  style,
  ...rest
}: DelayedActivityIndicatorProps) {
  const offline = useNetworkState().connectivity === 'offline';
  const shown = useLoadingDelay(animating && !(networkRead && offline));
  if (shown) return <ActivityIndicator {...rest} animating size={size} style={style} />;
  if (fallback !== undefined && fallback !== null) return fallback;
  const side = typeof size === 'number' ? size : SIZES[size];
  return (
    <View aria-hidden style={[styles.place, style]}>
      <View style={{ width: side, height: side }} />
    </View>
  );
}

const styles = StyleSheet.create({
  place: { alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
});
