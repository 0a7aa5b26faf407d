/*
 * Gathers the current language's texts, the theme colours and the navigation into one object. It
 * calls hooks itself, so it may be called only while rendering.
 */
import { useI18n } from '../../core/i18n/context';
import { useTheme } from '../../design/theme/ThemeProvider';
import { readingCopy } from '../../learning/readingTexts/readingCopy';
import { readingEntryCopy } from '../../learning/readingTexts/readingEntryCopy';
import { reviewCopy } from '../../learning/readingTexts/reviewCopy';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';

/** The texts, colours and navigation that every reading screen draws with. */
export function useView() {
  // One language selects from all three text tables, so each needs an entry for it.
  const { lang } = useI18n();
  const { colors } = useTheme();
  return {
    lang,
    lao: lang === 'lo',
    copy: readingCopy[lang],
    entryCopy: readingEntryCopy[lang],
    reviewCopy: reviewCopy[lang],
    colors,
    palette: colors.semantic.readingPractice,
    navigation: useSocialNavigation(),
  };
}
