/*
 * Draws the two bars above the feed: the header's buttons and the row of filter chips. Each button
 * leads away from the feed, one through the discovery action and the other through navigation. The
 * chips are plain views built from a constant list, with the position in that list deciding how
 * each looks and what a screen reader says. Neither component takes props or holds state, so both
 * redraw only when language, theme or another hook they read changes.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { type TextPair, useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { Text } from '../../social/kit/Text';
import { HeaderButton } from '../../ui/appBar/HeaderButton';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { useDiscoverAction } from './CommunityDiscoveryScope';

/**
 * Chinese first, then Lao. The order matters, as the entry at index 0 is drawn as the chosen one.
 * Titles also serve as keys, so no two may be equal within a language.
 */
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
  // Comes from the discovery scope, not from navigation, so what the search button does is decided
  // there.
  const discover = useDiscoverAction();
  return (
    <View style={styles.buttons}>
      <HeaderButton
        glyph="search"
        size={18}
        aria-label={t('发现朋友', 'ຄົ້ນຫາໝູ່')}
        onPress={discover}
      />
      <HeaderButton
        glyph="bell"
        size={18}
        aria-label={t('公告', 'ປະກາດ')}
        onPress={() => navigation.navigate('AnnouncementList')}
      />
    </View>
  );
});

/** Only the first filter exists so far; none reacts. */
export const FeedFilters = memo(function FeedFilters() {
  // `pick` goes straight to `map`, which also passes it the index and the array. A second
  // parameter added to `pick` would silently receive the index here.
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
  bar: { borderBottomWidth: 1 },
  chips: { gap: 8, paddingHorizontal: 12, paddingVertical: 8 },
  chip: { justifyContent: 'center', paddingHorizontal: 14, paddingVertical: 4, borderRadius: 999 },
});
