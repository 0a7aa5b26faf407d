import { isNetworkReadError } from '../../core/network/readErrors';
import { MemberState } from '../../ui/member/MemberFeedback';

/** A missing network is waited out; any other failure is told. */
export const isToldFailure = (error: unknown): boolean =>
  Boolean(error) && !isNetworkReadError(error);

export function ReadFailure({ error }: { readonly error: unknown }) {
  return isToldFailure(error) ? <MemberState compact kind="error" error={error} /> : null;
}
