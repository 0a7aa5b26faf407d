import { useMemo, useState } from 'react';
import { readingReviewApi } from '../api/readingReviewApi';
import type { ReviewRound } from '../api/reviewRecords';
import type { HeardRound } from '../audio/useReadingAudio';
import { hasFailedForGood } from '../outbox/refusals';
import type { ReviewModel } from '../outbox/reviewModel';
import { useReadingRecovery } from '../session/useReadingRecovery';
import { useReviewSession } from '../session/useReadingSession';
import { type RoundLoad, useRoundLoad } from './useRoundLoad';
import { useRoundSound } from './useRoundSound';

const loaderOf =
  (model: ReviewModel, roundId: string): RoundLoad =>
  async (isWanted) => {
    if (model.getSnapshot().pending) await model.restore();
    // The model is shared: a screen that was left must not put its round in another's place.
    if (isWanted()) await model.load(roundId);
  };

const asHeard = ({ current_attempt: attempt, ...round }: ReviewRound): HeardRound => ({
  ...round,
  current_item: attempt && { item_id: attempt.attempt_id, state: attempt.state },
});

/** A finished round stays, with its summary, while the next one already takes over the model. */
function useOwnRound(model: ReviewModel | null, shown: ReviewRound | null): ReviewRound | null {
  const [finished, setFinished] = useState<{ model: unknown; round: ReviewRound } | null>(null);
  if (shown && shown.status !== 'active' && shown !== finished?.round) {
    setFinished({ model, round: shown });
  }
  return shown ?? (finished?.model === model ? finished.round : null);
}

/** One review round: loaded at every focus, and again whenever it has fallen behind the server. */
export function useReviewRound(roundId: string, issueOpen: boolean) {
  const session = useReviewSession();
  const { model, state, deviceKey, account, canSend } = session;
  const load = useMemo(
    () => (model && canSend ? loaderOf(model, roundId) : null),
    [model, canSend, roundId],
  );
  const { loaded, failed, focused, reload } = useRoundLoad(load);
  const round = useOwnRound(model, state.round?.id === roundId ? state.round : null);

  const attended = focused && canSend && loaded && !issueOpen;
  const sound = useRoundSound({
    round: useMemo(() => round && asHeard(round), [round]),
    deviceKey,
    api: readingReviewApi,
    scope: `${account}:${deviceKey}:${roundId}:2`,
    mayPlay: attended && !state.busy && !state.pending,
    mayAutoplay: attended,
  });

  const isActive = round?.status === 'active';
  const needsReload = isActive && (round.requires_resume || sound.isItemGone);
  const wasRefused = isActive && hasFailedForGood(state.error);
  const recovers = model && !state.pending && (failed || needsReload || wasRefused);
  useReadingRecovery(recovers ? `round:${roundId}` : null, state.busy, async () => {
    if (model?.getSnapshot().busy) return;
    sound.hush();
    await reload({ loaded: false });
  });

  return { session, round, loaded, failed, needsReload, sound };
}
