/*
 * Holds the actions of the conversation screen: sending and retrying texts, starring, playing, and
 * deleting pairs. What the screen shows lives in a store per account that outlasts the session,
 * while the latest jobs and the record of what was already noticed belong to one session. A text
 * becomes a submission first and is then sent; takeReads later matches its job with the history
 * and marks it as listed. Actions read the snapshot anew after each wait, since others may have
 * changed it meanwhile, and they invalidate queries instead of fetching, which leaves the reading
 * to the hook.
 */
import type { InfiniteData, QueryClient } from '@tanstack/react-query';
import { isAppError } from '../../core/errors/appError';
import { createRequestId } from '../../core/http/requestId';
import { type LanguageCode, oppositeLanguage } from '../../core/i18n/languageProfile';
import type { AccountScope } from '../../startup/auth/useAccountScope';
import { errorText } from '../../ui/member/errorText';
import type { FavoriteMutation } from '../jobs/FavoriteMutation';
import { audioOf, isSpeechPending, jobSpeech, ruleForTarget, sideKey } from '../jobs/jobRules';
import { membershipApi, retrySpeech } from '../jobs/membershipApi';
import { translationKeys } from '../jobs/translationKeys';
import type { ItemPage, TranslationHistoryItem, TranslationSide } from '../jobs/translationTypes';
import type { SharedPlayer } from '../speech/sharedPlayer';
import { speechAddress } from '../speech/speechAddress';
import type { ConversationEntry } from './conversationEntry';
import { type ConversationSubmission, type JobLookup, jobOf } from './conversationPairs';
import { conversationOf, isSelecting, leftBehind, maySend } from './conversationState';
import { removePairs } from './removePairs';

interface ConversationDependencies {
  readonly scope: Omit<AccountScope, 'generation'>;
  readonly queries: QueryClient;
  readonly favorites: FavoriteMutation;
  readonly player: Pick<SharedPlayer, 'getSnapshot' | 'press' | 'release'>;
}

