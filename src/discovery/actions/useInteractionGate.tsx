import { useState } from 'react';
import { ProfileInteractionGate } from '../../social/completion/ProfileInteractionGate';
import { useProfileCompletion } from '../../social/completion/useProfileCompletion';

/** `ask` opens `prompt`, which leads to the profile editor and from there back to this person. */
export function useInteractionGate(source: 'follow' | 'greeting', profileId: string) {
  const completeProfile = useProfileCompletion();
  const [open, setOpen] = useState(false);
  const close = () => setOpen(false);
  const complete = () => {
    close();
    completeProfile({ source, profileId });
  };
  return {
    ask: () => setOpen(true),
    prompt: (
      <ProfileInteractionGate open={open} source={source} close={close} onComplete={complete} />
    ),
  };
}
