import type { ReactNode, Ref } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import type { FocusTarget } from '../../platform/accessibility';
import { NO_FOCUS_RING } from '../../platform/browserStyles';

interface OverlayHeadingProps {
  /** Where the screen reader is led when the overlay opens. */
  ref: Ref<FocusTarget>;
  title: string;
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** The name of a sheet or dialog, one element for the screen reader whatever it shows. */
export function OverlayHeading({ ref, title, children, style }: OverlayHeadingProps) {
  return (
    <View
      ref={ref as Ref<View>}
      accessible
      role="heading"
      aria-label={title}
      style={[NO_FOCUS_RING, style]}
    >
      {children}
    </View>
  );
}
