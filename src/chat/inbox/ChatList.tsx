import { type ReactElement, useCallback, useEffect, useRef, useState } from 'react';
import {
  FlatList,
  type ListRenderItem,
  StyleSheet,
  useWindowDimensions,
  type ViewToken,
} from 'react-native';
import { useLatest } from '../../core/state/useLatest';
import { MOVING_CELLS } from '../../platform/listCell';
import { AppRefreshControl } from '../../ui/layout/AppRefreshControl';
import { ConversationRow, ROW_HEIGHT } from './ConversationRow';
import { createListPosition } from './listPosition';
import type { ConversationRowView, OnChatsAction } from './view';

interface ChatListView {
  readonly conversations: readonly ConversationRowView[];
  readonly header?: ReactElement | undefined;
  readonly footer?: ReactElement | undefined;
  readonly initialScrollOffset?: number | undefined;
  readonly initialAnchor?: string | undefined;
  /** In lower case; with it the rows take the search style. */
  readonly searchQuery?: string | undefined;
}

/** The least that the bars and the header take from the window's height. */
const TAKEN_AT_TOP = 240;
const ROWS_PER_BATCH = 6;
const VIEWABILITY = { itemVisiblePercentThreshold: 1 };
// At the very top a new first row comes into view; further down nothing moves.
const KEEP_PLACE = { minIndexForVisible: 0, autoscrollToTopThreshold: 8 };

const keyOf = (row: ConversationRowView) => row.conversation_id;

export function ChatList({
  view,
  onAction,
}: {
  readonly view: ChatListView;
  readonly onAction: OnChatsAction;
}) {
  const { conversations, searchQuery } = view;
  const list = useRef<FlatList<ConversationRowView>>(null);
  const latest = useLatest(onAction);
  const send = useCallback<OnChatsAction>((action) => latest.current(action), []);

  const [start] = useState(() => ({
    offset: view.initialScrollOffset ?? 0,
    index: conversations.findIndex((row) => keyOf(row) === view.initialAnchor),
  }));
  const passed = start.offset ? Math.ceil(start.offset / ROW_HEIGHT) : Math.max(0, start.index);
  const room = useWindowDimensions().height - (view.header && passed === 0 ? TAKEN_AT_TOP : 0);
  const [position] = useState(() =>
    createListPosition(start, {
      toOffset: (offset) => list.current?.scrollToOffset({ offset, animated: false }),
      toIndex(index) {
        // The list throws for a row that has gone meanwhile.
        const count = list.current?.props.data?.length ?? 0;
        if (index < count) list.current?.scrollToIndex({ index, animated: false });
      },
    }),
  );
  useEffect(() => position.cancel, [position]);

  const reportAnchor = useCallback(
    ({ viewableItems: [first] }: { viewableItems: ViewToken<ConversationRowView>[] }) => {
      if (first && position.isSettled()) {
        send({ name: 'ChatList.onAnchor', values: [keyOf(first.item)] });
      }
    },
    [position, send],
  );
  const renderRow = useCallback<ListRenderItem<ConversationRowView>>(
    ({ item }) => <ConversationRow c={item} searchQuery={searchQuery} onAction={send} />,
    [searchQuery, send],
  );

  return (
    <FlatList
      {...MOVING_CELLS}
      ref={list}
      testID="chat-list"
      data={conversations}
      keyExtractor={keyOf}
      renderItem={renderRow}
      // A list can only scroll as far as it has drawn.
      initialNumToRender={passed + Math.max(1, Math.ceil(room / ROW_HEIGHT))}
      maxToRenderPerBatch={ROWS_PER_BATCH}
      windowSize={7}
      contentContainerStyle={view.header ? null : styles.bare}
      ListHeaderComponent={view.header ?? null}
      ListFooterComponent={view.footer ?? null}
      maintainVisibleContentPosition={KEEP_PLACE}
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      refreshControl={
        <AppRefreshControl
          refreshing={false}
          onRefresh={() => send({ name: 'ChatList.onRefresh' })}
        />
      }
      scrollEventThrottle={32}
      onScroll={({ nativeEvent }) =>
        send({ name: 'ChatList.onScroll', values: [nativeEvent.contentOffset.y] })
      }
      onLayout={position.place}
      onScrollBeginDrag={position.settle}
      onScrollToIndexFailed={position.missed}
      viewabilityConfig={VIEWABILITY}
      onViewableItemsChanged={reportAnchor}
    />
  );
}

const styles = StyleSheet.create({ bare: { paddingTop: 10 } });
