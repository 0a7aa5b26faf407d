import { use } from 'react';
import { I18nContext } from '../../core/i18n/context';
import { type Texts, textsFor } from '../../core/i18n/useText';
import { hasLao } from './scripts';

/**
 * For what a component says by itself: in the language that its caller asks for, else in that of
 * the interface. Some show before any language is known; then the caller's own text tells.
 */
export function useKitText(isLao?: boolean, given = ''): Texts {
  const language = use(I18nContext)?.lang;
  return textsFor((isLao ?? (language ? language === 'lo' : hasLao(given))) ? 'lo' : 'zh');
}
