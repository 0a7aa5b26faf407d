import { useEffect, useMemo, useState } from 'react';
import { useNetworkState } from '../../core/network/useNetworkState';
import { useReadVisibility } from '../../core/query';
import { useStore } from '../../core/state/useController';
import { useLatest } from '../../core/state/useLatest';
import { useCanSend } from '../../startup/auth/useAccountScope';
import { chatPersistence } from '../sync/chatPersistence';
import { type Versioned, VersionedResource } from '../sync/VersionedResource';
import { useChatRealtime, useSharedChatList } from './chatRealtimeContext';
import { applyRealtimeEvent } from './sharedInbox';

export function useChatNetworkOffline(): boolean {
  return useNetworkState().connectivity === 'offline';
}

/**
 * The inbox (the key "list") or the conversation of that id, kept current while the screen is seen.
 * The caller is drawn again with every change of it.
 */
export function useChatResource<Value extends Versioned>(
  account: string | null,
  key: string,
  load: (signal: AbortSignal) => Promise<Value>,
  persist = true,
): VersionedResource<Value> {
  const manager = useChatRealtime();
  const inbox = useSharedChatList();
  const canSend = useCanSend();
  const visible = useReadVisibility();
  const offline = useChatNetworkOffline();
  const mayRead = account !== null && canSend && visible && !offline;
  const isShared = key === 'list' && persist && inbox?.account === account;

  const [reader] = useState(() => ({}));
  const latestLoad = useLatest(load);

  // biome-ignore lint/correctness/useExhaustiveDependencies: `mayRead` is only the first value.
  const resource = useMemo(() => {
    if (isShared) return inbox.resource as unknown as VersionedResource<Value>;
    const own = new VersionedResource<Value>(
      (signal) => latestLoad.current(signal),
      account !== null && persist ? chatPersistence(account, key) : undefined,
    );
    // Losing readability later would void the restore, and the generation of the first drawing.
    own.setReadable(mayRead);
    return own;
  }, [account, key, persist, isShared, inbox]);

  useEffect(() => {
    resource.activate();
    if (isShared) resource.setReader(reader, mayRead);
    else resource.setReadable(mayRead);
  }, [resource, isShared, reader, mayRead]);

  useEffect(() => {
    if (account !== null) void resource.restore();
    if (isShared) return () => resource.setReader(reader, false);
    resource.invalidate();
    const unsubscribe = manager.subscribe((event) => applyRealtimeEvent(resource, event));
    return () => {
      unsubscribe();
      resource.dispose();
    };
  }, [resource, isShared, reader, account, manager]);

  useStore(resource);
  return resource;
}
