import { useI18n } from '../../core/i18n/context';
import { textsFor } from '../../core/i18n/useText';

export function useGameText() {
  const { lang } = useI18n();
  const { isLao, text } = textsFor(lang);
  return { lang, lao: isLao, text };
}
