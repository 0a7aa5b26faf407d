/*
 * Holds sizes, spacing and alignment but no colours, which components add from the current theme
 * beside these styles. Two shared fragments are spread into the entries that need them. Round
 * shapes have a radius of half their side, such as 24 for 48, so both numbers must change
 * together. The same goes for the meter's track and fill, which share a height of 6.
 */
import { StyleSheet } from 'react-native';

/**
 * Sets a border width without a colour, so whoever uses a card style supplies the colour.
 */
const card = { borderWidth: 1, borderRadius: 16 } as const;
/**
 * `as const` keeps the literal type `'center'`; widened to string, it would no longer fit the
 * style types after spreading.
 */
const centred = { alignItems: 'center', justifyContent: 'center' } as const;

/** The layout of the frame, the workbooks and the summaries. */
export const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { padding: 16, gap: 16 },
  group: { gap: 12 },
  notice: { gap: 12, paddingVertical: 12 },
  wrap: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 12 },
  helpButton: { ...centred, width: 48, height: 48, borderRadius: 24 },
  book: {
    ...card,
    minHeight: 88,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 14,
  },
  bookIcon: { ...centred, width: 48, height: 48, borderRadius: 14 },
  bookCopy: { flex: 1, minWidth: 0, gap: 2 },
  tipCard: { ...card, flexDirection: 'row', gap: 10, padding: 14 },
  tipCopy: { flex: 1, gap: 4 },
  tipText: { fontSize: 12, lineHeight: 18 },
  detailHero: { ...card, alignItems: 'center', gap: 8, padding: 20 },
  bookIconLarge: { ...centred, width: 60, height: 60, borderRadius: 18 },
  progressMeter: { alignSelf: 'stretch', height: 6, borderRadius: 3, overflow: 'hidden' },
  meterFill: { height: 6, borderRadius: 3 },
  entry: { ...card, ...centred, minHeight: 92, gap: 4, padding: 16 },
  entryTitle: { ...centred, flexDirection: 'row', flexWrap: 'wrap', columnGap: 8 },
  entryBadge: { borderRadius: 999, paddingHorizontal: 8, paddingVertical: 2 },
  results: { ...card, alignSelf: 'stretch', paddingHorizontal: 16, paddingVertical: 6 },
  resultRow: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 8 },
  summaryCard: { ...card, alignItems: 'center', gap: 10, padding: 16, paddingTop: 24 },
  summaryBadge: { ...centred, width: 60, height: 60, borderRadius: 30 },
  summaryStatGrid: { ...card, alignSelf: 'stretch', flexDirection: 'row', paddingVertical: 12 },
  summaryStatBox: { flex: 1, alignItems: 'center', gap: 2, paddingHorizontal: 4 },
});
