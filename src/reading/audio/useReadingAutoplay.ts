/*
 * Feeds each drawing of the screen to the autoplay controller and returns its preference with the
 * calls to change it, reveal or cancel. A pending play is dropped when the app leaves the active
 * phase.
 */
import { useEffect, useLayoutEffect } from 'react';
import { useController } from '../../core/state/useController';
import { preferencesStorage } from '../../core/storage';
import { currentAppState, onAppStateChange } from '../../platform/appState';
import { type AutoplayInputs, type AutoplayStorage, createAutoplay } from './autoplay';
import type { HeardRound } from './useReadingAudio';

interface AutoplayOptions extends Omit<AutoplayInputs, 'item'> {
  readonly round: HeardRound | null;
  readonly storage?: AutoplayStorage;
}

const isForeground = () => currentAppState() === 'active';

export function useReadingAutoplay({
  round,
  storage = preferencesStorage,
  ...inputs
}: AutoplayOptions) {
  const [state, autoplay] = useController(() => createAutoplay(storage, isForeground), [storage]);
  // Has no dependency list on purpose: the controller must see the newest `canPlay` and `play`
  // after every render.
  useLayoutEffect(() => autoplay.follow({ ...inputs, item: round?.current_item ?? null }));
  useEffect(
    () =>
      onAppStateChange((phase) => {
        if (phase !== 'active') autoplay.cancel();
      }),
    [autoplay],
  );
  return { ...state, change: autoplay.change, reveal: autoplay.reveal, cancel: autoplay.cancel };
}
