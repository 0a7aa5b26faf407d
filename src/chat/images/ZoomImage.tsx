import { useState } from 'react';
import { Animated, type GestureResponderEvent, PanResponder, StyleSheet, View } from 'react-native';
import { DRAG_SURFACE, PAGER_SURFACE } from '../../platform/browserStyles';
import { HOLDS_TOUCH } from '../../ui/zoom/holdsTouch';
import { NO_ZOOM, type TouchSample, touchSample, type Zoom } from '../../ui/zoom/zoomGeometry';
import { AuthorizedImage, type AuthorizedImageProps } from './AuthorizedImage';
import { draggedZoom, releasedZoom } from './imageGeometry';

function createPinch(onRest: (enlarged: boolean) => void) {
  const [x, y, scale] = [new Animated.Value(0), new Animated.Value(0), new Animated.Value(1)];
  let zoom = NO_ZOOM;
  let last: TouchSample | null = null;

  function show(next: Zoom): void {
    zoom = next;
    x.setValue(next.x);
    y.setValue(next.y);
    scale.setValue(next.scale);
  }

  // One finger on a picture that is not enlarged belongs to the pager.
  const claims = ({ nativeEvent }: GestureResponderEvent) =>
    nativeEvent.touches.length >= 2 || zoom.scale > 1;

  function release(): void {
    show(releasedZoom(zoom));
    onRest(zoom.scale > 1);
  }

  const { panHandlers } = PanResponder.create({
    onStartShouldSetPanResponder: claims,
    onMoveShouldSetPanResponder: claims,
    onPanResponderGrant: ({ nativeEvent }) => {
      last = touchSample(nativeEvent.touches);
    },
    onPanResponderMove: ({ nativeEvent }) => {
      const now = touchSample(nativeEvent.touches);
      show(draggedZoom(zoom, last, now));
      last = now;
    },
    onPanResponderTerminationRequest: () => false,
    onPanResponderRelease: release,
    onPanResponderTerminate: release,
  });
  return { panHandlers, transform: [{ translateX: x }, { translateY: y }, { scale }] };
}

export function ZoomImage(image: Omit<AuthorizedImageProps, 'full'>) {
  const [enlarged, setEnlarged] = useState(false);
  const [{ panHandlers, transform }] = useState(() => createPinch(setEnlarged));
  return (
    <View {...panHandlers} style={[styles.frame, enlarged ? DRAG_SURFACE : PAGER_SURFACE]}>
      <Animated.View {...(!enlarged && HOLDS_TOUCH)} style={[styles.picture, { transform }]}>
        <AuthorizedImage {...image} full />
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { flex: 1, overflow: 'hidden' },
  picture: { flex: 1 },
});
