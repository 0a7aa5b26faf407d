import { useMemo } from 'react';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { learntLanguage, presentationAccount } from '../presentation/navigationPresentation';
import { useStartupReadOnly } from '../presentation/readOnly';
import { useStartupOwner } from '../presentation/StartupProvider';
import { useAuth } from './AuthContext';
import { type AccountScope, createAccountScope } from './accountScope';

export type { AccountScope };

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
  return useMemo(
    () => createAccountScope(service, account, generation),
    [service, account, generation],
  );
}
