import { use } from 'react';
import {
  type EdgeInsets,
  initialWindowMetrics,
  SafeAreaInsetsContext,
} from 'react-native-safe-area-context';

const NONE: EdgeInsets = { top: 0, right: 0, bottom: 0, left: 0 };

/** The safe area, also for what is drawn before or outside the app's providers. */
export const useStartupInsets = (): EdgeInsets =>
  use(SafeAreaInsetsContext) ?? initialWindowMetrics?.insets ?? NONE;
