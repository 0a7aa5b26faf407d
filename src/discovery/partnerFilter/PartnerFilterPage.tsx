import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { Button } from '../../social/kit/Button';
import { ErrorNotice } from '../../social/kit/ErrorNotice';
import { Text } from '../../social/kit/Text';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { Title, useFilterColors } from './filterParts';
import { PartnerFilterAdvanced } from './PartnerFilterAdvanced';
import { PartnerFilterBasic } from './PartnerFilterBasic';
import type { FilterTab } from './sectionTabs';
import type { PartnerFilter } from './usePartnerFilter';
import type { usePartnerFilterNavigation } from './usePartnerFilterNavigation';

const TABS = {
  basic: { label: ['基础筛选', 'ຕົວກອງພື້ນຖານ'], hint: ['定位到基础筛选区域', 'ໄປຫາສ່ວນຕົວກອງພື້ນຖານ'] },
  advanced: { label: ['高级筛选', 'ຕົວກອງຂັ້ນສູງ'], hint: ['定位到高级筛选区域', 'ໄປຫາສ່ວນຕົວກອງຂັ້ນສູງ'] },
} as const;

interface PartnerFilterPageProps {
  readonly filter: PartnerFilter;
  readonly navigation: ReturnType<typeof usePartnerFilterNavigation>;
  readonly onPlaces: () => void;
}

/** The two sections under their tabs. */
export function PartnerFilterPage({ filter, navigation, onPlaces }: PartnerFilterPageProps) {
  const { text, pick } = useText();
  const colors = useFilterColors();
  const { tab, navigate, onControlsLayout, onSectionLayout, ...scroll } = navigation;
  const { locked, canReset } = filter;
  const heading = (section: FilterTab) => (
    <Title role="heading" bold style={styles.heading}>
      {pick(TABS[section].label)}
    </Title>
  );

  return (
    <>
      <View role="tablist" style={[styles.tabs, { borderBottomColor: colors.divider }]}>
        {(['basic', 'advanced'] as const).map((name) => (
          <AppPressable
            key={name}
            role="tab"
            aria-selected={name === tab}
            accessibilityHint={pick(TABS[name].hint)}
            disabled={locked}
            onPress={() => navigate(name)}
            style={styles.tab}
          >
            <Text
              bold={name === tab}
              center
              style={{ color: name === tab ? colors.ink : colors.secondary }}
            >
              {pick(TABS[name].label)}
            </Text>
            {name === tab && (
              <View style={[styles.underline, { backgroundColor: colors.accent }]} />
            )}
          </AppPressable>
        ))}
      </View>
      <AppScrollView
        {...scroll}
        testID="partner-filter-content"
        scrollEventThrottle={16}
        contentContainerStyle={styles.content}
      >
        <AppPressable
          role="button"
          aria-hidden={!canReset}
          disabled={locked || !canReset}
          onPress={filter.reset}
          style={[styles.reset, { opacity: canReset ? (locked ? 0.5 : 1) : 0 }]}
        >
          <Text medium style={{ color: colors.selectedInk }}>
            {text('重置', 'ຕັ້ງຄ່າໃໝ່')}
          </Text>
        </AppPressable>
        <View
          testID="partner-filter-controls"
          aria-hidden={locked}
          onLayout={onControlsLayout}
          style={locked && styles.locked}
        >
          <View
            testID="partner-filter-basic-section"
            onLayout={(event) => onSectionLayout('basic', event)}
          >
            {heading('basic')}
            <PartnerFilterBasic filter={filter} onPlaces={onPlaces} />
          </View>
          <View
            testID="partner-filter-advanced-section"
            onLayout={(event) => onSectionLayout('advanced', event)}
            style={[styles.advanced, { borderTopColor: colors.line }]}
          >
            {heading('advanced')}
            <PartnerFilterAdvanced
              settings={filter.draft}
              disabled={locked}
              onSort={(sort) => filter.edit((draft) => ({ ...draft, sort }))}
              onPrivacy={(key) => filter.edit((draft) => ({ ...draft, [key]: !draft[key] }))}
            />
          </View>
        </View>
      </AppScrollView>
      <SaveNotices filter={filter} />
    </>
  );
}

/** Below the scrolling part, so that a save that has failed is seen wherever the sheet stands. */
function SaveNotices({ filter }: { readonly filter: PartnerFilter }) {
  const { text } = useText();
  const { line } = useFilterColors();
  const { error, refreshError, outcomeUnknown } = filter;
  if (!error && !refreshError && !outcomeUnknown) return null;
  return (
    <AppScrollView
      style={[styles.notices, { borderTopColor: line }]}
      contentContainerStyle={styles.noticeList}
    >
      <ErrorNotice operation error={error} />
      <ErrorNotice error={refreshError} />
      {outcomeUnknown ? (
        <Text role="alert" colorVariant="secondary">
          {text('保存结果尚未确认，请重试确认。草稿已保留。', 'ຍັງຢືນຢັນການບັນທຶກບໍ່ໄດ້ ກະລຸນາລອງຢືນຢັນໃໝ່.')}
        </Text>
      ) : (
        Boolean(error) && (
          <Button
            variant="secondary"
            title={text('保留草稿并刷新版本', 'ຮັກສາຮ່າງແລະໂຫຼດສະບັບໃໝ່')}
            disabled={filter.busy}
            onPress={() => void filter.refreshVersion()}
          />
        )
      )}
    </AppScrollView>
  );
}

const styles = StyleSheet.create({
  tabs: { flexDirection: 'row', borderBottomWidth: 1, paddingHorizontal: 8 },
  tab: { flex: 1, minHeight: 44, alignItems: 'center', justifyContent: 'center', padding: 6 },
  underline: { position: 'absolute', bottom: 0, width: 32, height: 2.5, borderRadius: 1.25 },
  content: { paddingHorizontal: 20, paddingBottom: 16 },
  reset: {
    alignSelf: 'flex-end',
    minHeight: 44,
    justifyContent: 'center',
    borderRadius: 12,
    paddingHorizontal: 10,
    marginRight: -10,
    marginBottom: -12,
    zIndex: 1,
  },
  heading: { fontSize: 17, lineHeight: 24 },
  locked: { opacity: 0.6, pointerEvents: 'none' },
  advanced: { borderTopWidth: 1, marginTop: 20, paddingTop: 20 },
  notices: { flexGrow: 0, flexShrink: 0, maxHeight: '50%', borderTopWidth: 1 },
  noticeList: { gap: 10, paddingHorizontal: 20, paddingVertical: 12 },
});
