/*
 * Joins session, stored snapshot and interface language into one presentation, remembering the
 * last one for the time a session is being restored.
 */
import { useLayoutEffect, useRef } from 'react';
import { useI18n } from '../../core/i18n/context';
import { useAuth } from '../auth/AuthContext';
import { type NavigationPresentation, navigationPresentation } from './navigationPresentation';
import { useStartupOwner } from './StartupProvider';

export function useNavigationPresentation(): NavigationPresentation {
  const { session } = useAuth();
  const snapshot = useStartupOwner();
  const { learningLanguage } = useI18n();
  const previous = useRef<NavigationPresentation | null>(null);
  const presentation = navigationPresentation(
    session,
    snapshot,
    learningLanguage,
    previous.current,
  );
  // Written after the commit, not while rendering, so the next render compares with what was
  // really shown.
  useLayoutEffect(() => {
    previous.current = presentation;
  });
  return presentation;
}
