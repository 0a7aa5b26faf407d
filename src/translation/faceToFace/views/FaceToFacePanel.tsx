import MessageCircle from 'lucide-react-native/icons/message-circle';
import Mic from 'lucide-react-native/icons/mic';
import { StyleSheet, View } from 'react-native';
import type { LanguageCode } from '../../../core/i18n/languageProfile';
import { PlaybackGlyph, playbackLabel } from '../../../design/playback';
import { useTheme } from '../../../design/theme/ThemeProvider';
import { FavoriteButton } from '../../../ui/favorite/FavoriteButton';
import { AppPressable } from '../../../ui/pressable/AppPressable';
import { PlaybackPressable } from '../../../ui/pressable/PlaybackPressable';
import { DelayedActivityIndicator } from '../../../ui/states/DelayedActivityIndicator';
import type { TranslationSide } from '../../jobs/translationTypes';
import type { FaceToFaceAudioState } from '../shownResult';
import {
  FaceToFaceTextAction,
  Note,
  Pill,
  Revealed,
  sharedStyles,
  TextIn,
} from './FaceToFaceParts';
import { faceToFaceCopy, faceToFaceLanguageName } from './faceToFaceCopy';
import type { FaceToFaceViewProps, Shown } from './viewProps';

interface PanelProps {
  readonly view: FaceToFaceViewProps;
  readonly shown: Shown;
  /** Of its reader: every word and label of the panel is in it. */
  readonly language: LanguageCode;
}

const AUDIO_LINES: Partial<Record<FaceToFaceAudioState, keyof typeof faceToFaceCopy.zh>> = {
  too_long: 'audioLong',
  failed: 'audioFailed',
  pending: 'audioPending',
};

export function FaceToFacePanel({
  turned = false,
  onEnlarge,
  ...panel
}: PanelProps & { readonly turned?: boolean; readonly onEnlarge: (text: string) => void }) {
  const { colors } = useTheme();
  const { view, shown, language } = panel;
  const copy = faceToFaceCopy[language];
  const side = shown.sourceLanguage === language ? 'source' : 'target';
  const text = shown[side];
  const audioLine = shown.hasResult && AUDIO_LINES[view.audio[side]];
  const isUnsent = shown.stage === 'confirm' || shown.stage === 'failed';
  const unsent = side === 'source' && isUnsent;
  // From the moment it is sent: its wait is seen, and the page moves less under whoever reads the answer.
  const awaited = side === 'target' && shown.id !== undefined && !isUnsent;
  const action = (title: string, onPress: () => void) => (
    <FaceToFaceTextAction title={title} language={language} onPress={onPress} />
  );
  return (
    <View
      testID={`face-to-face-panel-${language}`}
      style={[
        sharedStyles.card,
        styles.panel,
        { backgroundColor: colors.surface, borderColor: colors.outlineVariant },
        turned && styles.turned,
      ]}
    >
      <Revealed news={awaited && (text || 'awaited')} turned={turned} style={styles.read}>
        <View style={styles.heading}>
          <View style={styles.fill}>
            <TextIn language={language} variant="h3" bold>
              {faceToFaceLanguageName(language)}
            </TextIn>
            {shown.id && (
              <Note language={language} variant="caption">
                {side === 'source' ? copy.original : copy.translated}
              </Note>
            )}
          </View>
          {shown.hasResult && <AudioControl {...panel} side={side} />}
        </View>
        <View style={styles.content}>
          {text ? (
            <TextIn language={language} style={styles.spoken}>
              {text}
            </TextIn>
          ) : (
            <Waiting {...panel} />
          )}
        </View>
      </Revealed>
      {unsent && shown.stage === 'confirm' && <Note language={language}>{copy.confirm}</Note>}
      {audioLine && (
        <Note language={language} aria-live="polite">
          {copy[audioLine]}
        </Note>
      )}
      {shown.hasResult && (
        <View style={[sharedStyles.actions, styles.flush]}>
          {action(copy.copy, () => view.onCopy(side, text))}
          <FavoriteButton
            // What has failed was to be done to this translation only.
            key={shown.id}
            icon="none"
            fontSize={12}
            isLao={language === 'lo'}
            selected={shown.bookmarked}
            busy={view.favoriteBusy}
            onPress={view.onFavorite}
            style={styles.favorite}
          />
          {action(copy.large, () => onEnlarge(text))}
          {side === 'source' && action(copy.edit, view.onEdit)}
        </View>
      )}
      {unsent ? <SubmitControls {...panel} /> : <StartControls {...panel} />}
    </View>
  );
}

