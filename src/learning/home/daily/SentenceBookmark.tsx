import { useI18n } from '../../../core/i18n/context';
import { useTheme } from '../../../design/theme/ThemeProvider';
import { useCanSend } from '../../../startup/auth/useAccountScope';
import { useSignInRequest } from '../../../startup/auth/useSignInRequest';
import { FavoriteButton } from '../../../ui/favorite/FavoriteButton';
import { useBookmark } from '../../bookmarks/useBookmark';
import { dailyCopy } from './dailyCopy';

export function SentenceBookmark({ contentId }: { readonly contentId: string }) {
  const palette = useTheme().colors.semantic.learningHome;
  const { lang } = useI18n();
  const signedIn = useCanSend();
  const requestSignIn = useSignInRequest();
  const bookmark = useBookmark(contentId);
  const { value, desired, busy, error } = bookmark.state;

  function press(): void {
    if (!signedIn) requestSignIn();
    else void (error ? bookmark.retry() : bookmark.toggle());
  }
  return (
    <FavoriteButton
      icon="bookmark"
      appearance="mainTabs"
      iconOnly
      testID="daily-sentence-bookmark"
      selected={signedIn ? value : false}
      busy={busy}
      error={Boolean(error)}
      uncertain={bookmark.uncertain}
      target={desired ?? undefined}
      accessibilityLabel={signedIn ? undefined : dailyCopy[lang].signInToSave}
      color={palette.dailySecondary}
      activeColor={palette.greenInk}
      size={22}
      isLao={lang === 'lo'}
      onPress={press}
    />
  );
}
