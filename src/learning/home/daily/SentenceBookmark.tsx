import { useI18n } from '../../../core/i18n/context';
import { useTheme } from '../../../design/theme/ThemeProvider';
import { useAccount } from '../../../startup/auth/useAccountScope';
import { FavoriteButton } from '../../../ui/favorite/FavoriteButton';
import { useFavorite } from '../../bookmarks/useBookmark';
import { dailyCopy } from './dailyCopy';

export function SentenceBookmark({ contentId }: { readonly contentId: string }) {
  const palette = useTheme().colors.semantic.learningHome;
  const { lang } = useI18n();
  const isGuest = useAccount() === null;
  return (
    <FavoriteButton
      {...useFavorite(contentId)}
      accessibilityLabel={isGuest ? dailyCopy[lang].signInToSave : undefined}
      icon="bookmark"
      appearance="mainTabs"
      iconOnly
      testID="daily-sentence-bookmark"
      color={palette.dailySecondary}
      activeColor={palette.greenInk}
      size={22}
    />
  );
}
