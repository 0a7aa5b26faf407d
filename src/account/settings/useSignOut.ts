import { useLayoutEffect, useRef, useState } from 'react';
import { useI18n } from '../../core/i18n/context';
import { toast } from '../../design/feedback/toast';
import { useAuth } from '../../startup/auth/AuthContext';
import { authCopy } from '../../startup/auth/authCopy';

/** Signing out of this phone, for a screen that says itself when that has failed. */
export function useSignOut() {
  const { signOut } = useAuth();
  const { lang } = useI18n();
  const [busy, setBusy] = useState(false);
  const [failed, setFailed] = useState(false);
  const running = useRef(false);
  const closed = useRef(false);
  useLayoutEffect(() => {
    closed.current = false;
    return () => {
      closed.current = true;
    };
  }, []);

  return {
    busy,
    failed,
    forgetFailure: () => setFailed(false),

    /** Answers whether this phone is signed out; while that is under way, a second call does nothing. */
    async signOut(): Promise<boolean> {
      if (running.current) return false;
      running.current = true;
      setBusy(true);
      setFailed(false);
      try {
        await signOut({ localFeedback: true });
        return true;
      } catch {
        // The sign-in screen takes this one's place before the stored credentials are cleared, and
        // nobody may take credentials that are still there for a finished sign-out.
        if (closed.current) toast.error(authCopy[lang].storageError);
        else setFailed(true);
        return false;
      } finally {
        running.current = false;
        setBusy(false);
      }
    },
  };
}
