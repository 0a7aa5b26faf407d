import { useMemo } from 'react';
import { useAccountScope, useCanSend } from '../../startup/auth/useAccountScope';
import { createLearningScope, type LearningScope } from './learningScope';

/**
 * A new value whenever `key` or `authenticated` changes. What must outlive a restore of the session,
 * such as a controller with a write in hand, is keyed on `key` alone and asks `canSend()`.
 */
export function useLearningScope(): LearningScope {
  const owner = useAccountScope();
  const authenticated = useCanSend();
  return useMemo(() => createLearningScope(owner, authenticated), [owner, authenticated]);
}
