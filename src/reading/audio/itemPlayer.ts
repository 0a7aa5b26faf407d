// Every play asks for a short-lived address of its own. Whatever an earlier play still brings
// changes nothing and is not reported.

import type { PlaybackController } from '../../core/audio/playbackController';
import { endsAccess, isAppError } from '../../core/errors/appError';
import { logFailure } from '../../core/logging/logger';
import { createStore } from '../../core/state/store';
import { isLinkExpired } from '../../learning/data/audioLink';
import type { ReadingApi } from '../api/readingApi';
import type { ReportInput } from '../api/readingRecords';

type ReadingAudioFailure = 'temporary' | 'unavailable' | 'restricted';
export type AudioApi = Pick<ReadingApi, 'audio' | 'report'>;

/** What may be heard; a new one stands for another item or another state of the round. */
interface AudioTarget {
  readonly roundId: string;
  readonly itemId: string;
  readonly deviceKey: string;
}

/**
 * One press of play. Its object identity tells a current answer from a late one, so a new attempt
 * needs a new object.
 */
interface AudioPlayAttempt {
  readonly target: AudioTarget;
  readonly request: AbortController;
  reported: boolean;
  started: boolean;
}

interface ItemPlayerPorts {
  readonly api: AudioApi;
  readonly player: Pick<PlaybackController, 'load' | 'release' | 'subscribe' | 'getSnapshot'>;
  readonly newKey: () => string;
  readonly isForeground: () => boolean;
}

interface ItemPlayerState {
  readonly failure: ReadingAudioFailure | null;
  readonly authorizing: boolean;
  readonly playing: boolean;
  readonly loading: boolean;
}

const QUIET: ItemPlayerState = {
  failure: null,
  authorizing: false,
  playing: false,
  loading: false,
};

export function createItemPlayer({ api, player, newKey, isForeground }: ItemPlayerPorts) {
  const store = createStore(QUIET);
  let allowed: AudioTarget | null = null;
  let current: AudioPlayAttempt | null = null;
  let unfollow: (() => void) | undefined;

  // `current` is cleared before the abort and the release, so whatever these two set off finds no
  // attempt and is ignored. The player is released only if an attempt was running.
  function stop(): void {
    const ended = current;
    current = null;
    ended?.request.abort();
    if (ended) player.release();
    store.set(QUIET);
  }

  function failed(
    attempt: AudioPlayAttempt,
    stage: ReportInput['stage'],
    error_kind: ReportInput['error_kind'],
  ): void {
    // The failure is shown each time, but an attempt is reported once. A decoder error that also
    // makes `load` reject therefore gives one report.
    store.update({ failure: 'temporary' });
    if (attempt.reported) return;
    attempt.reported = true;
    const { roundId, itemId, deviceKey } = attempt.target;
    // A report is a courtesy: the learner has been told, and nothing depends on it.
    api
      .report(roundId, itemId, { device_key: deviceKey, stage, error_kind }, newKey())
      .catch(logFailure);
  }

  // Carries the sound player's state into the store while an attempt is current; without one, its
  // changes are ignored.
  function watchPlayer(): void {
    if (!current) return;
    const { state, isPlaying: playing } = player.getSnapshot();
    const loading = state === 'loading';
    const shown = store.getSnapshot();
    if (shown.playing !== playing || shown.loading !== loading) store.update({ playing, loading });
    // Stays true once sound was heard, so a later error is reported as `play`; an error before
    // that is reported as `load`.
    if (playing) current.started = true;
    // A pause ends the attempt and releases the player, so playing again asks for a new address.
    if (state === 'paused') stop();
    else if (state === 'error') failed(current, current.started ? 'play' : 'load', 'decoder');
  }

  async function play(target: AudioTarget | null): Promise<void> {
    // Compared by identity: an equal copy of the allowed target is refused.
    if (!target || target !== allowed || !isForeground()) return;
    // Ends the earlier attempt first, which also clears its failure from the store.
    stop();
    const attempt = { target, request: new AbortController(), reported: false, started: false };
    current = attempt;
    store.update({ authorizing: true });
    let stage: ReportInput['stage'] = 'authorization';
    try {
      const { roundId, itemId, deviceKey } = target;
      const { status, playback } = await api.audio(
        roundId,
        itemId,
        deviceKey,
        attempt.request.signal,
      );
      // Another play, a stop or a new target may have come during the wait; the answer then
      // belongs to nobody.
      if (current !== attempt) return;
      if (status === 'unavailable') return store.update({ failure: 'unavailable' });
      if (!playback) return failed(attempt, stage, 'unknown');
      if (isLinkExpired({ expiresAt: playback.expires_at }))
        return failed(attempt, stage, 'timeout');
      // From here on a thrown error is reported against loading instead of authorization.
      stage = 'load';
      await player.load(playback.url);
    } catch (error) {
      if (current !== attempt) return;
      const kind = isAppError(error) ? error.kind : null;
      // Lost access and conflicts are shown as restricted and not reported. Other errors are
      // temporary, and kinds besides network and timeout are reported as `unknown`.
      if (endsAccess(error) || kind === 'conflict') store.update({ failure: 'restricted' });
      else failed(attempt, stage, kind === 'network' || kind === 'timeout' ? kind : 'unknown');
    } finally {
      // Runs after the early returns too. `authorizing` therefore lasts until `load` settles, and
      // an outdated attempt cannot clear the flag of its successor.
      if (current === attempt) store.update({ authorizing: false });
    }
  }

  return {
    getSnapshot: store.getSnapshot,
    subscribe: store.subscribe,
    play,
    stop,
    // Stops even when the same target is given again, so callers should call it only on a change.
    allow(target: AudioTarget | null): void {
      allowed = target;
      stop();
    },
    activate(): void {
      unfollow = player.subscribe(watchPlayer);
    },
    dispose(): void {
      // Unsubscribing and withdrawing the target come before the stop, so no later player change
      // or play starts anything.
      unfollow?.();
      allowed = null;
      stop();
    },
  };
}
