import { useState } from 'react';
import type { TextPair } from '../core/i18n/useText';
import { useAuth } from '../startup/auth/AuthContext';
import { useAccountScope } from '../startup/auth/useAccountScope';

export const FOR_LEARNERS_OF_CHINESE: TextPair = ['此入口适用于学中文账号', 'ສຳລັບບັນຊີຮຽນພາສາຈີນ'];

/**
 * Only the session's own learning direction counts. While that session is being restored it names
 * none, and a screen that it had opened stays open.
 */
export function useLearnsChinese(): boolean {
  const { session, isAuthenticated } = useAuth();
  const { key } = useAccountScope();
  const [admitted, setAdmitted] = useState<string | null>(null);
  if (!isAuthenticated) return admitted === key;
  const learns = session.learningDirection?.learning_language === 'zh';
  if (learns !== (admitted === key)) setAdmitted(learns ? key : null);
  return learns;
}
