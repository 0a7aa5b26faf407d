import {
  type NavigationAction,
  StackActions,
  usePreventRemove,
  useRoute,
} from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import { useSocialNavigation } from '../entries/useSocialNavigation';
import { type BackFallback, goBackOr } from './useGoBack';

interface SheetRouteOptions {
  /** Where closing leads when nothing lies beneath the route. */
  readonly fallback: BackFallback;
  /** Attempts to remove the route are ignored, as while a write runs. */
  readonly locked?: boolean;
  /** An attempt to remove the route was held, and the sheet starts to leave. */
  readonly onHeld?: () => void;
}

export interface SheetRoute {
  /** For `SheetPresence`, as is `onExited`. */
  readonly visible: boolean;
  readonly onExited: () => void;
  readonly close: () => void;
  /** Closes the sheet; `leave` then runs in place of going back or of a held action. */
  readonly closeThen: (leave: () => void) => void;
}

/** For a route that is a sheet: whatever would remove it waits until the sheet has slid out. */
export function useSheetRoute({ fallback, locked, onHeld }: SheetRouteOptions): SheetRoute {
  const navigation = useSocialNavigation();
  const { key } = useRoute();
  const [visible, setVisible] = useState(true);
  const [exited, setExited] = useState(false);
  const held = useRef<{ action: NavigationAction; over: string | undefined }>(null);
  const ownWay = useRef<() => void>(null);
  const topRoute = () => navigation.getState().routes.at(-1)?.key;

  usePreventRemove(!exited, ({ data }) => {
    if (locked) return;
    held.current = { action: data.action, over: topRoute() };
    onHeld?.();
    setVisible(false);
  });

  const leave = useEffectEvent(() => {
    // What was held would also close a screen that has opened since.
    const action = held.current?.over === topRoute() ? held.current?.action : null;
    if (ownWay.current) ownWay.current();
    else if (action) navigation.dispatch(action);
    else if (navigation.isFocused()) goBackOr(navigation, fallback);
    // Another screen has opened meanwhile; only this route goes, from beneath it.
    else
      navigation.dispatch({
        ...StackActions.pop(),
        source: key,
        target: navigation.getState().key,
      });
  });
  useEffect(() => {
    if (exited) leave();
  }, [exited]);

  return {
    visible,
    onExited: useCallback(() => setExited(true), []),
    close: useCallback(() => setVisible(false), []),
    closeThen: useCallback((way) => {
      ownWay.current = way;
      setVisible(false);
    }, []),
  };
}
