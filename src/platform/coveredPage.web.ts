import type { ViewProps } from 'react-native';

// What is only hidden from screen readers, the Tab key still goes through.
export const coveredPage = (covered: boolean): ViewProps & { inert: boolean } => ({
  'aria-hidden': covered,
  inert: covered,
});
