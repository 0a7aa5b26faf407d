import { useI18n } from '../../core/i18n/context';
import { useFeedbackAtPress } from '../../design/feedback/useFeedback';
import { useAuth } from './AuthContext';
import { authCopy } from './authCopy';

/**
 * What leads to signing in does this on every screen of an account. These screens exist only while
 * a stored sign-in is being restored or stands, and then there is no sign-in screen to open. What
 * helps is another try to restore it.
 */
export function useSignInRequest(): () => void {
  const { lang } = useI18n();
  const { refreshSession } = useAuth();
  const feedback = useFeedbackAtPress();
  return () => {
    feedback().info(authCopy[lang].restoreFailed);
    void refreshSession();
  };
}
