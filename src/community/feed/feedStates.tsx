/*
 * Holds what the feed shows in place of posts or after them: a skeleton, a spinner for the next
 * page, an empty state and a closing strip. None of them keeps state or knows about the feed's
 * data, so choosing between them is up to the caller. The empty state and the closing strip share
 * one way out, the discovery action.
 */
import { StyleSheet, View } from 'react-native';
import type { TextPair } from '../../core/i18n/useText';
import { MainTabIcon } from '../../design/icons/MainTabIcon';
import { useTheme } from '../../design/theme/ThemeProvider';
import { Button } from '../../social/kit/Button';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { DelayedActivityIndicator } from '../../ui/states/DelayedActivityIndicator';
import { EntrySkeleton } from '../widgets/EntrySkeleton';
import { useDiscoverAction } from './CommunityDiscoveryScope';

/**
 * Used by both the skeleton and the spinner, so a first load and a later page are announced in the
 * same words.
 */
const LOADING: TextPair = ['正在加载动态', 'ກຳລັງໂຫຼດໂພສ'];

/**
 * `accessible` on the outer view makes the whole skeleton one element for a screen reader, which
 * then announces a single loading state instead of stepping through the placeholder shapes. The
 * two body heights differ to resemble a longer and a shorter post.
 */
export function CommunitySkeleton() {
  const t = useSocialText();
  const backgroundColor = useTheme().colors.surfaceContainer;
  return (
    <View
      accessible
      aria-busy
      role="progressbar"
      aria-label={t(...LOADING)}
      style={styles.skeleton}
    >
      <View style={[styles.block, { backgroundColor }]} />
      <EntrySkeleton bodyHeight={140} />
      <EntrySkeleton bodyHeight={72} />
    </View>
  );
}

export function NextPageSpinner() {
  const t = useSocialText();
  return (
    <DelayedActivityIndicator
      networkRead
      accessibilityLabel={t(...LOADING)}
      style={styles.spinner}
    />
  );
}

/**
 * The text invites the person to post, while the only button leads to finding friends; the
 * composer is not reached from here.
 */
export function NoPosts() {
  const t = useSocialText();
  const { greenSoft, greenInk } = useTheme().colors.semantic.mainTabs;
  const discover = useDiscoverAction();
  return (
    <View style={styles.empty}>
      <View style={[styles.tile, { backgroundColor: greenSoft }]}>
        <MainTabIcon name="users" size={36} color={greenInk} />
      </View>
      <Text role="heading" variant="h3" bold center>
        {t('还没有动态', 'ຍັງບໍ່ມີໂພສ')}
      </Text>
      <Text center colorVariant="secondary">
        {t('发布第一条动态，分享你的生活。', 'ສ້າງໂພສທຳອິດ ແລະ ແບ່ງປັນຊີວິດຂອງເຈົ້າ.')}
      </Text>
      <Button
        title={t('去发现朋友', 'ຄົ້ນພົບໝູ່')}
        fullWidth={false}
        onPress={discover}
        style={styles.discover}
      />
    </View>
  );
}

/**
 * The whole strip is one button. Its label replaces the visible text for a screen reader and names
 * only the action, without the words about the end of the list.
 */
export function FeedEnd() {
  const t = useSocialText();
  const { faint } = useTheme().colors.semantic.mainTabs;
  const discover = useDiscoverAction();
  return (
    <AppPressable
      role="button"
      aria-label={t('去发现认识新朋友', 'ໄປຮູ້ຈັກໝູ່ໃໝ່')}
      onPress={discover}
      style={styles.end}
    >
      <MainTabIcon name="compass" size={16} color={faint} />
      <Text variant="caption" style={[styles.endText, { color: faint }]}>
        {t('已经到底啦，去发现认识新朋友', 'ໝົດແລ້ວ ໄປຮູ້ຈັກໝູ່ໃໝ່')}
      </Text>
    </AppPressable>
  );
}

/**
 * `endText` may shrink because React Native text does not do so by default in a row: a long line
 * would push past the edge beside the icon instead of wrapping.
 */
const styles = StyleSheet.create({
  skeleton: { gap: 24, paddingHorizontal: 12, paddingVertical: 6 },
  block: { height: 60, borderRadius: 20 },
  spinner: { padding: 16 },
  empty: { alignItems: 'center', gap: 10, paddingHorizontal: 24, paddingVertical: 48 },
  tile: { width: 80, height: 80, borderRadius: 24, alignItems: 'center', justifyContent: 'center' },
  discover: { minWidth: 184, alignSelf: 'center', marginTop: 10 },
  end: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingHorizontal: 16,
  },
  endText: { flexShrink: 1 },
});
