import { useEffect, useMemo } from 'react';
import { beginTransfer } from '../http/preloadRuntime';
import { useReadVisibilitySource } from '../query/readVisibility';
import { createImageLoadActivity } from './imageLoadActivity';
import { retainNativeImage } from './nativeCopy';
import { publicImageState } from './publicImageCache';

/** Callbacks for the picture view that renders `uri`, a value of `useCachedPublicImage`. */
export function useForegroundImageActivity(uri: string | undefined) {
  const visibility = useReadVisibilitySource();
  const { generation } = publicImageState;
  const activity = useMemo(
    () => createImageLoadActivity(uri, visibility.getSnapshot, () => beginTransfer()),
    [uri, visibility],
  );

  useEffect(() => {
    const stop = visibility.subscribe(activity.visibilityChanged);
    return () => {
      stop();
      activity.loadEnded();
    };
  }, [activity, visibility]);

  return {
    onLoadStart: activity.loadStarted,
    onLoadEnd: activity.loadEnded,
    onLoad() {
      if (uri && visibility.getSnapshot()) retainNativeImage(publicImageState, uri, generation);
    },
  };
}
