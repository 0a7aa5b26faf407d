/*
 * Holds the state of the collections screen and joins reading, searching, playing and removing.
 * Section, category and applied search text choose the query keys, and the pages read under them
 * come back as flat rows. Row actions go to the shared player, to the removals or to navigation. A
 * refresh serves three cases: the user or a return to the screen asks for it, a link has expired,
 * or playback has failed.
 */
import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import {
  useInfiniteQuery,
  useQuery,
  useQueryClient,
  useReadVisibility,
  useRefreshOnReturn,
} from '../../core/query';
import { useController } from '../../core/state/useController';
import { useLatest } from '../../core/state/useLatest';
import { isLinkExpired } from '../../learning/data/audioLink';
import { type LearningScope, scoped } from '../../learning/data/learningScope';
import { useStudyLanguage } from '../../learning/today/useStudyLanguage';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { useAccount } from '../../startup/auth/useAccountScope';
import { useFavoriteMutation } from '../../translation/jobs/useFavoriteMutation';
import { useSharedPlayer } from '../../translation/speech/useSharedPlayer';
import {
  type CollectionApi,
  type CollectionCategory,
  type CollectionItem,
  type CollectionSection,
  collectionAudio,
} from './collectionApi';
import { foldPages } from './collectionRows';
import { createRemovals } from './removals';
import { useCollectionSearch } from './useCollectionSearch';

interface Listing {
  readonly scope: LearningScope;
  readonly api: CollectionApi;
  readonly section: CollectionSection;
  readonly filter: CollectionCategory;
}

/**
 * One paged read, used for the plain list with an empty q and for search results. The key must
 * keep its order: removals finds the cached pages by the part up to the section, which covers the
 * list and all searches in it.
 */
function useCollectionPages({ scope, api, section, filter }: Listing, q: string, wanted: boolean) {
  const read = useInfiniteQuery({
    queryKey: ['learning', scope.key, 'collections', section, q, filter],
    queryFn: ({ pageParam, signal }) =>
      scoped(scope, () => api.load(section, q, filter, pageParam ?? undefined, signal)),
    initialPageParam: null as string | null,
    getNextPageParam: (last) => last.nextCursor,
    enabled: scope.authenticated && wanted,
    staleTime: 0,
    retry: 1,
  });
  const pages = read.data?.pages;
  // The rows keep their identity until the pages change. The total is taken from the first page
  // and is undefined outside the learning section.
  return { read, rows: useMemo(() => foldPages(pages), [pages]), total: pages?.[0]?.total };
}

export type CollectionPages = ReturnType<typeof useCollectionPages>;

/** Everything of one account's collections screen. */
export function useCollections(scope: LearningScope, api: CollectionApi, first: CollectionSection) {
  const navigation = useSocialNavigation();
  const queries = useQueryClient();
  const language = useStudyLanguage();
  const visible = useReadVisibility();
  const favorites = useFavoriteMutation(scope.key);
  const [section, setSection] = useState(first);
  const [category, setCategory] = useState<CollectionCategory>('all');
  const search = useCollectionSearch(section);
  const [playback, player] = useSharedPlayer({ releaseOnBackground: true });
  // The state here is the ids now being removed. The controller depends on scope.key and not on
  // the scope object.
  const [removing, removals] = useController(
    () => createRemovals({ scope, api, favorites, queries }),
    [scope.key, api, favorites, queries],
  );

  const isLearning = section === 'learning';
  // The category is kept while another section is shown, so 'word' is still chosen on the way back
  // to learning; the other sections always load with 'all'.
  const filter = isLearning ? category : 'all';
  const searching = search.isOpen && search.text !== '';
  const listing = { scope, api, section, filter };
  const list = useCollectionPages(listing, '', true);
  // While there is no text this has the same key as the list above. It is not enabled then, so it
  // starts no read of its own.
  const results = useCollectionPages(listing, search.text, searching);
  // The language is part of the key, so totals read for one study language are not shown for
  // another.
  const summary = useQuery({
    queryKey: ['learning', scope.key, 'collections-summary', language],
    queryFn: ({ signal }) => scoped(scope, () => api.summary(language, signal)),
    enabled: scope.authenticated && isLearning,
    staleTime: 0,
    retry: 1,
  });

  // Reads again what is in use now. A refetch runs even on a query that is not enabled, so results
  // and summary are checked here; a false among the promises simply counts as done.
  async function refresh(options = { cancelRefetch: true }): Promise<void> {
    if (!scope.canSend()) return;
    await Promise.all([
      list.read.refetch(options),
      // A link that has run out may be that of a search result.
      searching && results.read.refetch(options),
      isLearning && summary.refetch(options),
    ]);
  }
  useRefreshOnReturn({ refetch: refresh }, scope.authenticated);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each of these changes ends the sound.
  useEffect(() => player.release, [player, visible, section, filter, search.text, search.isOpen]);

  // A translation's address does not say when it runs out: the retry needs a fresh one.
  const renewAddresses = useEffectEvent(refresh);
  // Runs on the change into 'error', not on each render, so one failure asks for new addresses
  // once. Playing again is left to the user.
  useEffect(() => {
    if (playback.state === 'error') void renewAddresses();
  }, [playback.state]);

  // The rows get actions that never change, so that a keystroke does not draw them again.
  const latest = useLatest({ refresh, search });
  // Reads refresh and search through latest, as both are new on each render and would change the
  // actions if listed as dependencies.
  const actions = useMemo(
    () => ({
      remove: (item: CollectionItem, exit: () => Promise<void>) =>
        removals.remove(item, () => {
          // Called only after the server has agreed. The sound stops if it belongs to this item;
          // that of another row plays on.
          if (player.getSnapshot().owner === item.id) player.release();
          return exit();
        }),
      play(item: CollectionItem): void {
        const audio = collectionAudio(item);
        if (!audio) return;
        // With an expired link the press only loads new addresses and starts no sound.
        void (isLinkExpired(audio) ? latest.current.refresh() : player.press(item.id, audio.url));
      },
      open({ kind, value }: CollectionItem): void {
        // Closes the sheet first, so that it is not open over the collections on the way back.
        // Translations match neither route below; their rows do not open.
        if (latest.current.search.isOpen) latest.current.search.close();
        if (kind === 'learning') navigation.navigate('Knowledge', { contentId: value.contentId });
        if (kind === 'explanation')
          navigation.navigate('WordExplanation', { explanationId: value.id });
      },
    }),
    [removals, player, navigation],
  );

  return {
    signedIn: useAccount() !== null,
    section,
    filter,
    search,
    list,
    results,
    summary,
    playback,
    removing,
    actions,
    refresh,
    setCategory: (next: CollectionCategory) => setCategory(next),
    showSection(next: CollectionSection): void {
      player.release();
      setSection(next);
    },
    // Clears the search of the current section and goes back to all categories, without closing
    // the sheet.
    reset(): void {
      search.clear();
      setCategory('all');
    },
  };
}

export type Collections = ReturnType<typeof useCollections>;
