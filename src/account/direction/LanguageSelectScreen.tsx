/*
 * Joins the choice of a language to the account's session. Without a signed-in session the choice
 * is read-only and both of its callbacks just go back. With one, a confirmed choice runs through a
 * single scoped action that calls the service: success leaves the screen and is told on the next
 * one, while failure stays here with an error and can be retried.
 */
import { useEffect, useState } from 'react';
import { createScopedAction } from '../../core/async/scopedAction';
import { useI18n } from '../../core/i18n/context';
import { onArrival } from '../../design/feedback/onArrival';
import { toast } from '../../design/feedback/toast';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { useAuth } from '../../startup/auth/AuthContext';
import { useLearntLanguage } from '../../startup/auth/useAccountScope';
import type { LearningDirection } from '../../startup/identity/schemas';
import { directionCopy } from './directionCopy';
import { LearningDirectionChoice } from './LearningDirectionChoice';

/** Switches what the signed-in account learns. */
export function LanguageSelectScreen() {
  const { lang } = useI18n();
  const { service, isAuthenticated } = useAuth();
  const current = useLearntLanguage() ?? null;
  const navigation = useSocialNavigation();
  // The initializer keeps one action for the life of the screen; a new one on each render would
  // not know of a switch already running.
  const [action] = useState(() => createScopedAction(service.getGeneration));
  const [busy, setBusy] = useState(false);
  const [failed, setFailed] = useState(false);
  // Unmounting cancels the action, so an answer that comes later neither navigates nor shows a
  // message.
  useEffect(() => action.cancel, [action]);

  const leave = () => navigation.goBack();
  if (!isAuthenticated) {
    return (
      <LearningDirectionChoice
        readOnly
        busy={false}
        currentDirection={current}
        onSelect={leave}
        onCancel={leave}
      />
    );
  }

  const copy = directionCopy[lang];

  const choose = async ({ learning_language: chosen }: LearningDirection) => {
    // `busy` reaches the button only with the next render, so a second press before that is
    // stopped here.
    if (action.isRunning()) return;
    setBusy(true);
    setFailed(false);
    try {
      const switched = await action.run(() => service.switchLearningLanguage(chosen));
      // Going back acts on the navigation as it is now, so it is done only while this screen still
      // has the focus.
      if (switched && navigation.isFocused()) {
        // Registered before leaving, so that the message is already waiting when the next screen
        // arrives.
        onArrival(() => toast.success(copy.switched));
        leave();
      }
    } catch {
      setFailed(true);
    } finally {
      setBusy(false);
    }
  };

  return (
    <LearningDirectionChoice
      // Who signs in while this is open gets a fresh choice, not the empty one of a guest.
      key="signed-in"
      mode="switch"
      cancelAccessibilityLabel={copy.back}
      initialSelected={current}
      currentDirection={current}
      busy={busy}
      error={failed ? copy.switchError : undefined}
      onSelect={(direction) => void choose(direction)}
      onCancel={leave}
    />
  );
}
