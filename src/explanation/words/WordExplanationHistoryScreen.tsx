/*
 * Lists earlier explanations page by page, with recent generation jobs above them.
 * `useExplanationHistory` runs both reads per account and links them: when the job list changes,
 * the history is read again, so a newly finished explanation can turn up without a manual refresh.
 * `ExplanationList` puts the jobs into the list header and the explanations into its rows. Either
 * kind of row opens the same WordExplanation route, one with a `jobId`, the other with an
 * `explanationId`.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { type ReactNode, useEffect, useRef } from 'react';
import { FlatList, type PressableProps, StyleSheet, View } from 'react-native';
import { type TextPair, useText } from '../../core/i18n/useText';
import { useInfiniteQuery, useQuery, useRefreshOnReturn } from '../../core/query';
import { useGoBack } from '../../navigation/back/useGoBack';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { RestoreNotice } from '../../startup/auth/RestoreNotice';
import { useAccount, useCanSend } from '../../startup/auth/useAccountScope';
import { AppPressable, AppSafeAreaView, AppTopAppBar, DelayedActivityIndicator } from '../../ui';
import { ReadFeedback } from '../../ui/states/ReadFeedback';
import { InkText } from '../common/InkText';
import { Card, usePalette } from './ExplanationParts';
import { explanationKeys, isJobActive, type WordExplanationJob } from './explanationRecords';
import { wordExplanationApi as api } from './wordExplanationApi';

const JOBS_POLL_MS = 3000;

/**
 * Any status other than failed or running counts as waiting. There, attempt 0 means the job is in
 * the queue for the first time, and attempt 1 or more that it waits for an automatic retry.
 */
function jobLine({ status, attempt }: WordExplanationJob): TextPair {
  if (status === 'failed') return ['生成失败，点此重试', 'ສ້າງບໍ່ສຳເລັດ ລອງໃໝ່'];
  if (status === 'running') return ['正在生成详解', 'ກຳລັງສ້າງ'];
  return attempt ? ['等待自动重试', 'ລໍຖ້າລອງໃໝ່'] : ['排队中', 'ກຳລັງລໍຄິວ'];
}

/**
 * Neither read starts until `useCanSend` allows it, and the account is part of both keys, so one
 * account's list isn't shown to another.
 */
function useExplanationHistory() {
  const account = useAccount();
  const enabled = useCanSend();
  const history = useInfiniteQuery({
    queryKey: explanationKeys.history(account),
    queryFn: ({ pageParam }) => api.history(pageParam),
    initialPageParam: null as string | null,
    // A cursor of null or undefined ends the list: `hasNextPage` becomes false. The first page is
    // asked for with null.
    getNextPageParam: (last) => last.nextCursor,
    enabled,
  });
  const jobs = useQuery({
    queryKey: explanationKeys.recentJobs(account),
    queryFn: api.recentJobs,
    enabled,
    // Gives 3000 while at least one job is active and false otherwise, which stops the polling.
    // Before the first answer there are no items, so it is false then too.
    refetchInterval: (query) => Boolean(query.state.data?.items.some(isJobActive)) && JOBS_POLL_MS,
  });
  useRefreshOnReturn(history, enabled);
  useRefreshOnReturn(jobs, enabled);

  // Starts with whatever the cache holds at mount, so job data that was already there doesn't set
  // off an extra read of the history.
  const seenJobs = useRef(jobs.data);
  // Taken out on its own because the query result is a new object on many renders; as a dependency
  // it would run the effect far more often.
  const { refetch } = history;
  useEffect(() => {
    // Compares by reference. By default the query library keeps the old object when a poll brings
    // equal data, so only a real change gets past here. The first answer after an empty cache
    // counts as a change as well. The ref is updated before the read, so the same data can't
    // trigger it twice.
    if (!enabled || jobs.data === seenJobs.current) return;
    seenJobs.current = jobs.data;
    void refetch();
  }, [enabled, jobs.data, refetch]);

  return { history, jobs: jobs.data?.items ?? [] };
}

export function WordExplanationHistoryScreen() {
  const { text } = useText();
  const { background } = usePalette();
  return (
    <AppSafeAreaView
      edges={['top', 'bottom']}
      testID="word-explanation-history-screen"
      style={[styles.fill, { backgroundColor: background }]}
    >
      <AppTopAppBar
        title={text('历史详解', 'ປະຫວັດຄຳອະທິບາຍ')}
        onBack={useGoBack()}
        style={{ backgroundColor: background }}
      />
      <RestoreNotice style={styles.notice} />
      <ExplanationList />
    </AppSafeAreaView>
  );
}

