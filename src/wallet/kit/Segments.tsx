import { ScrollView, StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useFontScale } from '../../design/typography/useFontScale';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { WalletText } from './typography';

export function Segments<Key extends string>({
  tabs,
  selected,
  onSelect,
  tabWidth,
}: {
  tabs: readonly (readonly [key: Key, label: string])[];
  selected: string;
  onSelect: (key: Key) => void;
  /** At least so wide is each tab of a strip that moves sideways, instead of sharing the row. */
  tabWidth?: number;
}) {
  const { ui, stitchWallet } = useTheme().colors.semantic;
  // At the normal text size three share one row, and a long label breaks instead.
  const equal = useFontScale() <= 1 && { flexBasis: 0 };
  const width = tabWidth ? { flexGrow: 0, minWidth: tabWidth } : equal;
  const raised = {
    backgroundColor: ui.surface,
    boxShadow: [{ offsetX: 0, offsetY: 1, blurRadius: 3, color: stitchWallet.shadow }],
  };
  const strip = (
    <View
      role="tablist"
      style={[
        styles.segments,
        tabWidth !== undefined && styles.strip,
        { backgroundColor: stitchWallet.divider },
      ]}
    >
      {tabs.map(([key, label]) => (
        <AppPressable
          key={key}
          role="tab"
          aria-selected={key === selected}
          accessibilityLabel={label}
          onPress={() => onSelect(key)}
          style={[styles.segment, width, key === selected && raised]}
        >
          <WalletText
            center
            bold={key === selected}
            colorVariant="secondary"
            style={key === selected && { color: stitchWallet.active }}
          >
            {label}
          </WalletText>
        </AppPressable>
      ))}
    </View>
  );
  return tabWidth ? (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} style={styles.sideways}>
      {strip}
    </ScrollView>
  ) : (
    strip
  );
}

const styles = StyleSheet.create({
  segments: { flexDirection: 'row', flexWrap: 'wrap', gap: 4, padding: 4, borderRadius: 16 },
  strip: { flexWrap: 'nowrap' },
  /** A scroll view would take all the height that a short page leaves. */
  sideways: { flexGrow: 0 },
  segment: {
    flexGrow: 1,
    minWidth: 96,
    minHeight: 44,
    maxWidth: '100%',
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderRadius: 12,
  },
});
