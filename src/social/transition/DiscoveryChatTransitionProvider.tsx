import { createContext, type ReactNode, use, useEffect, useState } from 'react';
import { useLatest } from '../../core/state/useLatest';
import { currentAppState, onAppStateChange } from '../../platform/appState';
import { useReducedMotion } from '../../ui/overlays/useReducedMotion';
import { createChatTransition, type DiscoveryChatTransition } from './chatTransition';

const TransitionContext = createContext<DiscoveryChatTransition | null>(null);

/** Lets a chat slide in over the discovery card that it was opened from. */
export function DiscoveryChatTransitionProvider({ children }: { readonly children?: ReactNode }) {
  const isReduced = useLatest(useReducedMotion());
  const [transition] = useState(() =>
    createChatTransition(() => !isReduced.current && currentAppState() === 'active'),
  );
  useEffect(() => {
    const stopListening = onAppStateChange((state) => {
      if (state !== 'active') transition.finish();
    });
    return () => {
      stopListening();
      transition.reset();
    };
  }, [transition]);

  return <TransitionContext value={transition}>{children}</TransitionContext>;
}

/** Null outside the provider. */
export const useDiscoveryChatTransition = () => use(TransitionContext);
