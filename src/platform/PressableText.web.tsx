import { type Ref, useEffect, useLayoutEffect, useRef } from 'react';
import { type GestureResponderEvent, Text, type TextProps } from 'react-native';

const LONG_PRESS_MS = 500;
/** How far a finger may wander before it no longer holds the text. */
const SLOP = 10;

/** react-native-web's text knows the click alone. */
export function PressableText(props: TextProps & { ref?: Ref<Text> | undefined }) {
  const { onPress, onPressIn, onPressOut, onLongPress, style, ...rest } = props;
  const latest = useRef(props);
  useLayoutEffect(() => {
    latest.current = props;
  });
  const press = useRef({ x: 0, y: 0, wasLong: false });
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  const end = (event: GestureResponderEvent) => {
    clearTimeout(timer.current);
    onPressOut?.(event);
  };
  const handlers = {
    onStartShouldSetResponder: () => !props.disabled,
    onResponderGrant(event: GestureResponderEvent) {
      press.current = { x: event.nativeEvent.pageX, y: event.nativeEvent.pageY, wasLong: false };
      onPressIn?.(event);
      timer.current = setTimeout(() => {
        press.current.wasLong = latest.current.onLongPress !== undefined;
        latest.current.onLongPress?.(event);
      }, LONG_PRESS_MS);
    },
    onResponderMove({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) {
      const { x, y } = press.current;
      if (Math.hypot(pageX - x, pageY - y) > SLOP) clearTimeout(timer.current);
    },
    onResponderRelease: end,
    onResponderTerminate: end,
    onResponderTerminationRequest: ({ nativeEvent }: { nativeEvent: Event }) =>
      !['contextmenu', 'selectionchange'].includes(nativeEvent.type),
    onContextMenu: (event: Event) => onLongPress && event.preventDefault(),
    onPress(event: GestureResponderEvent) {
      if (!press.current.wasLong && !props.disabled) onPress?.(event);
      press.current.wasLong = false;
    },
  };
  return <Text {...rest} {...handlers} style={[style, { userSelect: 'none' }]} />;
}
