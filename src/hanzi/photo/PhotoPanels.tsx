/*
 * Draws the dialog that lies over the photo search, picked by the panel in the search state. The
 * confirmation sets an excerpt of the photo beside the chosen character and leads on to its
 * dictionary page; the other branch holds the help. Nothing is kept here: closing goes through the
 * caller's callback, and the state that comes back decides what is visible.
 */
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { AppButton } from '../../ui';
import { DictionaryPanel } from '../views/DictionaryPanel';
import { HanziText, LargeCharacter } from '../views/HanziText';
import { isBusy } from './PhotoFlow';
import { ImageExcerpt } from './PlacedPhoto';
import { photoCopy } from './photoCopy';
import type { PhotoSearchState } from './photoSearch';

export function PhotoPanels({ state, onClose }: { state: PhotoSearchState; onClose: () => void }) {
  const palette = useTheme().colors.semantic.hanziPhoto;
  const { pick, isLao } = useText();
  const navigation = useSocialNavigation();
  const { panel, image, crop, selected } = state;
  const frame = { lao: isLao, onClose, closesOnScrim: true, heightShare: 0.85 };
  // Shared by the dismissing button of both dialogs, which cannot be pressed while the search is
  // busy.
  const closing = {
    variant: 'outlined',
    disabled: isBusy(state),
    onPress: onClose,
  } as const;

  // A confirmation needs both a photo and a character. Without one of them control falls to the
  // help dialog, which stays hidden because the panel is not 'help'.
  if (panel === 'confirm' && image && selected) {
    return (
      <DictionaryPanel
        {...frame}
        visible
        title={pick(photoCopy.confirmTitle)}
        testID="hanzi-confirmation"
      >
        <View style={styles.pair}>
          <ImageExcerpt image={image} rect={selected.bounds ?? crop} />
          <LargeCharacter size={72} weight="700" color={palette.heading}>
            {selected.text}
          </LargeCharacter>
        </View>
        {!selected.bounds && (
          <HanziText size={13} color={palette.muted}>
            {pick(photoCopy.noPlace)}
          </HanziText>
        )}
        <AppButton
          title={pick(photoCopy.confirm)}
          testID="hanzi-confirm-lookup"
          style={{ backgroundColor: palette.primary }}
          onPress={() => {
            // The panel is closed before the detail page opens. `selected` belongs to this render,
            // so its text is still there after the state has changed.
            onClose();
            navigation.navigate('HanziDetail', { character: selected.text });
          }}
        />
        <AppButton {...closing} title={pick(photoCopy.reselect)} testID="hanzi-photo-reselect" />
      </DictionaryPanel>
    );
  }
  // Also rendered when no panel is asked for, with `visible` false.
  return (
    <DictionaryPanel
      {...frame}
      visible={panel === 'help'}
      title={pick(photoCopy.helpTitle)}
      testID="hanzi-photo-help-dialog"
    >
      <HanziText>{pick(photoCopy.helpFraming)}</HanziText>
      <HanziText>{pick(photoCopy.helpChoosing)}</HanziText>
      <AppButton {...closing} title={pick(photoCopy.understood)} testID="hanzi-photo-help-close" />
    </DictionaryPanel>
  );
}

const styles = StyleSheet.create({
  pair: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-evenly' },
});
