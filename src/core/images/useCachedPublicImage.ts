import { useCallback, useEffect, useSyncExternalStore } from 'react';
import { useReadVisibilitySource } from '../query/readVisibility';
import { isRemote } from './imageServices';
import { createInUseMark } from './inUseMark';
import { publicImageCache, publicImageState } from './publicImageCache';

/**
 * The URI a picture view should render for an image URL; nothing means a placeholder. A hidden screen
 * never starts a network load. With `waitForCache` the image shows once it can be drawn at once.
 */
export function useCachedPublicImage(
  url: string | null | undefined,
  waitForCache = false,
): string | undefined {
  const visibility = useReadVisibilitySource();

  const subscribe = useCallback(
    (listener: () => void) => {
      const stops = [publicImageCache.subscribe(listener), visibility.subscribe(listener)];
      return () => {
        for (const stop of stops) stop();
      };
    },
    [visibility],
  );

  // Stands before the subscription, so that the mark counts when the value is read again on mount.
  useEffect(() => {
    if (!url) return;
    const mark = createInUseMark(publicImageState, url);
    const update = () => mark.update(visibility.getSnapshot());
    update();
    const stop = subscribe(update);
    return () => {
      stop();
      mark.release();
    };
  }, [url, visibility, subscribe]);

  return useSyncExternalStore(subscribe, () => {
    if (!url) return undefined;
    const mayLoad = !waitForCache && (!isRemote(url) || visibility.getSnapshot());
    return mayLoad || publicImageCache.has(url) ? publicImageCache.resolve(url) : undefined;
  });
}
