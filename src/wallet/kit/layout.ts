/*
 * Holds the flex styles shared across the kit, and the one test for a narrow layout.
 */
import { StyleSheet, useWindowDimensions } from 'react-native';
import { useFontScale } from '../../design/typography/useFontScale';

/**
 * Free takes the remaining width, while shrink keeps its natural width until room runs out.
 */
export const layout = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  wrap: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  spread: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
  },
  free: { flex: 1, minWidth: 0 },
  shrink: { flexShrink: 1, maxWidth: '100%' },
  centred: { alignItems: 'center', gap: 10 },
  column: { gap: 16 },
  target: { minWidth: 48, minHeight: 48, alignItems: 'center', justifyContent: 'center' },
});

/** Two columns side by side would leave each too little room. */
export function useIsTight(): boolean {
  // Either cause is enough, and both limits are exclusive: a width of 360 at scale 1.2 is not
  // tight, but 359 is.
  const { width } = useWindowDimensions();
  return useFontScale() > 1.2 || width < 360;
}
