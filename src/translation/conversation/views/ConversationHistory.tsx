/*
 * Shows the conversation with its newest pair at the bottom, or a loading or failure state while
 * there are no pairs. The list is inverted: the data is turned newest first, offset 0 is the
 * bottom, and the footer lands on top, where older pairs are loaded. Position is kept in two ways:
 * the list itself holds its place when rows are inserted, and an effect jumps to the newest pair
 * when one is really added. Rows receive only the playback state that concerns them, so their
 * memoisation holds.
 */
import { memo, useEffect, useMemo, useRef } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { useTheme } from '../../../design/theme/ThemeProvider';
import { useFontScale } from '../../../design/typography/useFontScale';
import { dismissKeyboard } from '../../../platform/keyboard';
import { MemberText } from '../../../ui/member/MemberFeedback';
import { AppPressable } from '../../../ui/pressable/AppPressable';
import { ReadFeedback } from '../../../ui/states/ReadFeedback';
import { sideKey } from '../../jobs/jobRules';
import { conversationCopy } from '../conversationCopy';
import type { ConversationEntry } from '../conversationEntry';
import { TranslationPair } from './TranslationPair';
import type { HistoryProps } from './viewProps';

/** Within this distance of the newest pair, the list follows new ones. */
const NEAR_END = 48;

/**
 * New pairs enter at index 0, which would push what is being read out of place. This holds the
 * visible rows still, unless the reader is within `NEAR_END` of the newest one.
 */
const KEEP_PLACE = { minIndexForVisible: 0, autoscrollToTopThreshold: NEAR_END };

/**
 * A pair whose id changes also changes its key, so its row is mounted afresh and its local state
 * starts over.
 */
const keyOf = ({ id }: ConversationEntry) => id;

/**
 * Pairs outrank the other states: once there are entries, a failed history read no longer replaces
 * the list but is noted in its footer. The memo works only while the caller passes the same arrays
 * and callbacks.
 */
export const ConversationHistory = memo(function ConversationHistory(list: HistoryProps) {
  const { language, entries, loading, historyError } = list;
  if (entries.length > 0) return <Pairs {...list} />;
  return (
    <View style={styles.empty}>
      {loading && (
        <ReadFeedback pending fetching={list.historyFetching} error={list.historyReadError} />
      )}
      {!loading && historyError && (
        <MemberText variant="bodySmall" colorVariant="secondary">
          {conversationCopy[language].historyFailed}
        </MemberText>
      )}
    </View>
  );
});

function Pairs(props: HistoryProps) {
  const { entries, selectedIds, favoriteBusyIds, audioBusyIds, playbackOwnerId } = props;
  const textScale = useFontScale();
  const list = useRef<FlatList<ConversationEntry>>(null);
  // A ref, since it changes during scrolling and must not redraw the list. It starts true because
  // the list opens at the newest pair.
  const nearEnd = useRef(true);
  // `reverse` works in place, so the caller's array is copied first.
  const newestFirst = useMemo(() => [...entries].reverse(), [entries]);

  // Remembers the newest id from the last run, to tell an added pair from other changes.
  const lastId = useRef(newestFirst[0]?.id);
  useEffect(() => {
    // With b remembered, a list of c, b, a counts as an addition: c is new and b is still there.
    // Older pairs leave the newest id as it was, and deleting the newest removes the remembered
    // id, so neither makes the list jump.
    const [newest] = newestFirst;
    const before = lastId.current;
    lastId.current = newest?.id;
    // A pending pair that gets its translation changes its id, and is no new pair.
    const added = newest?.id !== before && newestFirst.some(({ id }) => id === before);
    // A pending newest pair is followed even from far up the history; any other only if the reader
    // was already near the end.
    if (added && (nearEnd.current || newest?.status === 'pending')) {
      list.current?.scrollToOffset({ offset: 0, animated: false });
    }
  }, [newestFirst]);

  // A row that owns no playback gets null and 'idle', so starting or pausing audio redraws only
  // the pairs involved.
  function renderPair({ item }: { item: ConversationEntry }) {
    const [source, target] = [sideKey(item.id, 'source'), sideKey(item.id, 'target')];
    const plays = playbackOwnerId === source || playbackOwnerId === target;
    return (
      <TranslationPair
        entry={item}
        language={props.language}
        textScale={textScale}
        playbackOwnerId={plays ? playbackOwnerId : null}
        playbackState={plays ? props.playbackState : 'idle'}
        favoriteBusy={favoriteBusyIds.includes(target)}
        sourceFavoriteBusy={favoriteBusyIds.includes(source)}
        audioBusy={audioBusyIds.includes(target)}
        sourceAudioBusy={audioBusyIds.includes(source)}
        selectionMode={selectedIds.length > 0}
        selected={selectedIds.includes(item.id)}
        deleting={props.deleting}
        onToggleSelection={props.onToggleSelection}
        onCopy={props.onCopy}
        onFavorite={props.onFavorite}
        onPlay={props.onPlay}
        onRetry={props.onRetry}
        onRetryAudio={props.onRetryAudio}
      />
    );
  }

  return (
    <FlatList
      ref={list}
      testID="conversation-history"
      inverted
      data={newestFirst}
      keyExtractor={keyOf}
      renderItem={renderPair}
      ListFooterComponent={<OlderPairs {...props} />}
      initialNumToRender={4}
      maxToRenderPerBatch={4}
      windowSize={5}
      maintainVisibleContentPosition={KEEP_PLACE}
      keyboardShouldPersistTaps="handled"
      onScrollBeginDrag={dismissKeyboard}
      scrollEventThrottle={16}
      onScroll={({ nativeEvent }) => {
        // The offset counts from the newest pair upwards: 48 is still near the end, 49 is not.
        nearEnd.current = nativeEvent.contentOffset.y <= NEAR_END;
      }}
      contentContainerStyle={styles.pairs}
    />
  );
}

/**
 * After a failed load the button stays as the way to try again, even if `hasMore` is false.
 */
function OlderPairs({ language, hasMore, loadingMore, loadMoreError, ...list }: HistoryProps) {
  const { colors } = useTheme();
  const copy = conversationCopy[language];
  // A new attempt hides the old failure, so the label reads as loading and not as an error.
  const failed = loadMoreError && !loadingMore;
  return (
    <>
      {(hasMore || loadMoreError) && (
        <AppPressable
          role="button"
          aria-label={copy.olderLabel}
          aria-busy={loadingMore}
          disabled={loadingMore}
          stateColor={colors.semantic.stitchConversation.primary}
          onPress={() => list.onLoadMore()}
          style={styles.older}
        >
          <MemberText variant="bodySmall" medium colorVariant={failed ? 'error' : 'accent'}>
            {loadingMore ? copy.olderLoading : failed ? copy.olderFailed : copy.older}
          </MemberText>
        </AppPressable>
      )}
      {list.historyError && (
        <MemberText variant="bodySmall" colorVariant="error" center>
          {copy.historyStale}
        </MemberText>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  empty: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24 },
  pairs: { paddingHorizontal: 16, paddingVertical: 6 },
  older: { minHeight: 48, alignItems: 'center', justifyContent: 'center', borderRadius: 16 },
});