/**
 * Job cards sit in the header because they have another shape than explanations and don't take
 * part in paging.
 */
function ExplanationList() {
  const { text, pick } = useText();
  const palette = usePalette();
  const navigation = useSocialNavigation();
  const { history, jobs } = useExplanationHistory();
  const spinner = <DelayedActivityIndicator networkRead color={palette.primary} />;
  // False as soon as there is a job, so the line about an empty history doesn't appear under job
  // cards. The list turns that false into null.
  const nothing = jobs.length === 0 && (
    <InkText center color={palette.secondary} style={styles.empty}>
      {history.isError
        ? text('暂时无法加载', 'ຍັງໂຫຼດບໍ່ໄດ້')
        : text('还没有历史详解', 'ຍັງບໍ່ມີປະຫວັດຄຳອະທິບາຍ')}
    </InkText>
  );
  const jobCards = jobs.map((job) => (
    <Row
      key={job.jobId}
      testID={`word-explanation-job-${job.jobId}`}
      onPress={() => navigation.navigate('WordExplanation', { jobId: job.jobId })}
    >
      <InkText bold numberOfLines={2} isLao={job.sourceLanguage === 'lo'} color={palette.text}>
        {job.source}
      </InkText>
      <InkText variant="bodySmall" colorVariant={job.status === 'failed' ? 'error' : 'accent'}>
        {pick(jobLine(job))}
      </InkText>
    </Row>
  ));

  // While the first page is pending, the empty slot shows the read feedback; only afterwards can
  // it say that nothing is there or that loading failed.
  return (
    <FlatList
      data={history.data?.pages.flatMap((page) => page.items) ?? []}
      keyExtractor={({ id }) => id}
      contentContainerStyle={styles.list}
      ListHeaderComponent={jobs.length > 0 ? <View style={styles.jobs}>{jobCards}</View> : null}
      ListEmptyComponent={history.isPending ? <ReadFeedback pending /> : nothing || null}
      ListFooterComponent={history.isFetchingNextPage ? spinner : null}
      onEndReachedThreshold={0.4}
      onEndReached={() => {
        // The list may report its end several times during one scroll. Without this test it could
        // ask for a page that is already on its way, or for one past the last.
        if (history.hasNextPage && !history.isFetchingNextPage) void history.fetchNextPage();
      }}
      renderItem={({ item: { id, source, translation, sourceLanguage, targetLanguage } }) => (
        <Row
          testID={`word-explanation-list-${id}`}
          aria-label={`${source}，${translation}`}
          onPress={() => navigation.navigate('WordExplanation', { explanationId: id })}
        >
          <InkText variant="caption" color={palette.primary}>
            {`${sourceLanguage} → ${targetLanguage}`.toUpperCase()}
          </InkText>
          <InkText
            variant="h4"
            bold
            numberOfLines={2}
            isLao={sourceLanguage === 'lo'}
            color={palette.text}
          >
            {source}
          </InkText>
          <InkText
            variant="bodySmall"
            numberOfLines={2}
            isLao={targetLanguage === 'lo'}
            color={palette.secondary}
          >
            {translation}
          </InkText>
        </Row>
      )}
    />
  );
}

/**
 * The card gives up its own padding and the pressable takes it over, so the whole card reacts to a
 * touch. `overflow: 'hidden'` keeps the pressed area within the rounded corners.
 */
function Row({ children, ...press }: PressableProps & { children: ReactNode }) {
  return (
    <Card style={styles.card}>
      <AppPressable {...press} role="button" style={styles.row}>
        <View style={styles.texts}>{children}</View>
        <ChevronRight size={18} color={usePalette().muted} />
      </AppPressable>
    </Card>
  );
}

const styles = StyleSheet.create({
  notice: { paddingHorizontal: 18 },
  fill: { flex: 1 },
  list: { padding: 18, gap: 10 },
  jobs: { gap: 10, marginBottom: 8 },
  empty: { paddingVertical: 48 },
  card: { padding: 0, overflow: 'hidden' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, padding: 14 },
  texts: { flex: 1, gap: 2 },
});