function Waiting({ shown: { stage }, language }: PanelProps) {
  const { colors } = useTheme();
  const translating = stage === 'submitting' || stage === 'translating';
  const word = translating ? 'translating' : stage === 'unknown' ? 'unknown' : 'wait';
  return (
    <View aria-live="polite" style={styles.waiting}>
      <View aria-hidden>
        {word === 'wait' ? (
          <MessageCircle size={30} color={colors.onSurfaceVariant} strokeWidth={1.5} />
        ) : (
          <DelayedActivityIndicator color={colors.context.translation.emphasis} />
        )}
      </View>
      <TextIn language={language} variant="body" colorVariant="secondary" center>
        {faceToFaceCopy[language][word]}
      </TextIn>
    </View>
  );
}

function SubmitControls({ view, shown, language }: PanelProps) {
  const copy = faceToFaceCopy[language];
  const failed = shown.stage === 'failed';
  return (
    <Revealed news={shown.stage ?? false} style={styles.submit}>
      {failed && (
        <Note language={language} colorVariant="error" aria-live="polite">
          {copy.failed}
        </Note>
      )}
      <Pill
        language={language}
        title={failed ? copy.retry : copy.translate}
        disabled={!shown.maySubmit}
        onPress={failed ? view.onRetryTranslation : view.onSubmit}
      />
      <View style={[sharedStyles.actions, styles.spread]}>
        <FaceToFaceTextAction title={copy.edit} language={language} onPress={view.onEdit} />
        <FaceToFaceTextAction
          title={copy.rerecord}
          language={language}
          disabled={view.recognizerAvailable === false}
          onPress={view.onRerecord}
        />
        <FaceToFaceTextAction title={copy.discard} language={language} onPress={view.onDiscard} />
      </View>
    </Revealed>
  );
}

function StartControls({ view, shown: { maySpeak, mayStart }, language }: PanelProps) {
  const { colors } = useTheme();
  const { emphasis, onEmphasis } = colors.context.translation;
  const copy = faceToFaceCopy[language];
  const color = maySpeak ? onEmphasis : colors.onSurfaceVariant;
  return (
    <>
      <AppPressable
        role="button"
        aria-label={copy.speak}
        disabled={!maySpeak}
        onPress={() => view.onStartRecording?.(language)}
        style={[
          styles.speak,
          { backgroundColor: maySpeak ? emphasis : colors.surfaceContainerLow },
        ]}
      >
        <Mic size={20} color={color} />
        <TextIn language={language} variant="h4" bold style={[styles.shrink, { color }]}>
          {copy.speak}
        </TextIn>
      </AppPressable>
      {mayStart && (
        <FaceToFaceTextAction
          title={copy.text}
          language={language}
          onPress={() => view.onUseText(language)}
        />
      )}
    </>
  );
}

const PLAYABLE: readonly FaceToFaceAudioState[] = ['ready', 'playing', 'paused', 'loadError'];

function controlState(audio: FaceToFaceAudioState, retrying: boolean | undefined) {
  if (retrying || audio === 'pending') return 'generating';
  if (audio === 'failed') return 'generationError';
  return audio === 'too_long' || audio === 'skipped' ? 'unavailable' : audio;
}

function AudioControl({ view, language, side }: PanelProps & { readonly side: TranslationSide }) {
  const { colors } = useTheme();
  const state = controlState(view.audio[side], view.audioRetryBusy[side]);
  const playable = PLAYABLE.some((known) => known === state);
  return (
    <PlaybackPressable
      role="button"
      aria-label={playbackLabel(state, language)}
      aria-busy={state === 'generating' || state === 'loading' || state === 'buffering'}
      disabled={!playable && state !== 'generationError'}
      onPress={() => (playable ? view.onPlay(side) : view.onRetryAudio(side))}
      style={[styles.audio, { backgroundColor: colors.surfaceContainerLow }]}
    >
      <PlaybackGlyph
        state={state}
        iconOnly
        size={22}
        color={playable ? colors.onSurface : colors.onSurfaceVariant}
      />
    </PlaybackPressable>
  );
}

const styles = StyleSheet.create({
  // Nothing here clips: turned or not, a Lao mark may reach out of its line.
  panel: { minHeight: 276, gap: 4, padding: 16, paddingBottom: 12 },
  turned: { transform: [{ rotate: '180deg' }] },
  read: { flexGrow: 1, gap: 4 },
  submit: { gap: 4 },
  fill: { flex: 1 },
  shrink: { flexShrink: 1 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  content: { flexGrow: 1, justifyContent: 'center', paddingVertical: 6 },
  spoken: { fontSize: 22, lineHeight: 34 },
  waiting: { alignItems: 'center', gap: 8 },
  flush: { marginHorizontal: -10 },
  favorite: { paddingHorizontal: 4 },
  spread: { justifyContent: 'space-around' },
  speak: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 52,
    paddingHorizontal: 16,
    borderRadius: 999,
  },
  audio: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
  },
});
