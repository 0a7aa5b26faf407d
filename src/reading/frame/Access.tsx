import { isNetworkReadError } from '../../core/network/readErrors';
import { useSignInRequest } from '../../startup/auth/useSignInRequest';
import type { ReadingSessionHandle } from '../session/useReadingSession';
import { ReadingButton } from './controls';
import { Notice } from './Notice';
import { useView } from './useView';

/** Stands beside what a screen keeps showing while the sign-in is being restored. */
export function SignInButton() {
  const { copy } = useView();
  const signIn = useSignInRequest();
  return <ReadingButton title={copy.loginRequired} onPress={signIn} />;
}

/** What a reading screen offers while it has no model, or nothing to show and no sign-in. */
export function Access({ context }: { context: ReadingSessionHandle }) {
  const { copy } = useView();
  const { authenticated, eligible, error, retry } = context;
  if (!authenticated) return <SignInButton />;
  if (!eligible) return <Notice text={copy.laoOnly} />;
  if (error && !isNetworkReadError(error)) return <Notice error retry={retry} />;
  return <Notice loading readError={error} />;
}
