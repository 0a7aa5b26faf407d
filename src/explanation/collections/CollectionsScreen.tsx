/*
 * Shows the saved items of one account in sections, with a search sheet over them, and brings each
 * section back to where it was scrolled. The outer component takes the learning scope and keys the
 * inner one by it; the inner one gets all data and actions from useCollections and passes them
 * down as one model. Scroll offsets live in refs, by section and category, because they change
 * while scrolling and need no render. A return to a section goes through onLayout, then as many
 * onContentSizeChange calls as it takes for the rows to reach the old offset.
 */
import Search from 'lucide-react-native/icons/search';
import { useRef } from 'react';
import { type FlatList, StyleSheet, View } from 'react-native';
import type { LearningScope } from '../../learning/data/learningScope';
import { useLearningScope } from '../../learning/data/useLearningScope';
import { useGoBack } from '../../navigation/back/useGoBack';
import { coveredPage } from '../../platform/coveredPage';
import { RestoreNotice } from '../../startup/auth/RestoreNotice';
import { RoundButton } from '../../translation/common/RoundButton';
import { AppSafeAreaView, AppTopAppBar } from '../../ui';
import { TOP_APP_BAR_ACTION_STYLE } from '../../ui/appBar/appBarLayout';
import { AppRefreshControl } from '../../ui/layout/AppRefreshControl';
import { SheetPresence } from '../../ui/overlays/SheetPresence';
import { CollectionList } from './CollectionList';
import { COLUMN, Notice, SectionTabs, useCollectionsLook } from './CollectionParts';
import {
  type CollectionApi,
  type CollectionCategory,
  type CollectionItem,
  type CollectionSection,
  collectionApi,
} from './collectionApi';
import { LearningHeader } from './LearningHeader';
import { SearchSheet } from './SearchSheet';
import { useCollections } from './useCollections';

interface CollectionsScreenProps {
  /**
   * Read only when the screen mounts, as the starting state; a later change does not switch the
   * section. Without it the learning section comes first.
   */
  readonly initialSection?: CollectionSection;
  /**
   * Where items are loaded and removed; collectionApi unless the caller gives another.
   */
  readonly api?: CollectionApi;
}

/**
 * The key mounts everything anew when the account scope changes, so that section, search text and
 * scroll offsets of one account do not carry over to the next.
 */
export function CollectionsScreen(props: CollectionsScreenProps) {
  const scope = useLearningScope();
  return <AccountCollections key={scope.key} {...props} scope={scope} />;
}

const LearningCollectionsScreen = () => <CollectionsScreen initialSection="learning" />;
const TranslationCollectionsScreen = () => <CollectionsScreen initialSection="translation" />;
export const ExplanationCollectionsScreen = () => (
  <CollectionsScreen initialSection="explanation" />
);

/** Under these names the routes show them. */
export {
  LearningCollectionsScreen as BookmarksScreen,
  TranslationCollectionsScreen as TranslationFavoritesScreen,
};

/**
 * Does the work for a single scope. It relies on being mounted again for another one, since
 * neither its refs nor the state in useCollections are reset here.
 */
