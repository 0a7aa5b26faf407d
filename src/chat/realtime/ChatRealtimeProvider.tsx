import { type ReactNode, useEffect, useMemo } from 'react';
import { httpClient } from '../../core/http/httpClient';
import { currentAppState, onAppStateChange } from '../../platform/appState';
import { createRealtimeClient } from '../../platform/realtimeClient';
import { useAuth } from '../../startup/auth/AuthContext';
import { useAccount } from '../../startup/auth/useAccountScope';
import type { SessionService } from '../../startup/session/SessionService';
import { chatApi, chatConnectionData } from '../api/chatApi';
import { ChatRealtimeManager } from './ChatRealtimeManager';
import { ChatRealtimeContext } from './chatRealtimeContext';
import { createSharedInbox, runSharedInbox } from './sharedInbox';

function once<Made>(make: () => Made): () => Made {
  let made: Made | undefined;
  return () => {
    made ??= make();
    return made;
  };
}

function createManager(service: SessionService, account: string | null): ChatRealtimeManager {
  async function endSession(): Promise<void> {
    // An expired token whose renewal failed on a bad network is refused as well. That session is
    // being restored, and must keep its stored sign-in.
    const { status, subjectId } = service.getSnapshot();
    if (status === 'authenticated' && subjectId === account) await service.invalidate();
  }
  return new ChatRealtimeManager(endSession, {
    runtime: chatApi.runtime,
    data: chatConnectionData,
    create: createRealtimeClient,
    isActive: () => currentAppState() === 'active',
    onActiveChange: onAppStateChange,
  });
}

/** Owns the connection and the inbox of the account that the screens belong to. */
export function ChatRealtimeProvider({ children }: { readonly children?: ReactNode }) {
  const { session, service } = useAuth();
  const account = useAccount();
  const generation = service.getGeneration();
  const { baseUrl } = httpClient;
  const mayRun = session.status === 'authenticated' && session.subjectId === account;

  const manager = useMemo(() => once(() => createManager(service, account)), [service, account]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: an inbox is of one session and server.
  const inbox = useMemo(
    () => once(() => createSharedInbox(account)),
    [account, generation, baseUrl],
  );

  useEffect(
    () => (account === null ? undefined : runSharedInbox(inbox(), manager())),
    [account, inbox, manager],
  );
  useEffect(() => {
    if (!mayRun) return;
    manager().start();
    return () => manager().stop();
  }, [mayRun, manager]);

  const realtime = useMemo(() => ({ manager, inbox }), [manager, inbox]);
  return <ChatRealtimeContext value={realtime}>{children}</ChatRealtimeContext>;
}
