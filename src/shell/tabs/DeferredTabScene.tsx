/*
 * Shows a title bar with a skeleton for a tab until its page may mount, then the page inside a
 * measured view. Being visible lets the page in for good through `wasShown`; a request in
 * `tabReadiness` lets it in through `useIdleMount`. The size of the mounted page goes to
 * `tabReadiness` and to the prepared surface, whose readiness in turn switches the view to a
 * hardware texture on Android.
 */
import { type ReactNode, useCallback, useState, useSyncExternalStore } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import { ReadVisibilityProvider, useReadVisibility } from '../../core/query';
import { LAYOUT_TOKENS } from '../../design/tokens';
import { tabReadiness } from '../../navigation/readiness/tabReadiness';
import { targetForTab } from '../../navigation/readiness/targetForTab';
import { AppTopAppBar } from '../../ui/appBar/AppTopAppBar';
import { ScreenContainer } from '../../ui/layout/ScreenContainer';
import { ContentSkeleton } from '../../ui/states/ContentSkeleton';
import { usePreparedHost } from './PreparedTabPresentationProvider';
import { useIdleMount } from './useIdleMount';
import { usePreparedSurface } from './usePreparedSurface';

interface DeferredTabSceneProps {
  readonly children?: ReactNode;
  readonly title: string;
  /** The tab's route name. */
  readonly target: string;
  /** Mounts the page at once, as for the tab that the app opens with. */
  readonly initiallyReady?: boolean;
}

/**
 * Holds the page of a main tab back until somebody looks at it, or until it was asked for and the
 * phone has a quiet moment. Once seen, a page stays.
 */
export function DeferredTabScene({
  children,
  title,
  target,
  initiallyReady = false,
}: DeferredTabSceneProps) {
  usePreparedHost(target);
  const [surface, isSurfaceReady] = usePreparedSurface(target);
  const isVisible = useReadVisibility();
  const [wasShown, setShown] = useState(initiallyReady);
  // Setting state during render makes React render again before it commits, so an opened tab does
  // not flash its placeholder first. The `wasShown` test keeps this from looping.
  if (isVisible && !wasShown) setShown(true);

  const isRequested = useSyncExternalStore(
    tabReadiness.subscribeScenes,
    useCallback(() => tabReadiness.sceneRequested(targetForTab(target)), [target]),
  );
  const isMounted = useIdleMount(isRequested, wasShown);

  function laidOut({ nativeEvent }: LayoutChangeEvent): void {
    const { width, height } = nativeEvent.layout;
    // A view without area, say 360 by 0, has nothing to draw and must not count as laid out.
    if (width <= 0 || height <= 0) return;
    tabReadiness.layoutScene(targetForTab(target));
    surface.laidOut(width, height);
  }

  if (!wasShown && !isMounted) return <ScenePlaceholder title={title} />;
  // `collapsable={false}` stops React Native from flattening the view away, since the surface
  // needs a native view to draw.
  return (
    <View
      ref={surface.setView}
      collapsable={false}
      renderToHardwareTextureAndroid={isSurfaceReady}
      style={styles.fill}
      onLayout={laidOut}
    >
      <ReadVisibilityProvider>{children}</ReadVisibilityProvider>
    </View>
  );
}

/**
 * Has no layout handler, so a skeleton alone does not mark the scene as laid out.
 */
function ScenePlaceholder({ title }: { readonly title: string }) {
  return (
    <ScreenContainer>
      <AppTopAppBar variant="tab" appearance="mainTabs" title={title} />
      <View style={styles.skeleton}>
        <ContentSkeleton rows={2} />
      </View>
    </ScreenContainer>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  skeleton: { padding: LAYOUT_TOKENS.spacing.content },
});
