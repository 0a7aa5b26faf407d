/*
 * Draws the row of tabs on a profile page and marks the chosen one. It keeps no state: the parent
 * passes the current tab in and learns of a press through onChange.
 */
import { StyleSheet, View, type ViewProps } from 'react-native';
import { type TextPair, useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { Text } from '../../social/kit/Text';
import { AppPressable } from '../../ui/pressable/AppPressable';
import type { PartnerTab } from './partnerFacts';

/**
 * The order here is the order on screen, and each pair holds the Chinese text before the Lao. The
 * type does not demand completeness: a value added to PartnerTab compiles without an entry here
 * and simply gets no tab.
 */
const TABS: readonly (readonly [PartnerTab, TextPair])[] = [
  ['all', ['全部', 'ທັງໝົດ']],
  ['photos', ['照片', 'ຮູບ']],
  ['videos', ['视频', 'ວິດີໂອ']],
];

interface PartnerTabsProps {
  readonly tab: PartnerTab;
  /** Without it the tabs are disabled. */
  readonly onChange?: (tab: PartnerTab) => void;
  /**
   * Set on the outer row, so the measured box includes its padding and bottom border.
   */
  readonly onLayout?: ViewProps['onLayout'];
}

export function PartnerTabs({ tab, onChange, onLayout }: PartnerTabsProps) {
  const { pick } = useText();
  const { surface, line, button, ink, secondary } = useTheme().colors.semantic.partnerProfile;
  return (
    <View
      role="tablist"
      testID="partner-tabs"
      onLayout={onLayout}
      style={[styles.row, { backgroundColor: surface, borderColor: line }]}
    >
      {TABS.map(([key, title]) => (
        <AppPressable
          key={key}
          role="tab"
          aria-selected={key === tab}
          testID={`partner-tab-${key}`}
          disabled={!onChange}
          onPress={() => onChange?.(key)}
          style={[styles.pill, key === tab && { backgroundColor: button }]}
        >
          <Text
            style={[
              styles.title,
              key === tab
                ? { color: ink, fontWeight: '600' }
                : { color: secondary, fontWeight: '400' },
            ]}
          >
            {pick(title)}
          </Text>
        </AppPressable>
      ))}
    </View>
  );
}

/**
 * Wrapping lets a pill move to a second line when long or enlarged text no longer fits, which
 * makes the row taller; use the measured height rather than a fixed one.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: 4,
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderBottomWidth: 1,
  },
  pill: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 16, borderRadius: 17 },
  title: { fontSize: 15, lineHeight: 22 },
});
