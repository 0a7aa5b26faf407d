import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useBookmark } from '../../learning/bookmarks/useBookmark';
import { useCanSend } from '../../startup/auth/useAccountScope';
import { TopAppBarEdgeContext } from '../../ui/edge/edgeContext';
import { FavoriteButton } from '../../ui/favorite/FavoriteButton';
import { DictionaryPanel } from '../views/DictionaryPanel';
import { HanziText } from '../views/HanziText';
import { detailCopy } from './detailCopy';

export function DetailBookmark({ contentId }: { readonly contentId: string }) {
  const palette = useTheme().colors.semantic.hanziDetail;
  const { pick, isLao } = useText();
  const signedIn = useCanSend();
  const [informing, setInforming] = useState(false);
  const bookmark = useBookmark(contentId);
  const { value, desired, busy, error } = bookmark.state;

  function press(): void {
    if (!signedIn) setInforming(true);
    else void (error ? bookmark.retry() : bookmark.toggle());
  }
  return (
    <TopAppBarEdgeContext value={null}>
      <FavoriteButton
        icon="bookmark"
        iconOnly
        testID="hanzi-detail-bookmark"
        selected={signedIn ? value : false}
        busy={busy}
        error={Boolean(error)}
        uncertain={bookmark.uncertain}
        target={desired ?? undefined}
        color={palette.secondary}
        activeColor={palette.bookmark}
        size={22}
        isLao={isLao}
        style={[styles.target, { backgroundColor: palette.surface }]}
        onPress={press}
      />
      <DictionaryPanel
        visible={informing}
        title={pick(detailCopy.signInTitle)}
        lao={isLao}
        onClose={() => setInforming(false)}
      >
        <HanziText>{pick(detailCopy.signIn)}</HanziText>
      </DictionaryPanel>
    </TopAppBarEdgeContext>
  );
}

const styles = StyleSheet.create({ target: { width: 48, height: 48, borderRadius: 24 } });
