import { StyleSheet, View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';
import type { Observable } from '../../core/state/store';
import { useStore } from '../../core/state/useController';
import {
  PlaybackContent,
  PlaybackGlyph,
  PlaybackLabel,
  playbackLabel,
} from '../../design/playback';
import { useTheme } from '../../design/theme/ThemeProvider';
import { PlaybackPressable } from '../../ui/pressable/PlaybackPressable';
import type { TranslationSpeechState } from './speechState';
import { translateCopy } from './translateCopy';
import type { SpeechControl } from './translateView';

interface ButtonProps {
  readonly state: TranslationSpeechState;
  readonly isLao: boolean;
  readonly testID: string;
  readonly onPress: () => void;
}

/** A press cancels a load and pauses a clip that waits for data, and the labels say so. */
const PRESSES = { cancelLoading: true, pauseBuffering: true };

const NO_PROGRESS: Observable<null> = { getSnapshot: () => null, subscribe: () => () => {} };

/** Follows the player's position itself, so that nothing else is drawn again for it. */
export function ResultSpeechButton({ progress, ...button }: ButtonProps & SpeechControl) {
  return <SpeechMotionButton {...button} progress={useStore(progress ?? NO_PROGRESS)} />;
}

function SpeechMotionButton({
  state,
  progress,
  disabled,
  isLao,
  testID,
  onPress,
}: ButtonProps & { readonly progress?: number | null; readonly disabled: boolean }) {
  const { colors } = useTheme();
  const language = isLao ? 'lo' : 'zh';
  const idle = translateCopy[language].speech.play;
  const label = playbackLabel(state, language, { ...PRESSES, idle });
  const muted = state === 'disabled' || state === 'generating';
  const color = muted ? colors.onSurfaceVariant : colors.primary;
  const underWay = state === 'playing' || state === 'paused' || state === 'buffering';
  const glyph = (
    <View aria-hidden style={styles.glyph}>
      {underWay && typeof progress === 'number' && <Ring value={progress} color={color} />}
      <PlaybackGlyph state={state} color={color} size={18} testID={`${testID}-glyph`} />
    </View>
  );
  return (
    <PlaybackPressable
      testID={testID}
      role="button"
      aria-label={label}
      aria-busy={state === 'generating' || state === 'loading' || state === 'buffering'}
      disabled={disabled || muted}
      onPress={onPress}
      style={[
        styles.speech,
        { backgroundColor: muted ? colors.surfaceContainerLow : colors.tinted.blue.soft },
      ]}
    >
      <PlaybackLabel
        icon={{ node: glyph, size: GLYPH_BOX }}
        label={label}
        color={color}
        fontSize={13}
      />
    </PlaybackPressable>
  );
}

const GLYPH_BOX = 24;
const CIRCUMFERENCE = 75.4;

function Ring({ value, color }: { readonly value: number; readonly color: string }) {
  const circle = { cx: 14, cy: 14, r: 12, fill: 'none', stroke: color, strokeWidth: 1.25 };
  return (
    <View style={styles.ring}>
      <Svg width={28} height={28}>
        <Circle {...circle} opacity={0.14} />
        <Circle
          {...circle}
          strokeLinecap="round"
          strokeDasharray={CIRCUMFERENCE}
          strokeDashoffset={CIRCUMFERENCE * (1 - Math.min(1, Math.max(0, value)))}
          transform="rotate(-90 14 14)"
        />
      </Svg>
    </View>
  );
}

interface DailyPlaybackButtonProps extends ButtonProps {
  /** Names the side; only the source has one. */
  readonly label?: string;
  readonly accessibilityLabel: string;
}

/** The compact play button of a history row. */
export function DailyPlaybackButton({
  state,
  label,
  accessibilityLabel,
  isLao,
  testID,
  onPress,
}: DailyPlaybackButtonProps) {
  const { colors } = useTheme();
  const language = isLao ? 'lo' : 'zh';
  const idle = label && translateCopy[language].speech.playSource;
  return (
    <PlaybackPressable
      testID={testID}
      role="button"
      aria-label={`${playbackLabel(state, language, { ...PRESSES, idle })} · ${accessibilityLabel}`}
      aria-busy={state === 'loading' || state === 'buffering'}
      onPress={onPress}
      style={styles.daily}
    >
      <PlaybackContent
        presentation={{ ...PRESSES, state, idleLabel: idle }}
        color={colors.primary}
        size={18}
        fontSize={13}
      />
    </PlaybackPressable>
  );
}

const styles = StyleSheet.create({
  speech: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 48,
    maxWidth: '100%',
    paddingHorizontal: 14,
    borderRadius: 24,
  },
  glyph: { width: GLYPH_BOX, height: GLYPH_BOX, alignItems: 'center', justifyContent: 'center' },
  ring: { position: 'absolute', top: -2, left: -2 },
  daily: {
    minWidth: 48,
    minHeight: 48,
    maxWidth: '100%',
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderRadius: 14,
  },
});
