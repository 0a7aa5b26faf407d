import { SignedInOnly } from '../../account/kit/SignedInOnly';
import { isNetworkReadError } from '../../core/network/readErrors';
import type { ReadingSessionHandle } from '../session/useReadingSession';
import { Notice } from './Notice';
import { useView } from './useView';

/** Stands beside what a screen keeps showing, and is seen only while the sign-in is not there. */
export function SignInNotice() {
  return <SignedInOnly title={useView().copy.loginRequired} />;
}

/** What a reading screen offers while it has no model, or nothing to show and no sign-in. */
export function Access({ context }: { context: ReadingSessionHandle }) {
  const { copy } = useView();
  const { authenticated, eligible, error, retry } = context;
  if (!authenticated) {
    return (
      <SignedInOnly title={copy.loginRequired}>
        <Notice loading />
      </SignedInOnly>
    );
  }
  if (!eligible) return <Notice text={copy.laoOnly} />;
  if (error && !isNetworkReadError(error)) return <Notice error retry={retry} />;
  return <Notice loading readError={error} />;
}