function AccountCollections({
  scope,
  initialSection = 'learning',
  api = collectionApi,
}: CollectionsScreenProps & { scope: LearningScope }) {
  const { t, palette } = useCollectionsLook();
  const goBack = useGoBack();
  const list = useRef<FlatList<CollectionItem>>(null);
  // Last scroll offset of each place, for example 'learning:word' at 640. Places not scrolled yet
  // have no entry and count as 0.
  const offsets = useRef(new Map<string, number>());
  // True while the list is on its way back to a remembered offset. Scroll events are not recorded
  // then, because a list that is still too short would overwrite the offset with a smaller one.
  const restoring = useRef(false);
  const collections = useCollections(scope, api, initialSection);
  const { section, filter, search } = collections;
  const { read } = collections.list;
  const place = `${section}:${filter}`;
  const jumpTo = (offset: number) => list.current?.scrollToOffset({ offset, animated: false });

  // Stands in for the setCategory of useCollections in the model below. The list is keyed by
  // section alone, so a change of category keeps the same list and its scroll position, and the
  // jump to the top has to be made here.
  function setCategory(category: CollectionCategory): void {
    // Pressing the category already chosen leaves the scroll position alone.
    if (category === filter) return;
    // Forgets where that category was left, so that restoreOffset has nothing to jump to and the
    // category starts at its top.
    offsets.current.delete(`${section}:${category}`);
    collections.setCategory(category);
    jumpTo(0);
  }
  // The spread comes first so that the local setCategory replaces the one from useCollections for
  // the header, the tabs and the search sheet.
  const model = { ...collections, setCategory };

  /** A new list is at first only as long as the rows drawn so far, so this may take several turns. */
  function restoreOffset(): void {
    // Suppose 900 was kept and the first rows are only tall enough to scroll to 400: the jump
    // stops short, restoring stays true, and the next growth of the content tries again.
    const offset = offsets.current.get(place) ?? 0;
    if (restoring.current && offset > 0) jumpTo(offset);
  }

  // The sheet is a sibling of the column, so the props from coveredPage apply to the page behind
  // it and not to the sheet. The list is keyed by section, which gives each section a new list and
  // a new onLayout, where the restoring starts. Signed out, a login notice takes the place of the
  // list.
  return (
    <AppSafeAreaView
      edges={['top', 'bottom']}
      testID="collections-screen"
      style={[styles.fill, { backgroundColor: palette.background }]}
    >
      <View {...coveredPage(search.isOpen)} style={styles.column}>
        <AppTopAppBar
          title={t.title}
          onBack={goBack}
          style={{ backgroundColor: palette.background }}
          action={
            <RoundButton
              label={t.search}
              testID="collection-search-toggle"
              aria-expanded={search.isOpen}
              onPress={search.open}
              style={TOP_APP_BAR_ACTION_STYLE}
            >
              <Search size={21} color={palette.text} />
            </RoundButton>
          }
        />
        <SectionTabs model={model} idPrefix="collection-tab-" />
        <RestoreNotice style={styles.notice} />
        {model.signedIn ? (
          <CollectionList
            key={section}
            ref={list}
            testID="collection-list"
            model={model}
            pages={model.list}
            narrowed={filter !== 'all'}
            header={section === 'learning' && <LearningHeader model={model} />}
            refreshControl={
              <AppRefreshControl
                refreshing={read.isRefetching}
                onRefresh={() => void model.refresh()}
              />
            }
            onLayout={() => {
              // An offset of 0 or none makes this false, and recording starts at once.
              restoring.current = Boolean(offsets.current.get(place));
              restoreOffset();
            }}
            onContentSizeChange={restoreOffset}
            onScrollBeginDrag={() => {
              // A drag by the user ends the restoring; otherwise the next rows to load would pull
              // the list away from under the finger.
              restoring.current = false;
            }}
            scrollEventThrottle={100}
            onScroll={({ nativeEvent: { contentOffset } }) => {
              // The remembered offset counts as reached within 1 point, since the reported
              // position may be off by a fraction. With 900 kept, 899 ends the restoring and 898
              // does not.
              if (contentOffset.y >= (offsets.current.get(place) ?? 0) - 1)
                restoring.current = false;
              // Must follow the check above, so that the very event that reaches the goal is
              // recorded again.
              if (!restoring.current) offsets.current.set(place, contentOffset.y);
            }}
          />
        ) : (
          <Notice title={t.login} />
        )}
      </View>
      <SheetPresence visible={search.isOpen}>
        <SearchSheet model={model} />
      </SheetPresence>
    </AppSafeAreaView>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  column: { ...COLUMN, flex: 1 },
  notice: { padding: 18 },
});
