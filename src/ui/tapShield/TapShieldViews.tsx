import { type ReactNode, useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from '../../core/state/useController';
import { REACH, type Spot, tapShield } from './tapShield';

function noteTouch({ nativeEvent }: { nativeEvent: { pageX?: number; pageY?: number } }): void {
  const { pageX: x, pageY: y } = nativeEvent;
  if (x !== undefined && y !== undefined) tapShield.noteTouch({ x, y });
}

/** Around the whole app: hears of every touch, also in modal windows, and shields the main window. */
export function TapShieldRoot({ children }: { readonly children?: ReactNode }) {
  return (
    // The phone sends touches; the browser, for finger and mouse alike, pointers. There a press
    // belongs to what is under the finger at its end too, so a shield that came before would take it.
    // Both cancel a touch that has become scrolling.
    <View
      style={styles.fill}
      onTouchStart={noteTouch}
      onPointerUp={noteTouch}
      onTouchCancel={tapShield.noteScroll}
      onPointerCancel={tapShield.noteScroll}
    >
      {children}
      <MainWindowShield />
    </View>
  );
}

/** Last in a modal window: shields the spot of the tap that has opened it. */
export function WindowTapShield() {
  const [spot, setSpot] = useState<Spot | null>(null);
  // `useStore` would subscribe only after the window's first frame, which must be shielded too.
  useLayoutEffect(() => {
    tapShield.raise();
    const follow = () => setSpot(tapShield.getSnapshot());
    follow();
    return tapShield.subscribe(follow);
  }, []);
  return <Shield spot={spot} />;
}

function MainWindowShield() {
  return <Shield spot={useStore(tapShield)} />;
}

function Shield({ spot }: { readonly spot: Spot | null }) {
  if (!spot) return null;
  return (
    <View
      aria-hidden
      collapsable={false}
      onStartShouldSetResponder={() => true}
      style={[styles.shield, { left: spot.x - REACH, top: spot.y - REACH }]}
    />
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  shield: {
    position: 'absolute',
    width: 2 * REACH,
    height: 2 * REACH,
    zIndex: 10_000,
    // A double click would select the texts around it.
    userSelect: 'none',
  },
});
