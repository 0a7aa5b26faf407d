import { type ReactNode, useState } from 'react';
import { PanResponder, View } from 'react-native';
import { useLatest } from '../../core/state/useLatest';
import { DRAG_SURFACE } from '../../platform/browserStyles';
import { HOLDS_TOUCH } from '../zoom/holdsTouch';

const CLOSING_PULL = 60;

interface PullToCloseProps {
  readonly close: () => void;
  /** How far down a finger has to move before this takes it. */
  readonly grip: number;
  readonly busy?: boolean | undefined;
  readonly children: ReactNode;
}

/** The header of a hand-made sheet. The sheet doesn't follow the finger; a long enough pull closes it. */
export function PullToClose({ close, grip, busy = false, children }: PullToCloseProps) {
  const latest = useLatest({ close, busy });
  const [pull] = useState(() => {
    // The gesture's distance starts again when it is taken.
    let taken = 0;
    return PanResponder.create({
      onMoveShouldSetPanResponder: (_event, { dx, dy }) => {
        taken = dy;
        return !latest.current.busy && dy > grip && dy > Math.abs(dx);
      },
      onPanResponderRelease: (_event, { dy }) => {
        if (taken + dy > CLOSING_PULL && !latest.current.busy) latest.current.close();
      },
    });
  });
  return (
    <View {...pull.panHandlers} style={DRAG_SURFACE}>
      <View {...HOLDS_TOUCH}>{children}</View>
    </View>
  );
}
