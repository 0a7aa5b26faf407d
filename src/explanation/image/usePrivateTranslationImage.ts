import { useEffect, useState } from 'react';
import { useNetworkState } from '../../core/network/useNetworkState';
import { useAutomaticReadRecovery, useReadVisibility } from '../../core/query';
import { useCanSend } from '../../startup/auth/useAccountScope';
import type { ImageTranslationRecord, PrivateImageState } from './imageRecords';
import { watchPrivatePhoto } from './privatePhoto';

interface WithPhoto {
  readonly id: string;
  readonly image: Pick<ImageTranslationRecord['image'], 'status' | 'expires_at'>;
}

/** A record's stored photo, held only while it can be seen. The caller is keyed by its account. */
export function usePrivateTranslationImage(record: WithPhoto | undefined): PrivateImageState {
  const id = record?.id;
  const { status, expires_at: expiresAt } = record?.image ?? {};
  const visible = useReadVisibility();
  const signedIn = useCanSend();
  const online = useNetworkState().connectivity !== 'offline';
  const wanted = visible && signedIn && online;
  const [entry, setEntry] = useState<{ id: string; photo: PrivateImageState } | null>(null);
  const [failure, setFailure] = useState<unknown>(null);
  const [reloads, setReloads] = useState(0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a reload asks for another read.
  useEffect(() => {
    if (!id || !status || !wanted) return undefined;
    const watch = new AbortController();
    const show = (photo: PrivateImageState) => setEntry({ id, photo });
    void watchPrivatePhoto({ id, status, expiresAt }, watch.signal, show, setFailure);
    return () => {
      watch.abort();
      setEntry(null);
    };
  }, [id, status, expiresAt, wanted, reloads]);
  useAutomaticReadRecovery(failure, () => setReloads((count) => count + 1), status === 'available');

  if (wanted && entry && entry.id === id) return entry.photo;
  return { uri: null, status: status ?? 'loading' };
}
