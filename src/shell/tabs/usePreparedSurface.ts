/*
 * Binds a tab to one native surface object and tells React whether that surface is ready. The
 * object is built per tab and visibility source, starts following in an effect where prepared tabs
 * are supported, and publishes readiness as an external store, so a change redraws the caller.
 */
import { useEffect, useMemo, useSyncExternalStore } from 'react';
import type { View } from 'react-native';
import { useReadVisibilitySource } from '../../core/query';
import { targetForTab } from '../../navigation/readiness/targetForTab';
import { nativeViewTag } from '../../platform/viewTag';
import {
  prepareNativeTabSurface,
  releaseNativeTabSurface,
  supportsPreparedTabs,
} from '../../ui/gradient/preparedSurfaces';
import { PreparedSurface } from './PreparedSurface';

const native = {
  tagOf: nativeViewTag,
  prepare: prepareNativeTabSurface,
  release: releaseNativeTabSurface,
};

/** The native surface of a tab's scene, and whether it holds the scene as it is now. */
export function usePreparedSurface(tab: string): [surface: PreparedSurface<View>, ready: boolean] {
  const visibility = useReadVisibilitySource();
  // A new tab or source yields a new object; the effect then cleans up after the old one before
  // following it.
  const surface = useMemo(
    () => new PreparedSurface<View>(native, visibility, () => targetForTab(tab)),
    [visibility, tab],
  );
  useEffect(() => (supportsPreparedTabs ? surface.follow() : undefined), [surface]);
  return [surface, useSyncExternalStore(surface.subscribe, surface.isReady, surface.isReady)];
}
