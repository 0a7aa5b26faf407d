/*
 * Tells a screen when its entering transition is over, from the navigator's event or, failing
 * that, from a timer.
 */
import { useLayoutEffect, useState } from 'react';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';

const LONGEST_TRANSITION_MS = 700;

/** False while the screen slides in: drawing the pairs then would make it stutter. */
export function useConversationEntryReady(): boolean {
  const navigation = useSocialNavigation();
  // The first route in the stack starts out ready, since no transition will run for it.
  const [ready, setReady] = useState(() => navigation.getState().index === 0);
  useLayoutEffect(() => {
    if (ready) return;
    const timer = setTimeout(() => setReady(true), LONGEST_TRANSITION_MS);
    const stop = navigation.addListener('transitionEnd', ({ data }) => {
      // A closing transition also ends here, and must not count as arrival.
      if (!data.closing) setReady(true);
    });
    return () => {
      clearTimeout(timer);
      stop();
    };
  }, [navigation, ready]);
  return ready;
}
