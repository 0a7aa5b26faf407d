import { isOutcomeUnknown } from '../../core/errors/outcome';
import { accountMap } from '../../startup/auth/accountMap';
import { errorCode } from '../../startup/session/sessionErrors';

/** What the server says of a proof that has served before, or that a change has put out of force. */
const OVERTAKEN: readonly unknown[] = ['INVALID_CREDENTIAL', 'OTP_INVALID', 'OTP_ALREADY_USED'];

/** The proof of identity that went out with a change whose answer never came. It outlasts the form. */
const unanswered = accountMap<string>();

/** Takes each failure of a change; true when that lost change has probably been made, and explains it. */
export function isOvertaken(
  change: 'password' | 'phone' | 'reset',
  failure: unknown,
  proof: string,
): boolean {
  if (isOutcomeUnknown(failure)) unanswered.set(change, proof);
  return unanswered.get(change) === proof && OVERTAKEN.includes(errorCode(failure));
}
