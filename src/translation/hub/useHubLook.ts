/*
 * Gives the hub's components their shared words, colours and width rules, chosen by the current
 * language and theme.
 */
import { useI18n } from '../../core/i18n/context';
import { useTheme } from '../../design/theme/ThemeProvider';
import { translationHubCopy } from './translationHubCopy';

export const isNarrowHub = (width: number): boolean => width <= 340;
/**
 * The limit is inclusive: 340 gets 16, 341 gets 20.
 */
export const hubGutter = (width: number): number => (isNarrowHub(width) ? 16 : 20);

/** The words and colours of the hub. */
export function useHubLook() {
  const { lang } = useI18n();
  const palette = useTheme().colors.semantic.stitchTranslationHub;
  return { copy: translationHubCopy[lang], isLao: lang === 'lo', palette };
}
