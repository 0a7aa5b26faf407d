import { formatDateTime } from '../../core/i18n/isoDateTime';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { appealCopy } from './appealCopy';
import type { DecisionEligibility } from './appealRecords';

const UNKNOWN_ACTION = { zh: '处理措施', lo: 'ມາດຕະການ' };
const UNKNOWN_RESOLUTION = { zh: '复核结果', lo: 'ຜົນທົບທວນ' };

/** The code is the server's, and may be the name of something that every object has. */
export function labelIn(
  table: Readonly<Record<string, string>>,
  code: string | null | undefined,
): string | undefined {
  return code && Object.hasOwn(table, code) ? table[code] : undefined;
}

export const appealReason = (
  { eligibility }: { readonly eligibility: Pick<DecisionEligibility, 'reason'> },
  lang: LanguageCode,
): string | undefined => labelIn(appealCopy[lang].reason, eligibility.reason);

export const appealActionLabel = (code: string, lang: LanguageCode): string =>
  labelIn(appealCopy[lang].action, code) ?? UNKNOWN_ACTION[lang];

export const appealResolutionLabel = (code: string, lang: LanguageCode): string =>
  labelIn(appealCopy[lang].resolution, code) ?? UNKNOWN_RESOLUTION[lang];

export const labelledTime = (label: string, time: string): string =>
  `${label} · ${formatDateTime(time)}`;
