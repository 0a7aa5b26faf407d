import { useState } from 'react';
import type { ProfileContinuation } from '../../navigation/routes/params';
import { ProfileInteractionGate } from '../../social/completion/ProfileInteractionGate';
import { useProfileCompletion } from '../../social/completion/useProfileCompletion';

/**
 * `ask` opens `prompt`, which leads to the profile editor and from there back to the errand. What
 * lies over the page is closed by `leave` first.
 */
export function useInteractionGate(errand: ProfileContinuation, leave?: () => void) {
  const completeProfile = useProfileCompletion();
  const [open, setOpen] = useState(false);
  const close = () => setOpen(false);
  const complete = () => {
    close();
    leave?.();
    completeProfile(errand);
  };
  return {
    ask: () => setOpen(true),
    prompt: (
      <ProfileInteractionGate
        open={open}
        source={errand.source}
        close={close}
        onComplete={complete}
      />
    ),
  };
}
