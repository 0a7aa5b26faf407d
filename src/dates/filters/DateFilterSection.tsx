/*
 * Lays out the filter page: a section has a heading with an optional note, and a block inside it
 * has a label with its current value. The pieces only arrange their children and hold no state or
 * filter logic. Spacing comes from the shared styles, colours from useFilterTones.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { DateText } from '../page/DateText';
import { useFilterTones } from './DateFilterOptions';

interface DateFilterSectionProps {
  readonly title: string;
  readonly note?: string;
  /**
   * Leaves out the line above, which would otherwise divide the section from nothing.
   */
  readonly first?: boolean;
  readonly children: ReactNode;
}

export function DateFilterSection({
  title,
  note,
  first = false,
  children,
}: DateFilterSectionProps) {
  const { divider } = useFilterTones();
  return (
    <View style={[styles.section, !first && { borderTopWidth: 1, borderTopColor: divider }]}>
      <View style={styles.line}>
        <DateText role="heading" size={15} weight={700}>
          {title}
        </DateText>
        {note !== undefined && <FilterNote text={note} />}
      </View>
      {children}
    </View>
  );
}

/**
 * Stands beside a section's title, through note, or under a control as a child of its own.
 */
export function FilterNote({ text }: { readonly text: string }) {
  return (
    <DateText size={12} lineHeight={18} color={useFilterTones().secondary}>
      {text}
    </DateText>
  );
}

interface FilterBlockProps {
  readonly label: string;
  /** The current choice, at the right. */
  readonly value?: string;
  /**
   * Fades the whole block, children included, but does not disable them; the caller has to disable
   * the controls itself.
   */
  readonly dimmed?: boolean;
  readonly children: ReactNode;
}

/** One labelled control inside a section. */
export function FilterBlock({ label, value, dimmed = false, children }: FilterBlockProps) {
  // The value is drawn in the ink that marks a checked option, so it reads as the current choice.
  const { selectedInk } = useFilterTones();
  return (
    <View style={[styles.block, dimmed && styles.dimmed]}>
      <View style={[styles.line, styles.spread]}>
        <DateText size={13} tone="secondaryText">
          {label}
        </DateText>
        {value !== undefined && (
          <DateText size={13} weight={600} color={selectedInk}>
            {value}
          </DateText>
        )}
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { paddingVertical: 16, gap: 12 },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8 },
  spread: { justifyContent: 'space-between' },
  block: { gap: 6 },
  dimmed: { opacity: 0.4 },
});
