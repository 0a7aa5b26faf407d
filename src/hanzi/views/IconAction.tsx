/*
 * Makes a button of an icon: the children are what is drawn, the label is what a screen reader
 * says, and the remaining props go to `AppPressable` unchanged.
 */
import type { ReactNode } from 'react';
import { AppPressable } from '../../ui';
import { TOP_APP_BAR_ACTION_STYLE } from '../../ui/appBar/appBarLayout';

interface IconActionProps {
  readonly label: string;
  readonly testID: string;
  readonly onPress: () => void;
  readonly disabled?: boolean;
  readonly children: ReactNode;
}

export function IconAction({ label, disabled = false, ...pressable }: IconActionProps) {
  return (
    <AppPressable
      {...pressable}
      role="button"
      aria-label={label}
      disabled={disabled}
      style={[TOP_APP_BAR_ACTION_STYLE, disabled && { opacity: 0.38 }]}
    />
  );
}
