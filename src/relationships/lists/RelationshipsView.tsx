/*
 * Lays out one relationship list: tabs on top, failure notices below them, then the scrolling rows
 * with a summary above and a placeholder or paging control underneath. useRelationshipList
 * supplies the rows and state, and the rows report the outcome of their actions back to it. The
 * open kind belongs to the parent, so a tab press goes up through onChangeKind and returns as a
 * new prop.
 */
import { FlatList, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useText } from '../../core/i18n/useText';
import { useOwnerFacts } from '../../discovery/posts/ownerFacts';
import { openNavigationEntry } from '../../navigation/entries/openTabs';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import type { RelationshipKind } from '../../social/api/profileRecords';
import { ErrorNotice } from '../../social/kit/ErrorNotice';
import { More } from '../../social/kit/listStates';
import { Text } from '../../social/kit/Text';
import { AppRefreshControl } from '../../ui/layout/AppRefreshControl';
import { ReadFeedback } from '../../ui/states/ReadFeedback';
import { KindTabs } from './KindTabs';
import { KINDS } from './listKinds';
import { RelationshipEmptyState, RelationshipSkeletonList } from './placeholders';
import { RelationshipRowItem } from './RelationshipRowItem';
import { useRelationshipList } from './useRelationshipList';

interface RelationshipsViewProps {
  readonly kind: RelationshipKind;
  readonly onChangeKind: (kind: RelationshipKind) => void;
}

export function RelationshipsView({ kind, onChangeKind }: RelationshipsViewProps) {
  const { pick } = useText();
  // Added to the list's bottom padding with 24 points to spare, so the last row can scroll clear
  // of the system's bottom bar.
  const { bottom } = useSafeAreaInsets();
  const navigation = useSocialNavigation();
  const { facts } = useOwnerFacts();
  // Called here, above the FlatList that is keyed by kind. A change of tab mounts a new list that
  // starts at the top, while this hook lives on and can tell one stay on a tab from the next.
  const list = useRelationshipList(kind);
  // pages.error comes from reading the list and failure from an action on a person. They get
  // separate notices, because both can be present at once and only the second is passed a retry
  // here.
  const { pages, rows, placeholder, failure } = list;

  // The placeholder sits in the footer, not in ListEmptyComponent, because empty rows do not
  // always mean an empty list: in the first moments of a read, or after a failed one, there are no
  // rows and no placeholder either. Rows scrolled far out of the window are unmounted, so anything
  // that must survive scrolling belongs in the hook and not in a row.
  return (
    <>
      <KindTabs kind={kind} badge={list.badge} onChange={onChangeKind} />
      {/* Outside the list: a row far down may have failed. */}
      {Boolean(pages.error || failure) && (
        <View style={styles.notices}>
          <ErrorNotice error={pages.error} />
          <ErrorNotice operation error={failure?.error} retry={failure?.retry} />
        </View>
      )}
      <FlatList
        key={kind}
        testID="social-relationships-scroll"
        data={rows}
        keyExtractor={({ id }) => id}
        renderItem={({ item, index }) => (
          <RelationshipRowItem
            profile={item}
            kind={kind}
            first={index === 0}
            last={index === rows.length - 1}
            facts={facts}
            unblockBusy={list.unblockBusy}
            onUnblock={list.onUnblock}
            onOperationError={list.onOperationError}
            onOperationDone={list.onOperationDone}
          />
        )}
        initialNumToRender={10}
        maxToRenderPerBatch={3}
        windowSize={7}
        ListHeaderComponent={
          <Text variant="bodySmall" colorVariant="secondary" style={styles.summary}>
            {pick(KINDS[kind].summary)}
          </Text>
        }
        ListFooterComponent={
          <>
            {placeholder === 'skeleton' && (
              <ReadFeedback pending mode="skeleton" skeleton={<RelationshipSkeletonList />} />
            )}
            {placeholder === 'empty' && (
              <RelationshipEmptyState
                kind={kind}
                onDiscover={() => openNavigationEntry(navigation, 'discover', 'users')}
              />
            )}
            <View style={styles.more}>
              <More
                hasMore={pages.hasNextPage}
                busy={pages.isFetchingNextPage}
                onPress={() => void pages.fetchNextPage()}
              />
            </View>
          </>
        }
        refreshControl={<AppRefreshControl refreshing={list.refreshing} onRefresh={list.refresh} />}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.content, { paddingBottom: bottom + 24 }]}
      />
    </>
  );
}

/**
 * The notices stand outside the scrolling content and so repeat its 16 points of side padding to
 * line up with the card.
 */
const styles = StyleSheet.create({
  notices: { gap: 8, paddingHorizontal: 16, paddingVertical: 8 },
  content: { paddingHorizontal: 16 },
  summary: { paddingHorizontal: 4, paddingTop: 20, paddingBottom: 12 },
  more: { paddingTop: 16 },
});
