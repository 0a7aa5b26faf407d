import { isAppError } from '../../core/errors/appError';
import { toUserMessage } from '../../core/errors/messages';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { textsFor } from '../../core/i18n/useText';
import { isNetworkReadError } from '../../core/network/readErrors';
import { locationIssueCopy } from '../../discovery/locationGate/locationIssueCopy';
import { LocationCaptureError } from '../../social/location/locationIssues';
import { type LaoRefusals, refusalText } from '../common/refusals';

export function failureText(failure: unknown, language: LanguageCode, inLao?: LaoRefusals): string {
  const { text, pick } = textsFor(language);
  const issue = failure instanceof LocationCaptureError && locationIssueCopy(failure.issue, text);
  if (issue) return issue;
  if (isAppError(failure) && (failure.status !== null || failure.code !== null)) {
    return pick(refusalText(failure, inLao));
  }
  // A lost request has neither, and its own message is Chinese only.
  if (isNetworkReadError(failure)) return toUserMessage(failure, language);
  return failure instanceof Error ? failure.message : '请稍后重试。';
}
