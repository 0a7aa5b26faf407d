// The titles, notes and sections of the partner filter.
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import type { AppTextProps } from '../../design/typography/AppText';
import { Text } from '../../social/kit/Text';

export const useFilterColors = () => useTheme().colors.semantic.partnerFilter;

/**
 * The caller's props come after `medium` and its style comes last, so both can override the
 * defaults.
 */
export function Title({ style, ...text }: AppTextProps) {
  const { ink } = useFilterColors();
  return <Text medium {...text} style={[styles.title, { color: ink }, style]} />;
}

/**
 * The same order of styles lets the pill in `Section` replace the secondary colour with its own
 * ink.
 */
export function Note({ style, ...text }: AppTextProps) {
  const { secondary } = useFilterColors();
  return <Text {...text} style={[styles.note, { color: secondary }, style]} />;
}

interface SectionProps {
  readonly title: string;
  /** The current choice. */
  readonly value?: string;
  /**
   * Leaves out the line above, which otherwise parts a section from the one before it.
   */
  readonly first?: boolean;
  readonly children: ReactNode;
}

/**
 * Only an undefined `value` leaves out the pill; an empty string would still draw an empty one.
 * The children follow below the header, spaced by the section's gap.
 */
export function Section({ title, value, first = false, children }: SectionProps) {
  const { divider, selected, selectedInk } = useFilterColors();
  return (
    <View style={[styles.section, !first && { borderTopWidth: 1, borderTopColor: divider }]}>
      <View style={styles.header}>
        <Title role="heading">{title}</Title>
        {value !== undefined && (
          <View style={[styles.pill, { backgroundColor: selected }]}>
            <Note medium style={{ color: selectedInk }}>
              {value}
            </Note>
          </View>
        )}
      </View>
      {children}
    </View>
  );
}

/**
 * Titles and notes may shrink and the header may wrap, so a long title or choice breaks onto
 * further lines or moves the pill below, instead of running out of the row.
 */
const styles = StyleSheet.create({
  title: { flexShrink: 1, fontSize: 15, lineHeight: 22 },
  note: { flexShrink: 1, fontSize: 12, lineHeight: 18 },
  section: { paddingVertical: 16, gap: 10 },
  header: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
  },
  pill: { borderRadius: 999, paddingHorizontal: 10, paddingVertical: 3 },
});
