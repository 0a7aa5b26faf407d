import SlidersHorizontal from 'lucide-react-native/icons/sliders-horizontal';
import { Fragment } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { AppPressable } from '../../ui';
import { tableCopy } from './tableCopy';
import { TableText, useTablePalette } from './tableParts';
import { PAGE_INSET, typeName } from './tableView';
import type { PinyinTable } from './usePinyinTable';

export function FinalsStrip({ table }: { readonly table: PinyinTable }) {
  const palette = useTablePalette();
  const { pick } = useText();
  const { finals, finalId } = table;
  return (
    <View
      style={[styles.strip, { backgroundColor: palette.surface, borderColor: palette.outline }]}
    >
      <View style={styles.header}>
        <View style={styles.title}>
          <SlidersHorizontal size={16} color={palette.primary} />
          <TableText size={13} bold role="heading">
            {pick(tableCopy.finals)}
          </TableText>
        </View>
        <TableText size={12} ink="muted">
          {pick(tableCopy.finalTypes)}
        </TableText>
      </View>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        testID="pinyin-table-finals"
        contentContainerStyle={styles.pills}
      >
        {finals.map((final, index) => {
          const selected = final.contentId === finalId;
          return (
            <Fragment key={final.contentId}>
              {index > 0 && finals[index - 1]?.finalType !== final.finalType && (
                <View style={[styles.divider, { backgroundColor: palette.outline }]} />
              )}
              <AppPressable
                role="button"
                aria-label={`${pick(typeName(final))} ${final.label}`}
                aria-selected={selected}
                testID={`pinyin-final-${final.value}`}
                onPress={() => void table.chooseFinal(final.contentId)}
                style={[
                  styles.pill,
                  { backgroundColor: selected ? palette.selection : palette.pill },
                ]}
              >
                <TableText size={17} medium ink={selected ? 'onPrimary' : 'secondary'}>
                  {final.label}
                </TableText>
              </AppPressable>
            </Fragment>
          );
        })}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  strip: { gap: 8, paddingTop: 4, paddingBottom: 12, borderBottomWidth: StyleSheet.hairlineWidth },
  header: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 12,
    paddingHorizontal: PAGE_INSET,
  },
  title: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  pills: { minHeight: 48, alignItems: 'center', gap: 8, paddingHorizontal: PAGE_INSET },
  pill: {
    minWidth: 48,
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 24,
  },
  divider: { width: 1, height: 24, marginHorizontal: 4 },
});
