import { useEffect } from 'react';
import { useQuery, useQueryClient } from '../../../core/query';
import { useController } from '../../../core/state/useController';
import { membershipApi } from '../../jobs/membershipApi';
import { translationKeys } from '../../jobs/translationKeys';
import { createTurnEngine } from './turnEngine';

interface TextSessionOptions {
  readonly subject: string;
  /** The screen can be seen and its account may send. */
  readonly enabled: boolean;
}

/** The turns of this visit, the engine that moves them, and the rules it goes by. */
export function useFaceToFaceTextSession({ subject, enabled }: TextSessionOptions) {
  const queries = useQueryClient();
  const [state, engine] = useController(
    () => createTurnEngine(subject, queries),
    [subject, queries],
  );
  useEffect(() => (enabled ? engine.enable() : undefined), [engine, enabled]);
  const rules = useQuery({
    queryKey: translationKeys.accountRules(subject),
    queryFn: membershipApi.translationRules,
    enabled,
  });
  return { state, engine, rules };
}
