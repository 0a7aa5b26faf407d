export type LanguageCode = 'zh' | 'lo';

export interface LanguageProfile {
  nativeLanguage: LanguageCode;
  learningLanguage: LanguageCode;
  interfaceLanguage: LanguageCode;
}

export const oppositeLanguage = (language: string): LanguageCode =>
  language === 'zh' ? 'lo' : 'zh';

/** People learn in their own language: who learns Lao reads Chinese, who learns Chinese reads Lao. */
export function deriveProfile(learningLanguage: LanguageCode): LanguageProfile {
  return learningLanguage === 'lo'
    ? { nativeLanguage: 'zh', learningLanguage: 'lo', interfaceLanguage: 'zh' }
    : { nativeLanguage: 'lo', learningLanguage: 'zh', interfaceLanguage: 'lo' };
}

export const DEFAULT_LANGUAGE_PROFILE: LanguageProfile = deriveProfile('lo');

const CODES = new Map<string, LanguageCode>([
  ['zh', 'zh'],
  ['zh-cn', 'zh'],
  ['chinese', 'zh'],
  ['lo', 'lo'],
  ['lo-la', 'lo'],
  ['lao', 'lo'],
]);

export function normalizeLanguageCode(value: unknown): LanguageCode | null {
  return typeof value === 'string' ? (CODES.get(value.toLowerCase()) ?? null) : null;
}

/** Fills "{name}" in a text; a missing value leaves nothing behind. */
export function fmt(template: string, values: Readonly<Record<string, unknown>> = {}): string {
  return template.replace(/\{(\w+)\}/g, (_, name: string) => String(values[name] ?? ''));
}
