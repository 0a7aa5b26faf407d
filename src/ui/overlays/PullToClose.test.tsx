/*
 * Drives the responder handlers of `PullToClose` with hand-built touch histories and checks both
 * sides of its closing distance.
 */
import { render, screen } from '@testing-library/react-native';
import { View } from 'react-native';
import { PullToClose } from './PullToClose';

/** What React Native tells of one finger that came down at 0 and has moved on to `y`. */
const finger = (before: number, y: number, time: number) => ({
  nativeEvent: {},
  touchHistory: {
    touchBank: [
      {
        touchActive: true,
        startPageX: 0,
        startPageY: 0,
        startTimeStamp: 0,
        previousPageX: 0,
        previousPageY: before,
        previousTimeStamp: time - 1,
        currentPageX: 0,
        currentPageY: y,
        currentTimeStamp: time,
      },
    ],
    numberActiveTouches: 1,
    indexOfSingleActiveTouch: 0,
    mostRecentTimeStamp: time,
  },
});

test.each([
  [60, 0],
  [61, 1],
])('a pull of %d, counted from where the finger came down, closes %d times', (way, times) => {
  const close = jest.fn();
  render(
    <PullToClose grip={8} close={close}>
      <View testID="header" />
    </PullToClose>,
  );
  // The first `View` is the outer one, which carries the pan handlers.
  const { props } = screen.UNSAFE_getAllByType(View)[0]!;
  // The capture handler has to run first: `PanResponder` updates the gesture's distance there, and
  // the second handler only reads it.
  const isTaken = (...move: Parameters<typeof finger>) => {
    props.onMoveShouldSetResponderCapture(finger(...move));
    return props.onMoveShouldSetResponder(finger(...move));
  };
  // With a grip of 8, a move to 8 isn't yet enough and a move to 20 is taken. The distance then
  // restarts, so a release at 61 counts 20 + 41 = 61 and closes, while 20 + 40 = 60 doesn't.
  expect([isTaken(0, 8, 1), isTaken(8, 20, 2)]).toEqual([false, true]);
  props.onResponderGrant(finger(8, 20, 2));
  props.onResponderMove(finger(20, way, 3));
  props.onResponderRelease(finger(20, way, 3));
  expect(close).toHaveBeenCalledTimes(times);
});