/** One visit to the conversation. Its hook does the reading and hands the answers in. */
export function createConversationSession(dependencies: ConversationDependencies) {
  const { scope, queries, favorites, player } = dependencies;
  const { getSnapshot, subscribe, set, update } = conversationOf(scope.key);
  const historyKey = translationKeys.history(scope.account, 'conversation');
  const recentKey = translationKeys.recentJobs(scope.account, 'conversation');
  /** The steps of jobs that the history has been read again for. */
  const seen = new Set<string>();
  // Empty until the first takeReads. Until then no submission counts as failed by its job, and no
  // speech can be asked for again.
  let jobs: JobLookup = new Map();
  let mounted = true;
  const isAlive = () => mounted && scope.isCurrent();

  function invalidate(...keys: (readonly unknown[])[]): void {
    for (const queryKey of keys) void queries.invalidateQueries({ queryKey });
  }

  // Looks only in the cache and starts no read, so there is no rule, and nothing can be sent,
  // until the rules have been read.
  const ruleFor = (target: LanguageCode) =>
    ruleForTarget(queries.getQueryData(translationKeys.rules), target);

  // The id under which the history lists the translation. It is undefined until the job is known
  // and has its text.
  const recordIdOf = (submission: ConversationSubmission) =>
    jobOf(jobs, submission)?.translation?.requestId;

  const hasFailed = (submission: ConversationSubmission) =>
    jobOf(jobs, submission)?.textStatus === 'failed';

  // Keeps the submission's place in the list. If the key is no longer there, nothing is replaced
  // or added, so a late answer cannot bring a removed submission back.
  const replacing = (key: string, next: ConversationSubmission) =>
    getSnapshot().submissions.map((other) => (other.key === key ? next : other));

  // Does not reject: a failure ends up in the submission and the message. It goes on writing after
  // dispose as well, so that the next visit learns how a text under way has ended.
  async function submit(submission: ConversationSubmission): Promise<void> {
    const { key, source, target, rulesVersion } = submission;
    const become = (change: Partial<ConversationSubmission>) =>
      replacing(key, { ...submission, failed: false, ...change });
    update({ message: null, sending: true, submissions: become({}) });
    try {
      // The key travels along as the idempotency key, so sending the same submission twice leads
      // to one job and not to two.
      const { jobId } = await membershipApi.submitTranslation(
        source,
        target,
        rulesVersion,
        key,
        'conversation',
      );
      update({ sending: false, submissions: become({ jobId }) });
      invalidate(translationKeys.allRecentJobs, translationKeys.allActiveJobs);
    } catch (error) {
      // Only this code proves that the text was refused for its rules. After any other error the
      // server may have taken it, so the submission stays repeatable under its key.
      const outdated = isAppError(error) && error.code === 'RULES_CHANGED';
      update({
        sending: false,
        submissions: become({ failed: true, outdated }),
        message: (text) => errorText(error, text),
      });
      // A retry after changed rules takes its version from this query.
      invalidate(translationKeys.rules);
    }
  }

  /** Does the work unless it is under way for that side already. */
  async function whileBusy(
    list: 'favoriteBusyIds' | 'retryingIds',
    key: string,
    work: () => Promise<void>,
  ): Promise<void> {
    // The key names a side, so the two sides of one pair can be busy at the same time.
    if (isSelecting(getSnapshot()) || getSnapshot()[list].includes(key)) return;
    update({ [list]: [...getSnapshot()[list], key] });
    try {
      await work();
    } finally {
      // The list is read again here, because other sides may have been added or finished during
      // the work.
      update({ [list]: getSnapshot()[list].filter((other) => other !== key) });
    }
  }

  // Takes deleted pairs out of everything that could still show them: this visit's state, the
  // submissions and the cached history.
  function forget(deleted: readonly string[]): void {
    const { owner } = player.getSnapshot();
    // The owner of the sound is a side key that starts with the pair's id, so this matches
    // whichever side is playing.
    if (deleted.some((id) => owner?.startsWith(`${id}:`))) player.release();
    const { removedIds, submissions } = getSnapshot();
    // The removed ids last only for this visit. An unlisted submission left in place would show
    // its deleted pair again on the next one.
    update({
      removedIds: [...removedIds, ...deleted],
      submissions: submissions.filter((item) => !deleted.includes(recordIdOf(item) ?? '')),
    });
    // The cached pages are trimmed at once, so the pairs are gone before the new read answers.
    // Without cached data nothing is written.
    queries.setQueryData<InfiniteData<ItemPage<TranslationHistoryItem>>>(
      historyKey,
      (data) =>
        data && {
          ...data,
          pages: data.pages.map((page) => ({
            ...page,
            items: page.items.filter(({ id }) => !deleted.includes(id)),
          })),
        },
    );
    invalidate(historyKey);
  }

  return {
    getSnapshot,
    subscribe,
    activate(): void {
      mounted = true;
      // What was known of the jobs that an earlier visit has left is old by now.
      if (getSnapshot().submissions.length > 0) {
        invalidate(recentKey, translationKeys.jobs(scope.account));
      }
    },
    dispose(): void {
      mounted = false;
      // Clears the selection, the bookmarks and the removed ids too. A deletion under way stops
      // before its next batch, as isAlive is now false.
      set(leftBehind(getSnapshot()));
    },

    /** The history is read again when a job first shows its text, or a side's settled speech. */
    takeReads(latest: JobLookup, history: readonly TranslationHistoryItem[]): void {
      jobs = latest;
      // The set only grows, so its size tells whether this read brought anything new. A job first
      // seen with text and pending speech adds one entry and causes one read of the history; polls
      // that repeat the same state cause none.
      const known = seen.size;
      for (const { jobId, translation, audioStatus, sourceAudioStatus } of jobs.values()) {
        if (translation) seen.add(jobId);
        if (!isSpeechPending(audioStatus)) seen.add(sideKey(jobId, 'target'));
        if (!isSpeechPending(sourceAudioStatus)) seen.add(sideKey(jobId, 'source'));
      }
      if (seen.size > known) invalidate(historyKey);

      for (const submission of getSnapshot().submissions) {
        const recordId = submission.listed ? undefined : recordIdOf(submission);
        if (recordId && history.some(({ id }) => id === recordId)) {
          // Each pass replaces one submission in the current list, so looping over the older
          // snapshot undoes no mark set a moment before.
          update({ submissions: replacing(submission.key, { ...submission, listed: true }) });
        }
      }
    },

    /** Back from another screen, where bookmarks may have changed. */
    refresh(): void {
      // What was pressed here outranks the history when pairs are built, so it has to go before a
      // change made elsewhere can show.
      update({ bookmarks: {} });
      for (const queryKey of [historyKey, recentKey]) {
        // A read that is already running is left to finish and is not started over.
        void queries.invalidateQueries({ queryKey }, { cancelRefetch: false });
      }
    },

    type: (draft: string) => update({ draft, message: null }),

    swap(): void {
      player.release();
      update({ target: oppositeLanguage(getSnapshot().target) });
    },

    async send(): Promise<void> {
      const state = getSnapshot();
      const { draft, target, submissions } = state;
      const rule = ruleFor(target);
      // The draft stays as it is when nothing may be sent.
      if (!scope.canSend() || !rule?.version || !maySend(state, rule)) return;
      const submission = {
        key: createRequestId(),
        source: draft.trim(),
        target,
        rulesVersion: rule.version,
        jobId: null,
        failed: false,
      };
      // The draft is emptied and the submission added in one update, so the text is in one of the
      // two places at any moment.
      update({ draft: '', submissions: [...submissions, submission] });
      await submit(submission);
    },

    /** An unknown outcome goes out again unchanged; what is known to have failed starts anew. */
    async retry({ retryKey }: ConversationEntry): Promise<void> {
      const state = getSnapshot();
      const earlier = state.submissions.find(({ key }) => key === retryKey);
      if (!earlier || isSelecting(state) || state.sending || !scope.canSend()) return;
      // Same key, same text, same rules version: if the first attempt did arrive, the server can
      // recognise it.
      if (!earlier.outdated && !hasFailed(earlier)) return submit(earlier);
      const rulesVersion = ruleFor(earlier.target)?.version || earlier.rulesVersion;
      // The old job id must go, or the failed job would go on marking the new attempt as failed.
      const next = {
        ...earlier,
        key: createRequestId(),
        rulesVersion,
        jobId: null,
        outdated: false,
      };
      update({ submissions: replacing(earlier.key, next) });
      await submit(next);
    },

    /** A failure is the favourite button's to show. */
    favorite(entry: ConversationEntry, side: TranslationSide): Promise<void> {
      const key = sideKey(entry.id, side);
      // The opposite of what the entry showed when it was pressed.
      const desired = !(side === 'source' ? entry.sourceBookmarked : entry.bookmarked);
      return whileBusy('favoriteBusyIds', key, async () => {
        const result = await favorites.run(
          key,
          desired,
          () => membershipApi.setTranslationSideBookmark(entry.id, side, desired),
          async () => (await membershipApi.translationSideBookmarks(entry.id))[side],
        );
        // Kept under the side key, where buildPairs prefers it to the bookmark id in the history.
        update({ bookmarks: { ...getSnapshot().bookmarks, [key]: result } });
        const jobsKey = translationKeys.jobs(scope.account);
        invalidate(translationKeys.bookmarks, historyKey, recentKey, jobsKey);
        void queries.invalidateQueries({
          // One that is out of sight is read at its next opening, and until then keeps its offline copy.
          type: 'active',
          predicate: ({ queryKey }) =>
            queryKey[0] === 'learning' && queryKey.includes('collections'),
        });
      });
    },

    /** Rejects when the address could not be had. */
    async play(entry: ConversationEntry, side: TranslationSide): Promise<void> {
      const audio = audioOf(entry, side);
      if (!audio || isSelecting(getSnapshot())) return;
      // The side key becomes the owner of the sound, by which a deletion finds out whether to stop
      // it.
      await player.press(sideKey(entry.id, side), speechAddress(audio));
    },

    async retryAudio({ id, audioJobId }: ConversationEntry, side: TranslationSide): Promise<void> {
      // Decided by the latest job known here, not by the status the entry was drawn with.
      if (!audioJobId || !jobSpeech(jobs.get(audioJobId), side).retryable) return;
      await whileBusy('retryingIds', sideKey(id, side), async () => {
        try {
          await retrySpeech(audioJobId, side);
        } finally {
          // Also after a failure: it may have begun all the same, and a second one is refused.
          invalidate(translationKeys.job(scope.account, audioJobId), recentKey);
        }
      });
    },

    toggleSelection({ id, status }: ConversationEntry): void {
      const { selectedIds, deleting } = getSnapshot();
      // Until it is translated, a pair's id is only the key of its submission, and the history has
      // no record to delete under it. During a deletion the selection stays fixed.
      if (status !== 'translated' || deleting) return;
      const others = selectedIds.filter((other) => other !== id);
      update({ selectedIds: selectedIds.includes(id) ? others : [...others, id] });
    },
    exitSelection(): void {
      if (!getSnapshot().deleting) update({ selectedIds: [], confirmingDelete: false });
    },
    askDelete: () => update({ confirmingDelete: true }),
    cancelDelete(): void {
      if (!getSnapshot().deleting) update({ confirmingDelete: false });
    },

    /** What could not be deleted stays selected. Answers whether everything went. */
    async deleteSelected(): Promise<boolean> {
      const { selectedIds, deleting } = getSnapshot();
      if (deleting || selectedIds.length === 0) return false;
      // From here until the end every action that asks isSelecting is refused, and the selection
      // can be neither changed nor left.
      update({ deleting: true });
      const { deleted, failed } = await removePairs(selectedIds, isAlive);
      // The visit or the account is over, so the outcome must not be written into a state that now
      // belongs to the next visit.
      if (!isAlive()) return false;
      forget(deleted);
      const [done, left] = [deleted.length, failed.length];
      // The message keeps the two counts as they are now: with 7 selected and 2 failed it says 5
      // and 2 in either language. The failed ones stay selected, so the same button tries just
      // those again.
      update({
        deleting: false,
        confirmingDelete: false,
        selectedIds: failed,
        message:
          left === 0
            ? null
            : (text) =>
                text(
                  `已删除 ${done} 条，${left} 条删除失败，请重试`,
                  `ລຶບແລ້ວ ${done} ລາຍການ, ${left} ລາຍການລຶບບໍ່ສຳເລັດ · ລອງໃໝ່`,
                ),
      });
      return left === 0;
    },
  };
}

export type ConversationSession = ReturnType<typeof createConversationSession>;
