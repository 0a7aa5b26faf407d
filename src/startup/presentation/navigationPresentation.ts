import type { LanguageCode } from '../../core/i18n/languageProfile';
import type { SessionState } from '../session/sessionState';
import type { StartupSnapshot } from '../snapshot/types';

/** Whom the interface presents, and what that person learns. */
export interface NavigationPresentation {
  readonly account: string | null;
  readonly learningLanguage: LanguageCode;
}

/** While the session is still being restored, the account shown before stays. */
export function presentationAccount(
  session: Pick<SessionState, 'status' | 'subjectId' | 'interruptedSubjectId'>,
  snapshot: Pick<StartupSnapshot, 'account'>,
  previous: string | null = null,
): string | null {
  if (session.status === 'anonymous') return null;
  if (session.status === 'authenticated') return session.subjectId;
  return previous ?? session.interruptedSubjectId ?? snapshot.account;
}

/** What the account learns; while its session is being restored, what was stored of it. */
export function learntLanguage(
  session: Pick<SessionState, 'status' | 'learningDirection'>,
  snapshot: Pick<StartupSnapshot, 'language'>,
): LanguageCode | undefined {
  if (session.status === 'anonymous') return undefined;
  if (session.status === 'authenticated') return session.learningDirection?.learning_language;
  return snapshot.language;
}

export function navigationPresentation(
  session: Pick<SessionState, 'status' | 'subjectId' | 'learningDirection'>,
  snapshot: Pick<StartupSnapshot, 'account' | 'language'>,
  interfaceLearningLanguage: LanguageCode,
  previous: NavigationPresentation | null,
): NavigationPresentation {
  const account = presentationAccount(session, snapshot, previous?.account);
  const isRestoring = session.status !== 'authenticated' && account !== null;
  const shown =
    isRestoring && account === previous?.account ? previous.learningLanguage : undefined;
  return {
    account,
    learningLanguage: shown ?? learntLanguage(session, snapshot) ?? interfaceLearningLanguage,
  };
}
