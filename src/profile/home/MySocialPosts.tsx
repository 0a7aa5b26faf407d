/*
 * Shows the user's own posts on the social home under a title that leads to the page for managing
 * them. `MySocialPosts` owns the title and the load-more button, while `PostList` picks between an
 * error, a loading state, a notice and the cards. Both read the same `home` object, so button and
 * list agree on whether posting is open and whether more pages exist.
 */
import { StyleSheet, View } from 'react-native';
import { isNetworkReadError } from '../../core/network/readErrors';
import { PostOwnerFactsContext } from '../../discovery/posts/ownerFacts';
import { PostCard } from '../../discovery/posts/PostCard';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { ErrorNotice } from '../../social/kit/ErrorNotice';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { useGrowingCount } from '../../ui/lists/useGrowingCount';
import { ReadFeedback } from '../../ui/states/ReadFeedback';
import { MySocialButton } from './MySocialButton';
import { MySocialState } from './MySocialState';
import { SectionTitle } from './SectionTitle';
import type { SocialHome } from './useSocialHome';

export function MySocialPosts({ home }: { readonly home: SocialHome }) {
  const t = useSocialText();
  const navigation = useSocialNavigation();
  const { posts, isPostingOpen } = home;
  // The load-more button does not look at visible posts, so it stays reachable when everything
  // loaded so far is deleted.
  return (
    <View style={styles.page}>
      <SectionTitle
        title={t('我的动态', 'ໂພສຂອງຂ້ອຍ')}
        action={t('管理', 'ຈັດການ')}
        onPress={() => navigation.navigate('SocialMyPosts')}
      />
      <PostList home={home} />
      {isPostingOpen && posts.hasNextPage && !posts.error && (
        <MySocialButton
          variant="secondary"
          title={t('加载更多', 'ໂຫຼດເພີ່ມ')}
          loading={posts.isFetchingNextPage}
          onPress={() => posts.fetchNextPage()}
        />
      )}
    </View>
  );
}

function PostList({
  home: { capabilities, posts, facts, isPostingOpen, publish },
}: {
  readonly home: SocialHome;
}) {
  const t = useSocialText();
  // Deleted posts are still in `posts.items` and are dropped here. With 10 items all deleted and a
  // next page, the user is told to load on, not that there are no posts.
  const visible = posts.items.filter((post) => !post.deleted);
  const isOffline = isNetworkReadError(posts.error);

  if (capabilities.error) {
    // Without a network, what was read before is still worth showing.
    const canShow = isNetworkReadError(capabilities.error) && visible.length > 0;
    if (!canShow) return <ErrorNotice error={capabilities.error} />;
  }
  if (capabilities.isPending) return <MySocialState kind="loading" />;
  if (!isPostingOpen) {
    return (
      <Text colorVariant="secondary">
        {t('社区功能暂未开放，请稍后再试。', 'ຊຸມຊົນຍັງບໍ່ເປີດ. ກະລຸນາລອງໃໝ່.')}
      </Text>
    );
  }
  // A network failure replaces the list only if nothing is visible; posts already read stay on
  // screen. A failure of another kind hides them.
  if (isOffline && visible.length === 0)
    return <ReadFeedback error={posts.error} fetching={posts.isFetching} />;
  if (posts.error && !isOffline) return <MySocialState kind="error" />;
  if (posts.isPending) return <MySocialState kind="loading" />;
  if (visible.length === 0) {
    if (!posts.hasNextPage) return <MySocialState kind="empty" onAction={publish} />;
    return (
      <Text colorVariant="secondary">
        {t('当前页没有可展示的动态，请继续加载。', 'ໜ້ານີ້ບໍ່ມີໂພສສະແດງ. ກະລຸນາໂຫຼດເພີ່ມ.')}
      </Text>
    );
  }
  return (
    <PostOwnerFactsContext value={facts}>
      <Cards posts={visible} />
    </PostOwnerFactsContext>
  );
}

function Cards({ posts }: { readonly posts: SocialHome['posts']['items'] }) {
  // Limits how many cards are mounted: with 10 posts and a count of 4, those at index 0 to 3 are
  // rendered.
  const drawn = useGrowingCount(posts.length, 2, false);
  return posts
    .slice(0, drawn)
    .map((post) => <PostCard key={post.id} post={post} presentation="profile" />);
}

const styles = StyleSheet.create({ page: { gap: 12 } });
