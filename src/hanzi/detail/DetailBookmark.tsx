import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useFavorite } from '../../learning/bookmarks/useBookmark';
import { useAccount } from '../../startup/auth/useAccountScope';
import { TopAppBarEdgeContext } from '../../ui/edge/edgeContext';
import { FavoriteButton } from '../../ui/favorite/FavoriteButton';
import { DictionaryPanel } from '../views/DictionaryPanel';
import { HanziText } from '../views/HanziText';
import { detailCopy } from './detailCopy';

export function DetailBookmark({ contentId }: { readonly contentId: string }) {
  const palette = useTheme().colors.semantic.hanziDetail;
  const { pick, isLao } = useText();
  const isGuest = useAccount() === null;
  const [informing, setInforming] = useState(false);
  return (
    <TopAppBarEdgeContext value={null}>
      <FavoriteButton
        {...useFavorite(contentId)}
        {...(isGuest && { onPress: () => setInforming(true) })}
        icon="bookmark"
        iconOnly
        testID="hanzi-detail-bookmark"
        color={palette.secondary}
        activeColor={palette.bookmark}
        size={22}
        style={[styles.target, { backgroundColor: palette.surface }]}
        noteStyle={[
          styles.note,
          { backgroundColor: palette.surface, borderColor: palette.outline },
        ]}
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

const styles = StyleSheet.create({
  target: { width: 48, height: 48, borderRadius: 24 },
  /** Hangs from the bar, over the page. */
  note: {
    position: 'absolute',
    top: 48,
    right: 0,
    width: 200,
    marginLeft: 0,
    padding: 8,
    borderWidth: 1,
    borderRadius: 12,
  },
});
