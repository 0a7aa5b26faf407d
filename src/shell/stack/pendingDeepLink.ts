import type { InitialState } from '@react-navigation/native';
import type { LanguageCode } from '../../core/i18n/languageProfile';

/** They open at once for a person who isn't signed in, or lead nowhere. */
const NOT_KEPT: readonly string[] = [
  'Login',
  'Auth',
  'PasswordReset',
  'Register',
  'Referrals',
  'NotFound',
];

const FOR_LEARNERS_OF_CHINESE: readonly string[] = ['Pinyin', 'PinyinTable'];

/** Keeps the link that brought a person here until the first sign-in of the process. */
export class PendingDeepLink {
  private link: { path: string; requiresChinese: boolean } | null = null;

  constructor(private closed: boolean) {}

  /** Takes a link opened while signed out, with the state it was read as. */
  remember(path: string, state: InitialState | undefined): void {
    const name = state?.routes[state.index ?? state.routes.length - 1]?.name;
    if (this.closed || !name || NOT_KEPT.includes(name)) return;
    this.link = { path, requiresChinese: FOR_LEARNERS_OF_CHINESE.includes(name) };
  }

  /** The path to open for a person who has just signed in. */
  pathFor(learningLanguage: LanguageCode): string | null {
    if (!this.link || (this.link.requiresChinese && learningLanguage !== 'zh')) return null;
    return this.link.path;
  }

  /** Somebody is signed in: what was kept is settled, and nothing is kept any more. */
  close(): void {
    this.closed = true;
    this.link = null;
  }
}
