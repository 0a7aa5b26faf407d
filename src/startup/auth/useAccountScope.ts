import { useMemo } from 'react';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { useLatest } from '../../core/state/useLatest';
import { learntLanguage, presentationAccount } from '../presentation/navigationPresentation';
import { useStartupReadOnly } from '../presentation/readOnly';
import { useStartupOwner } from '../presentation/StartupProvider';
import { useAuth } from './AuthContext';

/** Whose the screens are. It is one object from a sign-in to its end, through any restore between. */
export interface AccountScope {
  readonly account: string | null;
  readonly generation: number;
  /** "account:generation"; "guest" stands for no account. */
  readonly key: string;
  /** False after a sign-out and for another known account: only then is anything dropped. */
  readonly isCurrent: () => boolean;
  /** The account is signed in at this moment and the start is confirmed, so requests may leave. */
  readonly canSend: () => boolean;
}

/** The account that the screens belong to. Unlike `subjectId` it stays while a session is restored. */
export function useAccount(): string | null {
  return presentationAccount(useAuth().session, useStartupOwner());
}

/** What that account learns, if anything is known of it. */
export function useLearntLanguage(): LanguageCode | undefined {
  return learntLanguage(useAuth().session, useStartupOwner());
}

/** `canSend` of the scope as a value to draw with and to enable reads by. */
export function useCanSend(): boolean {
  const { isAuthenticated } = useAuth();
  const readOnly = useStartupReadOnly();
  return isAuthenticated && !readOnly;
}

export function useAccountScope(): AccountScope {
  const { service } = useAuth();
  const account = useAccount();
  const generation = service.getGeneration();
  const readOnly = useStartupReadOnly();
  const held = useLatest(readOnly);

  return useMemo(() => {
    const isCurrent = () =>
      service.getGeneration() === generation &&
      presentationAccount(service.getSnapshot(), { account }) === account;
    return {
      account,
      generation,
      key: `${account ?? 'guest'}:${generation}`,
      isCurrent,
      canSend: () =>
        !held.current && service.getSnapshot().status === 'authenticated' && isCurrent(),
    };
  }, [service, account, generation]);
}
