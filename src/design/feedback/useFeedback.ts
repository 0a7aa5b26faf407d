import { useContext, useLayoutEffect, useMemo, useRef, useSyncExternalStore } from 'react';
import { FeedbackRouteContext } from './feedbackContexts';
import type { FeedbackScope } from './feedbackRules';
import { feedbackStore } from './feedbackStore';
import { createScopeMemory } from './scopeMemory';
import { createToast, type ToastApi, type ToastCall } from './toast';

export function useFeedbackScope(): FeedbackScope | null {
  const routeKey = useContext(FeedbackRouteContext)?.key;
  const read = useMemo(() => createScopeMemory(feedbackStore, routeKey), [routeKey]);
  return useSyncExternalStore(feedbackStore.subscribeScope, read, read);
}

/**
 * The messages of the calling screen. A call shows nothing once the screen has lost its focus or
 * is gone; take the object from the current render, not one kept from an earlier visit.
 */
export function useFeedback(): ToastApi {
  const scope = useFeedbackScope();
  const holder = useMemo(() => createHolder(scope), [scope]);
  useLayoutEffect(() => {
    holder.alive = true;
    return () => {
      holder.alive = false;
    };
  }, [holder]);
  return holder.toast;
}

/**
 * For a part that stands on a screen many times or is costly to draw: it is not drawn again as the
 * focus comes and goes. Called at a press, the function gives the messages of that visit.
 */
export function useFeedbackAtPress(): () => ToastApi {
  const routeKey = useContext(FeedbackRouteContext)?.key;
  const alive = useRef(false);
  useLayoutEffect(() => {
    alive.current = true;
    return () => {
      alive.current = false;
    };
  }, []);
  return () => createToast(feedbackStore.captureScope(routeKey), () => alive.current);
}

export function useFeedbackRouteFocused(enabled = true): boolean {
  const routeKey = useContext(FeedbackRouteContext)?.key;
  const read = () =>
    enabled && (routeKey === undefined || routeKey === feedbackStore.getScope().routeKey);
  return useSyncExternalStore(feedbackStore.subscribeScope, read, read);
}

function createHolder(scope: FeedbackScope | null): { alive: boolean; toast: ToastApi } {
  const inScope = createToast(undefined, () => holder.alive && scope !== null);
  const bind =
    (call: ToastCall): ToastCall =>
    (message, options) =>
      call(message, { ...options, scope: scope ?? undefined });
  const holder = {
    alive: false,
    toast: {
      success: bind(inScope.success),
      error: bind(inScope.error),
      info: bind(inScope.info),
      warn: bind(inScope.warn),
    },
  };
  return holder;
}
