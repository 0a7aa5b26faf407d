/*
 * Ties the players to React. useGamePlayer makes one player for a view, passes it the playback's
 * changes and stops it when the screen is hidden or the view closes; the other hooks build a clip
 * or selection player on top. Their callbacks are looked up at the moment of the call, because the
 * player is created once and would otherwise keep the first ones.
 */
import { useEffect, useRef, useState } from 'react';
import { usePlaybackController } from '../../core/audio';
import { useReadVisibility } from '../../core/query';
import { useStore } from '../../core/state/useController';
import { useLatest } from '../../core/state/useLatest';
import { createClipPlayer, type GameAudioResolver } from './clipPlayer';
import { forgetGameAudio } from './gameAudioClaim';
import type { GamePlayer, GamePlayerPorts } from './gamePlayer';
import { createSelectionPlayer } from './selectionPlayer';

/** A player that lives with its view and stops when the screen is hidden. */
export function useGamePlayer<Player extends GamePlayer<unknown>>(
  create: (ports: GamePlayerPorts) => Player,
): Player {
  const playback = usePlaybackController();
  const visible = useReadVisibility();
  // False again once the view has closed, so that a clip that arrives late is not played.
  const seen = useRef(false);
  const [player] = useState(() => create({ playback, isVisible: () => seen.current }));
  useEffect(() => playback.subscribe(player.track), [playback, player]);
  useEffect(() => {
    if (!visible) return;
    seen.current = true;
    return () => {
      seen.current = false;
      // The claim slot outlives the view. Without this it would go on holding the stop of a closed
      // view and call it at the next claim.
      forgetGameAudio(player.stop);
      player.stop();
    };
  }, [player, visible]);
  return player;
}

export function useGameAudioController(resolver?: GameAudioResolver) {
  const latest = useLatest(resolver);
  // With no resolver the answer is undefined, which play treats as no clip and marks as failed.
  const player = useGamePlayer((ports) =>
    createClipPlayer(ports, async (id) => latest.current?.(id)),
  );
  const { target, state, marks } = useStore(player);
  return {
    play: player.play,
    ready: (id: string) => marks.get(id) === 'ready',
    failed: (id: string) => marks.get(id) === 'failed',
    // A clip playing at rate 1 reads as idle when asked for at 0.65, so buttons for two speeds do
    // not light up together.
    state: (id: string, rate: number) =>
      target?.id === id && target.rate === rate ? state : 'idle',
  };
}

export type GameAudioController = ReturnType<typeof useGameAudioController>;

export function useGameSelectionAudio(onChange?: (playing: boolean) => void) {
  const latest = useLatest(onChange);
  return useGamePlayer((ports) => createSelectionPlayer(ports, (on) => latest.current?.(on))).play;
}
