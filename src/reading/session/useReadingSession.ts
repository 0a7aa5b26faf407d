import { useCallback, useEffect, useState, useSyncExternalStore } from 'react';
import { useAutomaticReadRecovery } from '../../core/query';
import type { Observable } from '../../core/state/store';
import { useAuth } from '../../startup/auth/AuthContext';
import { useAccountScope, useCanSend } from '../../startup/auth/useAccountScope';
import { useTapShield } from '../../ui/tapShield/useTapShield';
import { emptyReadingState, type ReadingModel, type ReadingState } from '../outbox/readingModel';
import { emptyReviewState, type ReviewModel } from '../outbox/reviewModel';
import type { ReviewState } from '../outbox/reviewRecord';
import { getReadingSession, learnsLao, type ReadingSession } from './readingSession';
import { useReadingRecovery } from './useReadingRecovery';

export interface ReadingSessionHandle<Model = unknown, State = unknown> {
  readonly model: Model | null;
  readonly deviceKey: string;
  readonly state: State;
  /** Signed in and learning Lao. */
  readonly eligible: boolean;
  readonly authenticated: boolean;
  /** False while the sign-in is being restored: the model stays on show, but nothing may leave. */
  readonly canSend: boolean;
  readonly account: string | null;
  /** Why the session did not start. */
  readonly error: unknown;
  readonly retry: () => void;
}

interface Held {
  readonly session: ReadingSession;
  readonly owner: string;
  readonly generation: number;
}

interface Commanded {
  readonly busy: boolean;
  readonly pending: { readonly request_key: string } | null;
}

function useHeldSession(error: 'kept' | 'cleared') {
  const { session: auth, service } = useAuth();
  const eligible = learnsLao(auth);
  const { account, generation } = useAccountScope();
  const canSend = useCanSend();
  const authenticated = auth.status === 'authenticated';
  const restoring = !authenticated && account !== null;
  const [held, setHeld] = useState<Held | null>(null);
  const [failure, setFailure] = useState<unknown>(null);
  const [retries, setRetries] = useState(0);
  const retry = useCallback(() => setRetries((count) => count + 1), []);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each retry starts the session again.
  useEffect(() => {
    if (restoring) return undefined;
    if (error === 'cleared') setFailure(null);
    if (!eligible || !account) return setHeld(null);
    let latest = true;
    getReadingSession(service).then(
      (session) => {
        if (!latest || service.getGeneration() !== generation) return;
        setHeld({ session, owner: account, generation });
        setFailure(null);
      },
      (reason) => {
        if (latest) setFailure(reason);
      },
    );
    return () => {
      latest = false;
    };
  }, [eligible, restoring, account, service, generation, retries, error]);
  useAutomaticReadRecovery(failure, retry, eligible);

  const isOwn = held?.owner === account && held.generation === generation;
  const session = isOwn && (eligible || restoring) ? held.session : null;
  return {
    session,
    deviceKey: session?.deviceKey ?? '',
    eligible,
    authenticated,
    canSend,
    account,
    error: failure,
    retry,
  };
}

const subscribeToNothing = () => () => {};

/** Follows a model, and keeps its unconfirmed command moving. */
function useRecovered<State extends Commanded>(
  model: (Observable<State> & { restore(): Promise<void> }) | null,
  idle: State,
): State {
  const state = useSyncExternalStore(
    model?.subscribe ?? subscribeToNothing,
    model?.getSnapshot ?? (() => idle),
  );
  // Every answer brings another item, or another stage of it.
  useTapShield(state);
  useReadingRecovery(state.pending?.request_key ?? null, state.busy, async () => {
    // Several hooks chase the same command; the first makes the model busy.
    const now = model?.getSnapshot();
    if (now?.pending && !now.busy) await model?.restore();
  });
  return state;
}

export function useReadingSession(): ReadingSessionHandle<ReadingModel, ReadingState> {
  const { session, ...handle } = useHeldSession('kept');
  const model = session?.model ?? null;
  return { ...handle, model, state: useRecovered(model, emptyReadingState) };
}

export function useReviewSession(): ReadingSessionHandle<ReviewModel, ReviewState> {
  const { session, ...handle } = useHeldSession('cleared');
  const model = session?.reviewModel ?? null;
  const state = useRecovered(model, emptyReviewState);
  useReadingRecovery(state.issuePending?.request_key ?? null, state.issueBusy, async () => {
    const now = model?.getSnapshot();
    if (now?.issuePending && !now.issueBusy) await model?.restoreIssue();
  });
  return { ...handle, model, state };
}
