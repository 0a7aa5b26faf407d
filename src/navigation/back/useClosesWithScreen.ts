import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect } from 'react';
import { useLatest } from '../../core/state/useLatest';

/** For a menu: another screen over its own, as a tapped message opens one, ends it for good. */
export function useClosesWithScreen(close: () => void): void {
  const screen = useContext(NavigationContext);
  const latest = useLatest(close);
  useEffect(() => screen?.addListener('blur', () => latest.current()), [screen]);
}
