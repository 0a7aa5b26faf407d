import { type LanguageCode, oppositeLanguage } from '../../core/i18n/languageProfile';
import { directionCopy } from './directionCopy';
import { preselectedLearningLanguage } from './preselection';

export type ChoiceMode = 'register' | 'switch' | 'readOnly';

/** The native language is never a learning language, so an account's own can't be offered. */
export function offeredLanguages(
  mode: ChoiceMode,
  current: LanguageCode | null,
): readonly LanguageCode[] {
  const native = mode === 'switch' && current ? oppositeLanguage(current) : null;
  return (['zh', 'lo'] as const).filter((language) => language !== native);
}

export function firstSelection(
  mode: ChoiceMode,
  initial: LanguageCode | null,
  locale?: string | null,
): LanguageCode | null {
  if (initial) return initial;
  return mode === 'readOnly' ? null : preselectedLearningLanguage(locale);
}

/** The bilingual notes under the heading, Chinese first. */
export function directionNote(mode: ChoiceMode, current: LanguageCode | null): [string, string] {
  if (mode === 'readOnly' && !current) {
    return ['登录后查看学习语言。', 'ເຂົ້າລະບົບເພື່ອເບິ່ງພາສາຮຽນ.'];
  }
  const key = mode === 'register' ? 'immutable' : 'fixed';
  return [directionCopy.zh[key], directionCopy.lo[key]];
}

interface ConfirmState {
  mode: ChoiceMode;
  busy: boolean;
  expired: boolean;
  failed: boolean;
}

/** What the confirm button is called; only a fresh registration shows two languages instead. */
export function confirmTitle(
  { mode, busy, expired, failed }: ConfirmState,
  lang: LanguageCode,
): string {
  const copy = directionCopy[lang];
  if (mode === 'switch') return busy ? copy.switching : copy.switchConfirm;
  if (busy) return copy.submitting;
  if (expired) return copy.reverify;
  return failed ? copy.retry : copy.confirm;
}
