/*
 * Connects the item player to React for the round on screen. The round is reduced to a target,
 * which exists only while its item may be heard; a new target is handed to the player, which stops
 * the earlier sound. Leaving the active app phase stops it as well. The returned flags combine the
 * player's state with `canPlay`, so a round that may no longer be heard shows neither playing nor
 * loading.
 */
import { useCallback, useEffect, useLayoutEffect, useMemo } from 'react';
import { usePlaybackController } from '../../core/audio';
import { useController } from '../../core/state/useController';
import { isInFront } from '../../platform/appPhase';
import { currentAppState, onAppStateChange } from '../../platform/appState';
import { randomUuid } from '../../platform/crypto';
import { readingApi } from '../api/readingApi';
import type { CurrentItem, Round } from '../api/readingRecords';
import { type AudioApi, createItemPlayer } from './itemPlayer';

/** A round of either protocol. */
export interface HeardRound extends Pick<Round, 'id' | 'version' | 'status' | 'requires_resume'> {
  readonly current_item: Pick<CurrentItem, 'item_id' | 'state'> | null;
}

interface ReadingAudioOptions {
  readonly round: HeardRound | null;
  readonly deviceKey: string;
  /** The screen's consent. */
  readonly enabled: boolean;
  readonly api?: AudioApi;
}

const isForeground = () => isInFront(currentAppState());

/** The recording of a round's current item, once that is revealed. */
export function useReadingAudio({
  round,
  deviceKey,
  enabled,
  api = readingApi,
}: ReadingAudioOptions) {
  const player = usePlaybackController({ releaseOnBackground: true });
  const [state, item] = useController(
    () => createItemPlayer({ api, player, newKey: randomUuid, isForeground }),
    [api, player],
  );

  const canPlay =
    enabled &&
    round?.status === 'active' &&
    !round.requires_resume &&
    round.current_item?.state === 'revealed';
  // Taken out as plain values, so a refetched round with equal content keeps the same target and
  // does not interrupt the sound.
  const [roundId, version, itemId] = [round?.id, round?.version, round?.current_item?.item_id];
  // `version` is not sent with the audio request; it is here so that a new state of the round
  // makes a new target.
  const target = useMemo(
    () => (canPlay && roundId && itemId ? { roundId, version, itemId, deviceKey } : null),
    [canPlay, roundId, version, itemId, deviceKey],
  );

  // The player refuses a target it was not given, so this has to run before `play` is called with
  // the new one.
  useLayoutEffect(() => item.allow(target), [item, target]);
  useEffect(
    () =>
      onAppStateChange((phase) => {
        if (phase !== 'active') item.stop();
      }),
    [item],
  );

  return {
    play: useCallback(() => item.play(target), [item, target]),
    stop: item.stop,
    failure: state.failure,
    authorizing: state.authorizing,
    isPlaying: canPlay && state.playing,
    isLoading: canPlay && (state.authorizing || state.loading),
    canPlay,
  };
}

export type ReadingAudioHandle = ReturnType<typeof useReadingAudio>;
