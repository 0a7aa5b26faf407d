/*
 * Shows the user's own posts, page by page, under a card that invites them to write a new one. The
 * post query and the owner facts load separately; the facts are put into a context once so that
 * the cards below can share them. Pulling to refresh reloads both, together with the capabilities.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { MainTabIcon } from '../../design/icons/MainTabIcon';
import { useTheme } from '../../design/theme/ThemeProvider';
import { PostOwnerFactsContext, useOwnerFacts } from '../../discovery/posts/ownerFacts';
import { PostCard } from '../../discovery/posts/PostCard';
import { useGoBack } from '../../navigation/back/useGoBack';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { FeatureAccess } from '../../navigation/features/FeatureAccess';
import { MySocialAvatar } from '../../profile/visuals/MySocialAvatar';
import type { SocialProfileRecord } from '../../social/api/profileRecords';
import { socialApi } from '../../social/api/socialApi';
import { ErrorNotice } from '../../social/kit/ErrorNotice';
import { Busy, More } from '../../social/kit/listStates';
import { Shell } from '../../social/kit/Shell';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { useSocialPages } from '../../social/queries/useSocialPages';
import { mainTabSurface } from '../../ui/cards/mainTabSurface';
import { AppGradient } from '../../ui/gradient/AppGradient';
import { AppPressable } from '../../ui/pressable/AppPressable';

const AVATAR_SIZE = 42;

export function MyPostsScreen() {
  // The content is a separate component so that its queries start only when the gate renders its
  // children.
  return (
    <FeatureAccess feature="community">
      <MyPostsScreenContent />
    </FeatureAccess>
  );
}

function MyPostsScreenContent() {
  const t = useSocialText();
  const goBack = useGoBack((navigation) =>
    navigation.navigate('SocialMe', { section: 'management' }),
  );
  // Tracks the pull alone, so loading a further page does not show the refresh indicator.
  const [refreshing, setRefreshing] = useState(false);
  const { me, capabilities, facts } = useOwnerFacts();
  const pages = useSocialPages(['my-posts'], socialApi.myPosts);
  // Deleted posts can still be in the loaded pages: ten items with three deleted give seven cards.
  // The empty card is decided by this filtered list, not by the raw items.
  const posts = pages.items.filter(({ deleted }) => !deleted);

  async function refresh(): Promise<void> {
    setRefreshing(true);
    // allSettled waits for the three reloads and does not reject when one fails, so the line that
    // ends the refreshing state is still reached.
    await Promise.allSettled([pages.refetch(), me.refetch(), capabilities.refetch()]);
    setRefreshing(false);
  }

  return (
    <Shell
      testID="social-my-posts"
      title={t('我的动态', 'ໂພສຂອງຂ້ອຍ')}
      onBack={goBack}
      refreshing={refreshing}
      onRefresh={refresh}
    >
      <ComposeCard profile={me.data?.profile} />
      <ErrorNotice error={pages.error} />
      {pages.isPending && <Busy />}
      <PostOwnerFactsContext value={facts}>
        {posts.map((post) => (
          <PostCard key={post.id} post={post} presentation="settings" />
        ))}
      </PostOwnerFactsContext>
      {pages.isSuccess && posts.length === 0 && <NoOwnPosts />}
      <More
        hasMore={pages.hasNextPage}
        busy={pages.isFetchingNextPage}
        onPress={() => void pages.fetchNextPage()}
      />
    </Shell>
  );
}

/**
 * The last entry wins, so the surface colour here overrides any background from mainTabSurface.
 * This is a hook, although it is called inside style arrays, and therefore has to run
 * unconditionally in both cards.
 */
function useCardStyle() {
  const palette = useTheme().colors.semantic.mainTabs;
  return [styles.card, mainTabSurface(palette), { backgroundColor: palette.surface }];
}

/**
 * The icon takes half the badge: 21 in the compose card's 42, 28 in the empty card's 56.
 */
function SparkleBadge({ size }: { readonly size: number }) {
  const { greenSoft, greenInk } = useTheme().colors.semantic.mainTabs;
  return (
    <View style={[styles.badge, { width: size, height: size, backgroundColor: greenSoft }]}>
      <MainTabIcon name="sparkles" size={size / 2} color={greenInk} />
    </View>
  );
}

/**
 * Until a profile is there, a badge of the same size stands in for the avatar, so the row does not
 * shift when it arrives. The pill is at least 32 high, and its hitSlop of 8 above and below brings
 * the touch area to 48.
 */
function ComposeCard({ profile }: { readonly profile: SocialProfileRecord | null | undefined }) {
  const t = useSocialText();
  const { green, greenEnd, onAccent } = useTheme().colors.semantic.mainTabs;
  const navigation = useSocialNavigation();
  return (
    <View testID="social-my-posts-compose-card" style={[useCardStyle(), styles.compose]}>
      {profile ? (
        <MySocialAvatar profile={profile} size={AVATAR_SIZE} variant="avatar" />
      ) : (
        <SparkleBadge size={AVATAR_SIZE} />
      )}
      <View style={styles.invitation}>
        <Text bold>{t('记录今天的新动态', 'ບັນທຶກໂພສໃໝ່ມື້ນີ້')}</Text>
        <Text variant="caption" colorVariant="secondary">
          {t('分享学习点滴与生活瞬间', 'ແບ່ງປັນການຮຽນ ແລະ ຊີວິດປະຈຳວັນ')}
        </Text>
      </View>
      <AppPressable
        role="button"
        hitSlop={8}
        onPress={() => navigation.navigate('SocialCompose')}
        style={styles.pill}
      >
        <AppGradient start={green} end={greenEnd} />
        <Text variant="caption" bold style={{ color: onAccent }}>
          {t('发布动态', 'ສ້າງໂພສ')}
        </Text>
      </AppPressable>
    </View>
  );
}

/**
 * Shown after a successful load, so neither waiting nor a failed first load claims that there are
 * no posts.
 */
function NoOwnPosts() {
  const t = useSocialText();
  return (
    <View testID="social-my-posts-empty" style={[useCardStyle(), styles.empty]}>
      <SparkleBadge size={56} />
      <Text role="heading" bold center>
        {t('还没有发布过动态', 'ຍັງບໍ່ເຄີຍສ້າງໂພສ')}
      </Text>
      <Text variant="bodySmall" colorVariant="secondary" center>
        {t('记录学习点滴或生活瞬间，让更多语伴认识你', 'ບັນທຶກການຮຽນ ຫຼື ຊີວິດປະຈຳວັນ ເພື່ອໃຫ້ໝູ່ຮູ້ຈັກເຈົ້າຫຼາຍຂຶ້ນ')}
      </Text>
    </View>
  );
}

/**
 * When avatar, text at its basis of 140 and pill do not fit in one row, the pill wraps, and its
 * automatic left margin keeps it at the right edge. The pill's hidden overflow clips the gradient
 * to the round ends.
 */
const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: 10, padding: 16, borderRadius: 20 },
  compose: { flexDirection: 'row', flexWrap: 'wrap' },
  invitation: { flexGrow: 1, flexBasis: 140 },
  pill: {
    minHeight: 32,
    justifyContent: 'center',
    marginLeft: 'auto',
    paddingHorizontal: 12,
    borderRadius: 999,
    overflow: 'hidden',
  },
  empty: { paddingVertical: 40 },
  badge: { borderRadius: 999, alignItems: 'center', justifyContent: 'center' },
});
