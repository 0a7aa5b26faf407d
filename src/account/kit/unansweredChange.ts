import { isOutcomeUnknown } from '../../core/errors/outcome';
import { errorCode } from '../../startup/session/sessionErrors';

/** What the server says of a proof that has served before, or that a change has put out of force. */
const OVERTAKEN: readonly unknown[] = ['INVALID_CREDENTIAL', 'OTP_INVALID', 'OTP_ALREADY_USED'];

/** Remembers the proof of identity that went out with a change whose answer never came. */
export function createUnansweredChange() {
  let lost: string | null = null;
  return {
    /** Takes each failure; true when that lost change has probably been made, and explains it. */
    explains(failure: unknown, proof: string): boolean {
      if (isOutcomeUnknown(failure)) lost = proof;
      return lost === proof && OVERTAKEN.includes(errorCode(failure));
    },
  };
}
