/*
 * Measures a view at the window's lower end and keeps the space it takes in a shared inset
 * registry, which two small hooks read back as numbers. A layout, a focus or a changed scope
 * starts a new measurement, while a blur or an unmount takes the entry out. The answer arrives
 * through a callback, so it is checked against the generation counter, the focus and the current
 * scope before it is stored.
 */
import {
  type RefObject,
  useCallback,
  useContext,
  useEffect,
  useLayoutEffect,
  useMemo,
  useRef,
  useSyncExternalStore,
} from 'react';
import { Dimensions, type View } from 'react-native';
import { FeedbackNavigationContext, FeedbackRouteContext } from './feedbackContexts';
import { feedbackStore } from './feedbackStore';
import {
  feedbackBottomInset,
  isCurrentObstruction,
  removeObstruction,
  setObstruction,
  snackbarContentInset,
  subscribeInsets,
  subscribeSnackbarInset,
} from './insetRegistry';
import { useInstanceId } from './instanceId';

type FeedbackObstruction = { ref: RefObject<View | null>; onLayout: () => void };

/** Registers a view at the bottom of the window, so that passing messages float above it. */
export function useFeedbackObstruction(tab = false): FeedbackObstruction {
  const routeKey = useContext(FeedbackRouteContext)?.key;
  const navigation = useContext(FeedbackNavigationContext);
  const id = useInstanceId('footer');
  const ref = useRef<View | null>(null);
  // Raised by every measurement and removal: an answer to an earlier question no longer counts.
  const generation = useRef(0);

  // React compares these results by identity: a tab view follows only the epoch number, so a scope
  // change that leaves the epoch alone does not render or measure it again.
  const follow = () => (tab ? feedbackStore.getScope().ownerEpoch : feedbackStore.getScope());
  const followed = useSyncExternalStore(feedbackStore.subscribeScope, follow, follow);
  const scope = useMemo(() => {
    const base = typeof followed === 'number' ? feedbackStore.getScope() : followed;
    return { ...base, routeKey: routeKey ?? base.routeKey };
  }, [followed, routeKey]);

  const remove = useCallback(() => {
    // Without this step a measurement still under way could put the entry back after its removal.
    generation.current += 1;
    removeObstruction(id);
  }, [id]);

  const measure = useCallback(() => {
    generation.current += 1;
    const asked = generation.current;
    ref.current?.measureInWindow((_x, top, _width, height) => {
      if (asked !== generation.current || navigation?.isFocused() === false) return;
      if (!isCurrentObstruction({ scope, tab })) return;
      // The larger value counts: in a window of 800, a view 56 high with its top at 700 reserves
      // 100, including the 44 beneath it.
      const inset = Math.max(height, Dimensions.get('window').height - top);
      setObstruction(id, { inset, scope, tab });
    });
  }, [id, navigation, scope, tab]);

  // When the scope changes, `measure` changes too, so the cleanup drops the entry of the old scope
  // before the new one is measured.
  useLayoutEffect(() => {
    measure();
    return remove;
  }, [measure, remove]);

  useEffect(() => {
    if (!navigation) return undefined;
    const stopBlur = navigation.addListener('blur', remove);
    const stopFocus = navigation.addListener('focus', measure);
    return () => {
      stopBlur();
      stopFocus();
    };
  }, [navigation, measure, remove]);

  return { ref, onLayout: measure };
}

export const useFeedbackBottomInset = (): number =>
  useSyncExternalStore(subscribeInsets, feedbackBottomInset, feedbackBottomInset);

export const useSnackbarContentInset = (): number =>
  useSyncExternalStore(subscribeSnackbarInset, snackbarContentInset, snackbarContentInset);
