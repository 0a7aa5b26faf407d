/*
 * Puts together the photo page: it makes one search controller for the screen's life, hands its
 * state down to the canvas, the recognition card and the action buttons, and passes their calls
 * back to it. The screen itself keeps just whether a finger is on the photo, and uses that to hold
 * the page still. Two effects scroll the page between a new photo and a failure message. Where the
 * platform has no recogniser, a single line of text stands in for all the photo controls.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import CircleHelp from 'lucide-react-native/icons/circle-question-mark';
import Images from 'lucide-react-native/icons/images';
import Lightbulb from 'lucide-react-native/icons/lightbulb';
import { useEffect, useRef, useState } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useController } from '../../core/state/useController';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useGoBack } from '../../navigation/back/useGoBack';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import type { RootParams } from '../../navigation/routes/params';
import { hanziHandwriting, hanziRecognition } from '../../platform/hanziRecognition';
import { pickImages, requestPickerPermission } from '../../platform/imagePicker';
import { releasePickerCopy } from '../../platform/releasePickerCopy';
import { AppText } from '../../ui';
import { IconAction } from '../../ui/appBar/IconAction';
import { DictionaryPage, PageColumn } from '../views/DictionaryPage';
import { HanziText } from '../views/HanziText';
import { PhotoActions } from './PhotoActions';
import { PhotoCanvas } from './PhotoCanvas';
import { isBusy } from './PhotoFlow';
import { PhotoPanels } from './PhotoPanels';
import { photoCopy } from './photoCopy';
import { createPhotoSearch } from './photoSearch';
import { RecognitionCard } from './RecognitionCard';

/**
 * Stays null where hanziRecognition is null, and the page below tests this same value before it
 * draws any photo controls.
 */
const ports = hanziRecognition && {
  native: hanziRecognition,
  requestAccess: requestPickerPermission,
  pick: pickImages,
  releaseSource: releasePickerCopy,
};

export function HanziPhotoScreen() {
  const palette = useTheme().colors.semantic.hanziPhoto;
  const { pick } = useText();
  const navigation = useSocialNavigation();
  const goBack = useGoBack('HanziDictionary');
  // The route may come without params; that, like any kind but 'camera', gives 'library'.
  const { params } = useRoute<RouteProp<RootParams, 'HanziPhoto'>>();
  // Bound to the screen's life, not to its focus: the camera sends the app to the background.
  const [state, search] = useController(
    () => createPhotoSearch(params?.kind === 'camera' ? 'camera' : 'library', ports),
    [],
  );
  // Set by the canvas. While true the page's scrolling is off, since a drag on the photo would
  // otherwise move the page too.
  const [touching, setTouching] = useState(false);
  const { image, issue } = state;
  const busy = isBusy(state);
  // Writing needs a handwriting recogniser and a flow at rest. The tip's link and the button below
  // the photo get the same value, so they open and close together.
  const canWrite = hanziHandwriting !== null && !busy;
  const write = () => navigation.navigate('HanziHandwriting');

  // A failure is told at the page's end, and a new photo lies at its top.
  const scroll = useRef<ScrollView>(null);
  // Depends on the image alone: a new crop or result, which PhotoFlow publishes with the same
  // image object, leaves the page where it is.
  useEffect(() => {
    if (image) scroll.current?.scrollTo({ y: 0, animated: false });
  }, [image]);
  // Waits one frame, so that the failure line is in the page before it scrolls to its end. The
  // cleanup drops a frame still pending when the issue changes or the screen goes. PhotoFlow
  // clears the issue when an attempt starts, so a repeated failure counts as a change again.
  useEffect(() => {
    if (!issue) return undefined;
    const frame = requestAnimationFrame(() => scroll.current?.scrollToEnd());
    return () => cancelAnimationFrame(frame);
  }, [issue]);

  // The canvas is keyed by the photo's address: another photo mounts a fresh one, so zoom, pan and
  // a half-drawn frame do not carry over. A recognition of the same photo keeps the key, and with
  // it the view.
  return (
    <DictionaryPage
      testID="hanzi-photo-screen"
      background={palette.background}
      covered={state.panel !== null}
      overlays={<PhotoPanels state={state} onClose={() => search.show(null)} />}
      bar={{
        title: pick(photoCopy.title),
        backAccessibilityLabel: pick(photoCopy.back),
        backButtonTestID: 'hanzi-photo-back',
        onBack: goBack,
        action: (
          <IconAction
            label={pick(photoCopy.help)}
            testID="hanzi-photo-help"
            onPress={() => search.show('help')}
          >
            <CircleHelp size={22} color={palette.text} />
          </IconAction>
        ),
      }}
    >
      <PageColumn scrollRef={scroll} scrollEnabled={!touching}>
        {ports ? (
          <>
            <Tip canWrite={canWrite} onWrite={write} />
            {image ? (
              <PhotoCanvas
                key={image.uri}
                image={image}
                crop={state.crop}
                symbols={state.result?.symbols ?? []}
                selected={state.selected}
                busy={busy}
                onCrop={search.setCrop}
                onSelect={search.choose}
                onInteractionChange={setTouching}
              />
            ) : (
              <View style={[styles.placeholder, { borderColor: palette.controlBorder }]}>
                <Images size={40} strokeWidth={1.5} color={palette.muted} />
                <HanziText center color={palette.muted}>
                  {pick(photoCopy.placeholder)}
                </HanziText>
              </View>
            )}
            <RecognitionCard state={state} onChoose={search.chooseCharacter} />
            <PhotoActions state={state} search={search} canWrite={canWrite} onWrite={write} />
          </>
        ) : (
          <HanziText>{pick(photoCopy.unsupported)}</HanziText>
        )}
      </PageColumn>
    </DictionaryPage>
  );
}

/**
 * The link is a run of text inside the sentence, so it greys itself and drops its onPress when
 * canWrite is false, rather than leaving that to a button.
 */
function Tip({ canWrite, onWrite }: { canWrite: boolean; onWrite: () => void }) {
  const palette = useTheme().colors.semantic.hanziPhoto;
  const { pick } = useText();
  const words = { size: 12, color: palette.tipText };
  return (
    <View style={[styles.tip, { backgroundColor: palette.tipSurface }]}>
      <Lightbulb size={16} color={palette.tipText} />
      <AppText style={[styles.tipText, { color: palette.tipText }]}>
        <HanziText {...words} weight="700">
          {pick(photoCopy.tipTitle)}
        </HanziText>
        <HanziText {...words}>{pick(photoCopy.tip)}</HanziText>
        <HanziText
          size={12}
          weight="600"
          color={canWrite ? palette.primary : palette.muted}
          role="link"
          disabled={!canWrite}
          onPress={canWrite ? onWrite : undefined}
          style={styles.link}
        >
          {pick(photoCopy.tipLink)}
        </HanziText>
        。
      </AppText>
    </View>
  );
}

const styles = StyleSheet.create({
  placeholder: {
    minHeight: 240,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    padding: 24,
    borderWidth: 2,
    borderStyle: 'dashed',
    borderRadius: 20,
  },
  tip: { flexDirection: 'row', alignItems: 'center', gap: 8, padding: 10, borderRadius: 12 },
  tipText: { flex: 1, fontSize: 12, lineHeight: 20 },
  link: { textDecorationLine: 'underline' },
});
