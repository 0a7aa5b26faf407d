/*
 * Feeds a view's preloader with the addresses of the present step, or with an empty list while the
 * screen is hidden or the network is offline or restricted.
 */
import { useEffect, useState } from 'react';
import { audioFileCache } from '../../core/audio/audioFileCache';
import { useNetworkState } from '../../core/network/useNetworkState';
import { useReadVisibility } from '../../core/query';
import { createGameAudioPreloader, gameAudioPreloadUrls } from './gameAudioPreload';

export function useGameAudioPreload(...step: Parameters<typeof gameAudioPreloadUrls>): void {
  const [preloader] = useState(() => createGameAudioPreloader(audioFileCache.preload));
  const visible = useReadVisibility();
  const { connectivity, restricted } = useNetworkState();
  const allowed = visible && connectivity !== 'offline' && !restricted;
  // As text, so that an equal list is no change.
  const urls = JSON.stringify(allowed ? gameAudioPreloadUrls(...step) : []);
  useEffect(() => preloader.setSources(JSON.parse(urls)), [preloader, urls]);
  // Aborts what still runs and releases kept files on unmount. As a cleanup of the effect above it
  // would run at each new list and drop files still wanted.
  useEffect(() => () => preloader.setSources([]), [preloader]);
}
