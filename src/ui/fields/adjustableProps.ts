/*
 * Builds the view props that make a custom control adjustable without touch. Screen reader actions
 * and arrow keys both end in `onAdjust` with 1 or -1. The range is only announced, not enforced,
 * so the owner must keep the value inside it.
 */
import type { AccessibilityActionEvent, ViewProps } from 'react-native';

interface Adjustable {
  label: string;
  minimum: number | undefined;
  maximum: number | undefined;
  now: number;
  disabled: boolean;
  /** Up by one, or down. */
  onAdjust: (direction: 1 | -1) => void;
}

/**
 * These names must match the ones compared in `onAccessibilityAction`, or the action does nothing.
 */
const ACTIONS = [{ name: 'increment' }, { name: 'decrement' }];

const KEYS: Readonly<Record<string, 1 | -1>> = {
  ArrowUp: 1,
  ArrowRight: 1,
  ArrowDown: -1,
  ArrowLeft: -1,
};

/** Lets a screen reader's swipes and a keyboard's arrows change a value. */
export function adjustableProps(control: Adjustable): ViewProps {
  const { label, minimum, maximum, now, disabled, onAdjust } = control;
  const keyboard = {
    onKeyDown(event: { nativeEvent: { key: string }; preventDefault(): void }) {
      const direction = KEYS[event.nativeEvent.key];
      // Keys other than the arrows give undefined and keep their usual effect, so Tab still moves
      // the focus.
      if (!direction || disabled) return;
      // Otherwise an arrow key would also scroll the page in a browser.
      event.preventDefault();
      onAdjust(direction);
    },
  };
  return {
    accessible: true,
    accessibilityRole: 'adjustable',
    'aria-label': label,
    'aria-disabled': disabled,
    'aria-valuemin': minimum,
    'aria-valuemax': maximum,
    'aria-valuenow': now,
    accessibilityActions: ACTIONS,
    onAccessibilityAction({ nativeEvent }: AccessibilityActionEvent) {
      if (disabled) return;
      if (nativeEvent.actionName === 'increment') onAdjust(1);
      if (nativeEvent.actionName === 'decrement') onAdjust(-1);
    },
    tabIndex: disabled ? -1 : 0,
    ...keyboard,
  };
}
