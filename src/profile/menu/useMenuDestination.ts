// The chosen screen slides in over the open menu, which then vanishes unseen.
import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import {
  type RootNavigation,
  useSocialNavigation,
} from '../../navigation/entries/useSocialNavigation';
import { STACK_REPORTS_TRANSITIONS } from '../../platform/stackTransitions';
import { recordAppNavigationEvent as record } from '../../startup/tabs/trace';

export interface MenuDestination {
  /** Closes the menu and goes where the row leads, once per opening. */
  readonly select: (navigate: () => void) => void;
  /** The menu has left the screen. */
  readonly onExited: () => void;
  /** Before the menu opens again. */
  readonly cancel: () => void;
  /** The menu stays on screen until the chosen one covers it. */
  readonly leaving: boolean;
  /** The menu is covered and need not move out. */
  readonly exitImmediately: boolean;
}

function stackScreenOf(navigation: RootNavigation): RootNavigation {
  const parent = navigation.getParent<RootNavigation | undefined>();
  return !parent || navigation.getState()?.type === 'stack' ? navigation : stackScreenOf(parent);
}

export function useMenuDestination(close: () => void): MenuDestination {
  const navigation = useSocialNavigation();
  const [state, setState] = useState<'idle' | 'leaving' | 'closed'>('idle');
  const isDeparting = useRef(false);

  const end = useCallback((next: 'idle' | 'closed') => {
    isDeparting.current = false;
    setState(next);
  }, []);

  useEffect(() => {
    const screen = stackScreenOf(navigation);
    const stops = [
      screen.addListener('transitionStart', ({ data }) => {
        if (data.closing && isDeparting.current) record({ event: 'menu-transition-start' });
      }),
      screen.addListener('transitionEnd', ({ data }) => {
        if (!data.closing || !isDeparting.current) return;
        record({ event: 'menu-transition-end' });
        end('closed');
      }),
      screen.addListener('focus', () => isDeparting.current && end('closed')),
    ];
    return () => {
      for (const stop of stops) stop();
    };
  }, [navigation, end]);

  useEffect(() => {
    if (state !== 'leaving') return;
    // A choice that led nowhere, such as a request to sign in, lets the menu slide shut.
    if (stackScreenOf(navigation).isFocused()) end('idle');
    else if (!STACK_REPORTS_TRANSITIONS) end('closed');
  }, [state, navigation, end]);

  const actions = useMemo(
    () => ({
      select(navigate: () => void): void {
        if (isDeparting.current) return;
        record({ event: 'menu-select' });
        isDeparting.current = true;
        setState('leaving');
        close();
        try {
          navigate();
        } catch (error) {
          end('idle');
          throw error;
        }
        record({ event: 'menu-navigate-dispatched' });
      },
      onExited(): void {
        isDeparting.current = false;
      },
      cancel: () => end('idle'),
    }),
    [close, end],
  );
  return { ...actions, leaving: state === 'leaving', exitImmediately: state === 'closed' };
}
