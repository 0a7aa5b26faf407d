import { useMemo } from 'react';
import { useAuth } from '../../startup/auth/AuthContext';
import { useAccountScope, useCanSend } from '../../startup/auth/useAccountScope';
import { createLearningScope, type LearningScope } from './learningScope';

/**
 * A new value whenever `key` or `authenticated` changes. What must outlive a restore of the session,
 * such as a controller with a write in hand, is keyed on `key` alone and asks `canSend()`.
 */
export function useLearningScope(): LearningScope {
  const { service } = useAuth();
  const owner = useAccountScope();
  const authenticated = useCanSend();
  return useMemo(
    () => createLearningScope(owner, service, authenticated),
    [owner, service, authenticated],
  );
}
