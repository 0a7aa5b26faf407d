import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { usePlaybackController } from '../../core/audio';
import { useController } from '../../core/state/useController';
import { onAppStateChange } from '../../platform/appState';
import { useCanSend } from '../../startup/auth/useAccountScope';
import { usePlaybackState } from '../usePlaybackState';
import { createPinyinTable } from './pinyinTable';
import { pinyinTableApi } from './pinyinTableApi';

/** The table starts over at each focus and for each scope, and is read again after any absence. */
export function usePinyinTable(enabled: boolean, scopeKey: string) {
  const player = usePlaybackController({ releaseOnBackground: true });
  const audio = usePlaybackState(player);
  const canSend = useCanSend();
  const [state, table] = useController(
    () => createPinyinTable({ api: pinyinTableApi, player, now: Date.now }),
    [player, enabled, scopeKey],
  );
  useFocusEffect(
    useCallback(() => {
      table.start();
      return table.stop;
    }, [table]),
  );
  useFocusEffect(
    useCallback(() => {
      if (!enabled || !canSend) return undefined;
      void table.refresh();
      return onAppStateChange((phase) => {
        if (phase === 'active') void table.refresh();
        else table.cancel();
      });
    }, [table, enabled, canSend]),
  );
  const { chooseFinal, chooseSyllable, play, refresh, cancel } = table;
  return { ...state, audio, chooseFinal, chooseSyllable, play, refresh, cancel };
}

export type PinyinTable = ReturnType<typeof usePinyinTable>;
