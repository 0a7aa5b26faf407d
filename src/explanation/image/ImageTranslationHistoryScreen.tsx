import { FlatList, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useText } from '../../core/i18n/useText';
import { useQueryClient } from '../../core/query';
import { useController } from '../../core/state/useController';
import { useGoBack } from '../../navigation/back/useGoBack';
import { RestoreNotice } from '../../startup/auth/RestoreNotice';
import { useAccountScope } from '../../startup/auth/useAccountScope';
import { AppButton, AppTopAppBar, DelayedActivityIndicator, ScreenContainer } from '../../ui';
import { ConfirmDialog } from '../../ui/feedback';
import { AppRefreshControl } from '../../ui/layout/AppRefreshControl';
import { ReadFeedback } from '../../ui/states/ReadFeedback';
import { InkText } from '../common/InkText';
import { createHistoryRemoval } from './historyRemoval';
import { imageRequestError } from './imageErrors';
import { useImageHistory } from './useImageHistory';
import { HistoryRow, JobCard } from './views/HistoryRows';
import { usePalette } from './views/ImageParts';

export function ImageTranslationHistoryScreen() {
  const { key } = useAccountScope();
  return <ImageHistorySession key={key} owner={key} />;
}

function ImageHistorySession({ owner }: { owner: string }) {
  const { text } = useText();
  const palette = usePalette();
  const goBack = useGoBack();
  const queries = useQueryClient();
  const { bottom } = useSafeAreaInsets();
  const { history, jobs, finished, unfinished, refresh } = useImageHistory(owner);
  const [{ target, busy, error }, removal] = useController(
    () => createHistoryRemoval(owner, queries),
    [owner, queries],
  );
  const spinner = <DelayedActivityIndicator networkRead color={palette.primary} />;
  const nothing = history.isError ? null : (
    <InkText center color={palette.muted} style={styles.empty}>
      {text('还没有成功的图片翻译', 'ຍັງບໍ່ມີການແປຮູບທີ່ສຳເລັດ')}
    </InkText>
  );

  return (
    <ScreenContainer
      testID="image-translation-history-screen"
      style={{ backgroundColor: palette.background }}
      topSafeAreaColor={palette.background}
    >
      <AppTopAppBar
        title={text('图片翻译历史', 'ປະຫວັດແປຮູບ')}
        onBack={goBack}
        style={{ backgroundColor: palette.background }}
        action={
          <AppButton
            title={text('清空', 'ລ້າງ')}
            variant="ghost"
            testID="image-history-clear"
            disabled={finished.length === 0 || busy}
            onPress={() => removal.ask('all')}
          />
        }
      />
      <FlatList
        data={finished}
        keyExtractor={({ id }) => id}
        // A row that is drawn reads its whole photo, so only those near the screen are.
        windowSize={3}
        initialNumToRender={6}
        contentContainerStyle={[styles.list, { paddingBottom: bottom + 16 }]}
        refreshControl={<AppRefreshControl refreshing={history.isRefetching} onRefresh={refresh} />}
        onEndReached={() => {
          if (history.hasNextPage && !history.isFetchingNextPage) void history.fetchNextPage();
        }}
        ListHeaderComponent={
          <View style={styles.header}>
            <RestoreNotice />
            {unfinished.map((job) => (
              <JobCard key={job.job_id} job={job} />
            ))}
            {jobs.hasNextPage && (
              <AppButton
                title={text('更多任务', 'ວຽກເພີ່ມເຕີມ')}
                variant="ghost"
                fullWidth
                loading={jobs.isFetchingNextPage}
                onPress={() => void jobs.fetchNextPage()}
              />
            )}
            {(history.isError || jobs.isError) && (
              <InkText center role="alert" colorVariant="error">
                {text('翻译历史暂时无法读取', 'ຍັງອ່ານປະຫວັດການແປບໍ່ໄດ້')}
              </InkText>
            )}
          </View>
        }
        ListEmptyComponent={history.isPending ? <ReadFeedback pending /> : nothing}
        ListFooterComponent={history.isFetchingNextPage ? spinner : null}
        renderItem={({ item }) => (
          <HistoryRow item={item} owner={owner} busy={busy} onRemove={removal.ask} />
        )}
      />
      <ConfirmDialog
        danger
        open={target !== null}
        title={
          target === 'all'
            ? text('清空图片翻译历史？', 'ລ້າງປະຫວັດແປຮູບທັງໝົດ?')
            : text('移除这条记录？', 'ລຶບປະຫວັດນີ້?')
        }
        description={text('已收藏的译文会保留。', 'ຄຳແປທີ່ເກັບໄວ້ຍັງຄົງຢູ່')}
        busy={busy}
        error={error ? imageRequestError(error, text) : undefined}
        onCancel={removal.cancel}
        onConfirm={() => void removal.confirm()}
      />
    </ScreenContainer>
  );
}

const styles = StyleSheet.create({
  list: { paddingHorizontal: 16, paddingTop: 8, gap: 10 },
  header: { gap: 10 },
  empty: { paddingVertical: 48 },
});
