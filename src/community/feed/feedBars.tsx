import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { type TextPair, useText } from '../../core/i18n/useText';
import { type MainTabGlyph, MainTabIcon } from '../../design/icons/MainTabIcon';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { Text } from '../../social/kit/Text';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { useDiscoverAction } from './CommunityDiscoveryScope';

const FILTERS: readonly TextPair[] = [
  ['推荐', 'ແນະນຳ'],
  ['关注', 'ຕິດຕາມ'],
  ['同城', 'ເມືອງດຽວກັນ'],
  ['打卡', 'ບັນທຶກ'],
  ['求纠正', 'ຂໍແກ້ໄຂ'],
];

export const HeaderButtons = memo(function HeaderButtons() {
  const { text: t } = useText();
  const navigation = useSocialNavigation();
  const discover = useDiscoverAction();
  return (
    <View style={styles.buttons}>
      <RoundButton glyph="search" label={t('发现朋友', 'ຄົ້ນຫາໝູ່')} onPress={discover} />
      <RoundButton
        glyph="bell"
        label={t('公告', 'ປະກາດ')}
        onPress={() => navigation.navigate('AnnouncementList')}
      />
    </View>
  );
});

interface RoundButtonProps {
  readonly glyph: MainTabGlyph;
  readonly label: string;
  readonly disabled?: boolean;
  readonly onPress: () => void;
}

export function RoundButton({ glyph, label, ...press }: RoundButtonProps) {
  const { controlFill, menuInk } = useTheme().colors.semantic.mainTabs;
  return (
    <AppPressable
      {...press}
      role="button"
      aria-label={label}
      hitSlop={6}
      style={[styles.round, { backgroundColor: controlFill }]}
    >
      <MainTabIcon name={glyph} size={18} color={menuInk} />
    </AppPressable>
  );
}

/** Only the first filter exists so far; none reacts. */
export const FeedFilters = memo(function FeedFilters() {
  const { text: t, pick } = useText();
  const palette = useTheme().colors.semantic.mainTabs;
  return (
    <View
      style={[styles.bar, { backgroundColor: palette.filterSurface, borderColor: palette.line }]}
    >
      <AppScrollView horizontal testID="community-filters" contentContainerStyle={styles.chips}>
        {FILTERS.map(pick).map((title, index) => (
          <View
            key={title}
            accessible
            aria-label={index === 0 ? title : title + t('，暂未开放', ' ຍັງບໍ່ເປີດ')}
            style={[styles.chip, { backgroundColor: index === 0 ? palette.green : palette.fill }]}
          >
            <Text
              variant="bodySmall"
              medium
              style={{ color: index === 0 ? palette.onAccent : palette.secondary }}
            >
              {title}
            </Text>
          </View>
        ))}
      </AppScrollView>
    </View>
  );
});

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', gap: 10 },
  round: {
    width: 36,
    height: 36,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
  },
  bar: { borderBottomWidth: 1 },
  chips: { gap: 8, paddingHorizontal: 12, paddingVertical: 8 },
  chip: { justifyContent: 'center', paddingHorizontal: 14, paddingVertical: 4, borderRadius: 999 },
});
