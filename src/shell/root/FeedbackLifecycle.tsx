import { useEffect, useLayoutEffect } from 'react';
import { logFailure } from '../../core/logging/logger';
import { feedbackStore } from '../../design/feedback/feedbackStore';
import { isScreenReaderEnabled, onScreenReaderChange } from '../../platform/accessibility';
import { currentAppState, onAppStateChange } from '../../platform/appState';
import { useAccount } from '../../startup/auth/useAccountScope';
import { confirmationStore } from '../../ui/confirm/confirmationStore';

/** Tells the passing messages whose they are, and whether anybody can see or hear them now. */
export function FeedbackLifecycle(): null {
  const account = useAccount();

  // Before the screen is drawn: what the first drawing of a new account says is already its own.
  useLayoutEffect(() => feedbackStore.setOwner(account), [account]);

  useEffect(() => {
    let current = true;
    feedbackStore.setForeground(currentAppState() === 'active');
    isScreenReaderEnabled()
      .then((enabled) => {
        if (current) feedbackStore.setScreenReader(enabled);
      })
      .catch(logFailure);
    const stopReader = onScreenReaderChange(feedbackStore.setScreenReader);
    const stopState = onAppStateChange((state) => {
      feedbackStore.setForeground(state === 'active');
      if (state === 'active') confirmationStore.prune();
    });
    return () => {
      current = false;
      stopReader();
      stopState();
      feedbackStore.clear();
    };
  }, []);

  return null;
}
