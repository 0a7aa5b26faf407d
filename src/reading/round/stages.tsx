import Eye from 'lucide-react-native/icons/eye';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { PlaybackContent } from '../../design/playback/PlaybackContent';
import { playbackLabel } from '../../design/playback/playbackState';
import { hasLao } from '../../design/typography/scripts';
import { AppPressable, AppText } from '../../ui';
import { PlaybackPressable } from '../../ui/pressable/PlaybackPressable';
import type { Assessment, Reveal } from '../api/readingRecords';
import type { ReadingAudioHandle } from '../audio/useReadingAudio';
import { Copy } from '../frame/controls';
import { useView } from '../frame/useView';
import { roundStyles } from './roundStyles';

export function HiddenStage({ disabled, onReveal }: { disabled: boolean; onReveal: () => void }) {
  const { copy, palette } = useView();
  return (
    <View style={[roundStyles.fixedStage, roundStyles.hiddenStage]}>
      <Copy center color={palette.secondary}>
        {copy.hiddenHint}
      </Copy>
      <AppPressable
        accessibilityRole="button"
        accessibilityLabel={copy.reveal}
        disabled={disabled}
        onPress={onReveal}
        stateColor={palette.onPrimary}
        style={[
          roundStyles.revealButton,
          { backgroundColor: palette.primary, opacity: disabled ? 0.55 : 1 },
        ]}
      >
        <Eye size={20} color={palette.onPrimary} />
        <Copy variant="h4" color={palette.onPrimary} style={roundStyles.revealLabel}>
          {copy.reveal}
        </Copy>
      </AppPressable>
    </View>
  );
}

interface RevealedStageProps {
  reveal: Reveal;
  /** Sets the transcription small, as under a sentence that is. */
  long?: boolean;
  children: ReactNode;
}

/** How the item is read and what it means; the children follow beneath. */
export function RevealedStage({ reveal, long = false, children }: RevealedStageProps) {
  const { copy, palette } = useView();
  const { phonetic, romanization, meanings, explanation } = reveal;
  return (
    <View style={[roundStyles.fixedStage, roundStyles.revealedContent]}>
      {phonetic ? (
        <View style={roundStyles.ipaRow}>
          <AppText
            center
            style={[
              roundStyles.ipaText,
              long && roundStyles.longIpaText,
              { color: palette.primaryInk },
            ]}
          >
            {phonetic}
          </AppText>
          <View style={[roundStyles.ipaBadge, { backgroundColor: palette.primaryContainer }]}>
            <AppText style={[roundStyles.ipaBadgeText, { color: palette.primaryInk }]}>
              {copy.ipa}
            </AppText>
          </View>
        </View>
      ) : null}
      {romanization ? (
        <View style={roundStyles.transcriptionRow}>
          <Copy color={palette.muted} style={roundStyles.transcriptionLabel}>
            {copy.romanization}
          </Copy>
          <AppText center style={roundStyles.transcriptionText}>
            {romanization}
          </AppText>
        </View>
      ) : null}
      {meanings.length > 0 && <AppText center>{meanings.join('\n')}</AppText>}
      {explanation ? (
        <AppText variant="bodySmall" isLao={hasLao(explanation)} center colorVariant="secondary">
          {explanation}
        </AppText>
      ) : null}
      {children}
    </View>
  );
}

function playState({ isLoading, isPlaying, failure }: ReadingAudioHandle) {
  if (isLoading) return 'loading';
  if (isPlaying) return 'playing';
  return failure ? 'error' : 'idle';
}

export function PlayButton({
  audio,
  chineseLabel,
}: {
  audio: ReadingAudioHandle;
  chineseLabel: string;
}) {
  const { lang, lao, palette } = useView();
  const state = playState(audio);
  const idle = lao ? undefined : chineseLabel;
  return (
    <PlaybackPressable
      testID="reading-play"
      accessibilityRole="button"
      accessibilityLabel={playbackLabel(state, lang, { action: 'replay', idle })}
      aria-busy={audio.isLoading}
      disabled={!audio.canPlay || audio.isLoading}
      hitSlop={3}
      onPress={() => void audio.play()}
      style={[
        roundStyles.audioButton,
        {
          backgroundColor: palette.primaryContainer,
          borderColor: palette.primaryOutline,
          opacity: audio.canPlay ? 1 : 0.55,
        },
      ]}
    >
      <PlaybackContent
        presentation={{ state, action: 'replay', idleLabel: idle }}
        color={palette.primaryInk}
      />
    </PlaybackPressable>
  );
}

interface RatingsProps {
  order: readonly Assessment[];
  disabled: boolean;
  onRate: (assessment: Assessment) => void;
}

export function Ratings({ order, disabled, onRate }: RatingsProps) {
  const { copy, colors, palette } = useView();
  const { error } = colors.status;
  const looks = {
    known: { ink: palette.primaryInk, surface: palette.primaryContainer },
    unsure: { ink: palette.letterIcon, surface: palette.letterSurface },
    unknown: { ink: error.text, surface: error.container },
  };
  return (
    <View style={roundStyles.assessment}>
      <Copy center color={palette.secondary} style={roundStyles.assessmentHint}>
        {copy.assessmentHint}
      </Copy>
      <View style={[roundStyles.assessmentOptions, { opacity: disabled ? 0.6 : 1 }]}>
        {order.map((assessment) => {
          const { ink, surface } = looks[assessment];
          return (
            <AppPressable
              key={assessment}
              accessibilityRole="button"
              accessibilityLabel={copy[assessment]}
              disabled={disabled}
              onPress={() => onRate(assessment)}
              stateColor={ink}
              style={[roundStyles.assessmentButton, { backgroundColor: surface, borderColor: ink }]}
            >
              <Copy bold center color={ink} style={roundStyles.assessmentLabel}>
                {copy[assessment]}
              </Copy>
            </AppPressable>
          );
        })}
      </View>
    </View>
  );
}
