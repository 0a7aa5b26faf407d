/*
 * Draws its children for somebody signed in, and otherwise a prompt with a sign-in button.
 */
import type { ReactNode } from 'react';
import { useAuth } from '../../../startup/auth/AuthContext';
import { useSignInRequest } from '../../../startup/auth/useSignInRequest';
import { AppButton } from '../../../ui';
import { useAppealCopy } from '../appealCopy';
import { SignInPrompt } from '../appealPieces';

export function SessionBoundary({ children }: { readonly children: ReactNode }) {
  const copy = useAppealCopy();
  // Called before the early return, since hooks must run in the same order on every render.
  const signIn = useSignInRequest();
  if (useAuth().isAuthenticated) return children;
  return (
    <>
      <SignInPrompt />
      <AppButton title={copy.loginAction} onPress={signIn} />
    </>
  );
}
