import { StackActions } from '@react-navigation/native';
import { useCallback } from 'react';
import { useLatest } from '../../core/state/useLatest';
import { type RootNavigation, useSocialNavigation } from '../entries/useSocialNavigation';
import type { RootParams, RootRoute } from '../routes/params';

type PlainRoute = {
  [Name in RootRoute]: undefined extends RootParams[Name] ? Name : never;
}[RootRoute];

/** A route that takes the screen's place, or whatever else is to be done instead of going back. */
export type BackFallback = PlainRoute | ((navigation: RootNavigation) => void);

/** Does nothing for a screen that is not on top: it would close another one. */
export function goBackOr(navigation: RootNavigation, fallback: BackFallback): void {
  if (!navigation.isFocused()) return;
  if (navigation.canGoBack()) navigation.goBack();
  else if (typeof fallback === 'function') fallback(navigation);
  else navigation.dispatch(StackActions.popTo(fallback));
}

/** Leads back; a screen that a link has opened, with nothing beneath it, leads to `fallback`. */
export function useGoBack(fallback: BackFallback = 'MainTabs'): () => void {
  const navigation = useSocialNavigation();
  const latest = useLatest(fallback);
  return useCallback(() => goBackOr(navigation, latest.current), [navigation]);
}
