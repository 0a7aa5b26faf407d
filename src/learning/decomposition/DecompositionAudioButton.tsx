import { StyleSheet } from 'react-native';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { PlaybackGlyph } from '../../design/playback/PlaybackGlyph';
import { isWaitingState, playbackLabel } from '../../design/playback/playbackState';
import { useTheme } from '../../design/theme/ThemeProvider';
import { PlaybackPressable } from '../../ui/pressable/PlaybackPressable';
import type { SoundState } from './sheetSound';

interface DecompositionAudioButtonProps {
  readonly state: SoundState;
  readonly language: LanguageCode;
  /** What is heard, for a screen reader. */
  readonly text: string;
  readonly onPress: () => void;
  /** The large button of a card's head. */
  readonly hero?: boolean;
}

export function DecompositionAudioButton({
  state,
  language,
  text,
  onPress,
  hero = false,
}: DecompositionAudioButtonProps) {
  const { colors } = useTheme();
  const palette = colors.semantic.decomposition;
  const busy = isWaitingState(state);
  const unavailable = state === 'unavailable';
  const filled = hero || state === 'playing';
  const idle = language === 'zh' ? '播放发音' : undefined;
  const ringInk = unavailable ? palette.secondary : palette.selectedInk;
  const ink = filled ? palette.onAccent : ringInk;
  return (
    <PlaybackPressable
      role="button"
      aria-label={`${playbackLabel(state, language, { idle, action: 'stop' })} · ${text}`}
      aria-busy={busy}
      aria-disabled={busy || unavailable}
      aria-live="polite"
      disabled={busy || unavailable}
      hitSlop={4}
      onPress={onPress}
      style={[
        styles.button,
        hero && styles.hero,
        // The error colour would be lost on the accent.
        filled && state !== 'error'
          ? { backgroundColor: palette.accent }
          : { backgroundColor: palette.sheet, borderWidth: 1.5, borderColor: palette.line },
        unavailable && styles.unavailable,
      ]}
    >
      <PlaybackGlyph
        state={state}
        action="stop"
        size={hero ? 22 : 20}
        color={state === 'error' ? colors.error : ink}
      />
    </PlaybackPressable>
  );
}

const styles = StyleSheet.create({
  button: {
    width: 40,
    height: 40,
    borderRadius: 26,
    alignItems: 'center',
    justifyContent: 'center',
  },
  hero: { width: 52, height: 52 },
  unavailable: { opacity: 0.6 },
});
