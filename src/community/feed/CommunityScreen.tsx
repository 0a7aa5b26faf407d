import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { isNetworkReadError, isRecoverableReadError } from '../../core/network/readErrors';
import { useQueryClient, useReadVisibility } from '../../core/query';
import { PostOwnerFactsContext, useOwnerFacts } from '../../discovery/posts/ownerFacts';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { FeatureAccess, FeatureAccessFeedback } from '../../navigation/features/FeatureAccess';
import { useTabReady } from '../../navigation/readiness/useTabReady';
import type { SocialPostRecord } from '../../social/api/postRecords';
import { socialApi } from '../../social/api/socialApi';
import { ErrorNotice } from '../../social/kit/ErrorNotice';
import { Empty } from '../../social/kit/listStates';
import { Shell, type ShellProps } from '../../social/kit/Shell';
import { useSocialText } from '../../social/kit/useSocialText';
import { socialKey } from '../../social/queries/socialKeys';
import { useSocialAccount } from '../../social/queries/useSocialAccount';
import { useSocialPages } from '../../social/queries/useSocialPages';
import { useCanSend } from '../../startup/auth/useAccountScope';
import { ReadFeedback } from '../../ui/states/ReadFeedback';
import { CommunityDiscoveryScope } from './CommunityDiscoveryScope';
import { CommunityFeedList } from './CommunityFeedList';
import { ComposeRow, TopicCards } from './composePrompts';
import { FeedFilters, HeaderButtons } from './feedBars';
import { CommunitySkeleton, FeedEnd, NextPageSpinner, NoPosts } from './feedStates';

const NO_POSTS: readonly SocialPostRecord[] = [];

export function CommunityScreen() {
  return (
    <FeatureAccess
      feature="community"
      fallback={(access) => (
        <CommunityShell>
          <FeatureAccessFeedback feature="community" access={access} showBack={false} />
        </CommunityShell>
      )}
    >
      <CommunityDiscoveryScope>
        <CommunityHome />
      </CommunityDiscoveryScope>
    </FeatureAccess>
  );
}

function CommunityShell(props: Pick<ShellProps, 'children' | 'headerAction'>) {
  const title = useSocialText()('友集', 'ໝູ່ເພື່ອນ');
  return (
    <Shell
      {...props}
      tabRoot
      muted={false}
      scroll={false}
      title={title}
      testID="social-community"
    />
  );
}

function CommunityHome() {
  const t = useSocialText();
  const navigation = useSocialNavigation();
  const account = useSocialAccount();
  const client = useQueryClient();
  const [refreshing, setRefreshing] = useState(false);
  const { me, capabilities, facts } = useOwnerFacts();
  const isOn = capabilities.data?.community === true;
  const feed = useSocialPages(['feed'], socialApi.feed, isOn, false, {
    notifyOnChangeProps: ['data', 'error', 'status', 'fetchStatus'],
  });
  useTabReady('community', !capabilities.isPending && (!isOn || !feed.isPending));

  const error = capabilities.error ?? feed.error;
  const isEmpty = feed.items.length === 0;
  const awaitsRecovery = isEmpty && isRecoverableReadError(error);
  // A read that is asked for before the session is confirmed fails, and would stop the paging.
  const canRead = useCanSend();
  const isVisible = useReadVisibility();

  async function refresh(): Promise<void> {
    if (!canRead) return;
    setRefreshing(true);
    await Promise.allSettled([feed.refetch(), me.refetch()]);
    setRefreshing(false);
  }

  const { fetchNextPage, data: drawn } = feed;
  const mayPage =
    isVisible && canRead && isOn && feed.hasNextPage && !feed.isFetching && !feed.error;
  const loadMore = useCallback(() => {
    // A busy list may still tell of its old end when the next page has come but is not drawn yet.
    const isDrawn = client.getQueryData(socialKey(account, 'feed')) === drawn;
    if (mayPage && isDrawn) void fetchNextPage({ cancelRefetch: false });
  }, [client, account, drawn, mayPage, fetchNextPage]);
  const openComments = useCallback(
    (postId: string) => navigation.navigate('SocialPost', { postId }),
    [navigation],
  );

  function empty() {
    if (awaitsRecovery) return <CommunitySkeleton />;
    if (capabilities.data && !isOn) {
      return (
        <View style={styles.gutter}>
          <Empty text={t('友集暂未开放。', 'ໝູ່ເພື່ອນຍັງບໍ່ເປີດ.')} />
        </View>
      );
    }
    if (feed.isPending) return <CommunitySkeleton />;
    return isOn && isEmpty && !feed.error ? <NoPosts /> : null;
  }

  function footer() {
    if (feed.isFetchingNextPage) return <NextPageSpinner />;
    if (feed.hasNextPage && feed.isFetchNextPageError) {
      return (
        <View style={styles.centred}>
          <ReadFeedback error={feed.error} />
        </View>
      );
    }
    return !isEmpty && !feed.hasNextPage && !error ? <FeedEnd /> : null;
  }

  const profile = me.data?.profile;
  const header = (
    <View style={styles.header}>
      {!awaitsRecovery && !feed.isPending && <ComposeRow profile={profile} disabled={!isOn} />}
      {isOn && <TopicCards city={profile?.city} />}
      {error && !isNetworkReadError(error) && (
        <View style={styles.gutter}>
          <ErrorNotice error={error} />
        </View>
      )}
    </View>
  );

  return (
    <CommunityShell headerAction={<HeaderButtons />}>
      <FeedFilters />
      <PostOwnerFactsContext value={facts}>
        <CommunityFeedList
          items={isOn ? feed.items : NO_POSTS}
          header={header}
          empty={empty()}
          footer={footer()}
          account={account}
          refreshing={refreshing}
          onRefresh={refresh}
          onLoadMore={loadMore}
          onOpenComments={openComments}
        />
      </PostOwnerFactsContext>
    </CommunityShell>
  );
}

const styles = StyleSheet.create({
  header: { paddingTop: 12, gap: 6 },
  gutter: { paddingHorizontal: 12, paddingBottom: 6 },
  centred: { alignItems: 'center' },
});
