import type { ViewProps } from 'react-native';

/** From rest to the full breath; the way back takes as long. */
export const BREATH_MS = 3000;

/** How a view stands at the full breath. */
interface FullBreath {
  readonly translateY?: number;
  readonly scaleX?: number;
  readonly opacity?: number;
}

export interface BreathingViewProps<Breath> extends ViewProps {
  readonly breath: Breath;
  readonly full: FullBreath;
}
