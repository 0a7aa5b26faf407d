/*
 * Joins the state of a conversation to its view. useConversation supplies the session, which takes
 * the actions, and the queries, whose errors are sorted here into waiting, a failed read and a
 * failed further page. The view gets these as props, while the delete dialog sits beside it and
 * opens on the session's state. Actions on a pair come from usePairActions, kept apart so that
 * typing a draft gives the pairs no new handlers.
 */
import { usePreventRemove } from '@react-navigation/native';
import { useMemo } from 'react';
import { useI18n } from '../../core/i18n/context';
import { fmt } from '../../core/i18n/languageProfile';
import { useText } from '../../core/i18n/useText';
import { isNetworkReadError, isReadWaiting } from '../../core/network/readErrors';
import { useFeedback } from '../../design/feedback/useFeedback';
import { useGoBack } from '../../navigation/back/useGoBack';
import { dismissKeyboard } from '../../platform/keyboard';
import { useAccountScope } from '../../startup/auth/useAccountScope';
import { useCopy } from '../../ui/copy/useCopy';
import { characterCount } from '../../ui/fields/textField';
import { errorText } from '../../ui/member/errorText';
import { ConfirmDialog } from '../../ui/overlays/ConfirmDialog';
import { ruleForTarget } from '../jobs/jobRules';
import { conversationCopy } from './conversationCopy';
import type { ConversationSession } from './conversationSession';
import { isSelecting, maySend } from './conversationState';
import { useConversation } from './useConversation';
import { ConversationTranslationView } from './views/ConversationTranslationView';
import type { PairActions } from './views/viewProps';

/** A conversation kept as pairs of what was sent and its translation. */
export function ConversationTranslationScreen() {
  // Another account gives another key, so React builds the inner component anew and its local
  // state doesn't carry over.
  return <ConversationTranslationSession key={useAccountScope().key} />;
}

function ConversationTranslationSession() {
  const { lang: language } = useI18n();
  const { text } = useText();
  const feedback = useFeedback();
  const goBack = useGoBack();
  const { state, session, ready, enabled, rules, history, entries, playback } = useConversation();
  const pairActions = usePairActions(session);
  const { selectedIds, deleting, retryingIds } = state;
  // With pairs selected, going back ends the selection in place of leaving the screen.
  usePreventRemove(selectedIds.length > 0, session.exitSelection);

  const copy = conversationCopy[language];
  const rule = ruleForTarget(rules.data, state.target);
  // Undefined both while no rule is known and when the rule sets no limit; inlineLine then doesn't
  // measure the draft.
  const inputLimit = rule?.inputMaxCodepoints ?? undefined;
  const fetchingId = playback.fetching ? playback.owner : null;
  // Adds the entry whose audio is being fetched to those being retried. The memo keeps the array
  // the same between renders that change neither.
  const audioBusyIds = useMemo(
    () => (fetchingId ? [...retryingIds, fetchingId] : retryingIds),
    [retryingIds, fetchingId],
  );
  // A network error counts as waiting: it keeps historyError off and, for a further page, shows as
  // loadingMore rather than loadMoreError.
  const historyWaits = isNetworkReadError(history.error);
  const pageFailed = history.isFetchNextPageError;

  // The first match wins: a message from the session, then a draft over the limit (a count of 501
  // with a limit of 500), then rules still loading, then a closed direction. A direction without a
  // rule gets no line of its own.
  function inlineLine(): string | undefined {
    if (state.message) return state.message(text);
    if (inputLimit !== undefined && characterCount(state.draft) > inputLimit) return copy.tooLong;
    if (rules.isPending) return copy.rulesLoading;
    return rule?.available === false ? copy.directionClosed : undefined;
  }

  return (
    <>
      <ConversationTranslationView
        {...pairActions}
        language={language}
        target={state.target}
        entries={entries}
        draft={state.draft}
        inputLimit={inputLimit}
        canSend={enabled && maySend(state, rule)}
        sending={state.sending}
        loading={!ready || isReadWaiting(history)}
        historyFetching={ready && history.isFetching}
        historyReadError={history.error}
        historyError={ready && history.isError && !historyWaits && !pageFailed}
        hasMore={history.hasNextPage}
        loadingMore={history.isFetchingNextPage || (pageFailed && historyWaits)}
        loadMoreError={pageFailed && !historyWaits}
        rulesLoading={ready && isReadWaiting(rules)}
        rulesFetching={rules.isFetching}
        rulesReadError={rules.error}
        rulesError={ready && rules.isError && !isNetworkReadError(rules.error)}
        feedback={ready ? inlineLine() : undefined}
        feedbackError={state.message !== null}
        favoriteBusyIds={state.favoriteBusyIds}
        audioBusyIds={audioBusyIds}
        playbackOwnerId={playback.owner}
        playbackState={playback.state}
        selectedIds={selectedIds}
        deleting={deleting}
        onExitSelection={session.exitSelection}
        onDeleteSelected={session.askDelete}
        onBack={goBack}
        onSwap={session.swap}
        onDraft={session.type}
        onSend={session.send}
        onLoadMore={history.fetchNextPage}
      />
      <ConfirmDialog
        danger
        open={state.confirmingDelete}
        busy={deleting}
        title={fmt(copy.deleteTitle, { n: selectedIds.length })}
        description={copy.deleteHelp}
        confirmLabel={copy.delete}
        cancelLabel={copy.cancel}
        onCancel={session.cancelDelete}
        onConfirm={async () => {
          // A false result leaves the success message out.
          if (await session.deleteSelected()) feedback.success(copy.deleted);
        }}
      />
    </>
  );
}

/** The same from key to key, so that the pairs are left alone. */
function usePairActions(session: ConversationSession): PairActions {
  const { text } = useText();
  const feedback = useFeedback();
  const copy = useCopy();
  return useMemo(() => {
    // Rejections of play and retryAudio end here as an error message; favorite and retry are
    // handed over as they are.
    const tell = (failure: unknown) => feedback.error(errorText(failure, text));
    return {
      onToggleSelection(entry) {
        dismissKeyboard();
        session.toggleSelection(entry);
      },
      onCopy(value) {
        // Reads the session at the moment of the press, so the selection need not be a dependency
        // of the memo; while selecting, a copy does nothing.
        if (!isSelecting(session.getSnapshot())) void copy(value);
      },
      onFavorite: session.favorite,
      onPlay: (entry, side) => session.play(entry, side).catch(tell),
      onRetry: session.retry,
      onRetryAudio: (entry, side) => session.retryAudio(entry, side).catch(tell),
    };
  }, [session, copy, feedback, text]);
}
