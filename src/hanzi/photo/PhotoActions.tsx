/*
 * Draws the buttons under the photo and decides from the search state which of them can be
 * pressed. Looking up needs a chosen character and opens a confirmation panel; recognising needs a
 * photo; taking or picking another needs a flow at rest. Nothing is kept here, since each press
 * goes out through a call and the outcome returns as new state. Progress and failures are written
 * below the buttons.
 */
import ArrowRight from 'lucide-react-native/icons/arrow-right';
import Camera from 'lucide-react-native/icons/camera';
import Images from 'lucide-react-native/icons/images';
import Pencil from 'lucide-react-native/icons/pencil';
import RotateCw from 'lucide-react-native/icons/rotate-cw';
import Search from 'lucide-react-native/icons/search';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { openAppSettings } from '../../platform/appSettings';
import { AppButton } from '../../ui';
import { FailureLine, HanziText } from '../views/HanziText';
import { ControlRow, PhotoControl } from './PhotoControl';
import { isBusy } from './PhotoFlow';
import { lookupTitle, PHOTO_ISSUES, photoCopy } from './photoCopy';
import type { PhotoSearch, PhotoSearchState } from './photoSearch';

interface PhotoActionsProps {
  readonly state: PhotoSearchState;
  readonly search: PhotoSearch;
  /**
   * Worked out by the screen, and already false while the flow is busy.
   */
  readonly canWrite: boolean;
  readonly onWrite: () => void;
}

export function PhotoActions({ state, search, canWrite, onWrite }: PhotoActionsProps) {
  const { hanziPhoto: palette, link } = useTheme().colors.semantic;
  const { pick } = useText();
  const { phase, image, result, selected, issue } = state;
  const busy = isBusy(state);
  const recognizing = phase === 'recognizing';
  // Picking and preparing together: the busy phases that get a line of text. Recognising shows as
  // loading on its own button instead.
  const preparing = busy && !recognizing;
  const canLookUp = selected !== null && !busy;
  // Stays true during a recognition, so that button keeps its enabled colours under the loading
  // state.
  const canRecognize = image !== null && !preparing;
  // The icons are given their colour by hand, so this follows the same test as the button's
  // disabled palette.
  const lookupInk = canLookUp ? palette.onPrimary : palette.muted;
  // The running phase is tested first. After it, any result counts, even one without symbols, so
  // an empty answer offers 'recognizeAgain'; a changed crop clears the result in PhotoFlow and
  // brings back 'recognize'.
  const recognition = recognizing ? 'recognizing' : result ? 'recognizeAgain' : 'recognize';
  return (
    <>
      <AppButton
        title={pick(selected ? lookupTitle(selected.text) : photoCopy.chooseOne)}
        disabled={!canLookUp}
        disabledPalette={{ background: palette.disabledSurface, text: palette.muted }}
        leadingIcon={<Search size={18} color={lookupInk} />}
        trailingIcon={selected && <ArrowRight size={18} color={lookupInk} />}
        testID="hanzi-photo-lookup"
        style={{ backgroundColor: palette.primary }}
        onPress={() => search.show('confirm')}
      />
      <AppButton
        title={pick(photoCopy[recognition])}
        variant="outlined"
        loading={recognizing}
        disabled={!canRecognize}
        leadingIcon={<RotateCw size={16} color={canRecognize ? link : palette.muted} />}
        testID="hanzi-recognize"
        onPress={search.recognize}
      />
      <ControlRow>
        <PhotoControl
          title={pick(photoCopy.retake)}
          Icon={Camera}
          disabled={busy}
          testID="hanzi-photo-retake"
          onPress={() => void search.select('camera')}
        />
        <PhotoControl
          title={pick(photoCopy.library)}
          Icon={Images}
          disabled={busy}
          testID="hanzi-photo-library"
          onPress={() => void search.select('library')}
        />
        <PhotoControl
          title={pick(photoCopy.handwriting)}
          Icon={Pencil}
          disabled={!canWrite}
          testID="hanzi-photo-handwriting"
          onPress={onWrite}
        />
      </ControlRow>
      {preparing && (
        <HanziText center size={13} color={palette.muted} aria-live="polite">
          {pick(photoCopy.preparing)}
        </HanziText>
      )}
      {issue && <FailureLine>{pick(PHOTO_ISSUES[issue])}</FailureLine>}
      {issue === 'permission' && (
        <AppButton
          title={pick(photoCopy.settings)}
          variant="outlined"
          testID="hanzi-photo-settings"
          onPress={openAppSettings}
        />
      )}
    </>
  );
}
