import { StyleSheet } from 'react-native';
import { useI18n } from '../../core/i18n/context';
import { PlaybackGlyph } from '../../design/playback';
import {
  isWaitingState,
  type PlaybackPresentation,
  playbackLabel,
  playbackState,
} from '../../design/playback/playbackState';
import { useTheme } from '../../design/theme/ThemeProvider';
import { PlaybackPressable } from '../../ui/pressable/PlaybackPressable';
import { LessonText } from './LessonText';

interface NarrowPlayButtonProps {
  readonly playback: PlaybackPresentation;
  readonly disabled: boolean;
  readonly onPress: () => void;
  /** Without a surface of its own. */
  readonly bare?: boolean;
}

/** The kit's playback button keeps room for its longest label: in half a row that is five lines of Lao. */
export function NarrowPlayButton({
  playback,
  disabled,
  onPress,
  bare = false,
}: NarrowPlayButtonProps) {
  const { colors } = useTheme();
  const { lang } = useI18n();
  const { state, idleLabel, objectLabel } = playback;
  const label = playbackLabel(state, lang, { ...playback, idle: idleLabel });
  const color = disabled ? colors.onSurfaceVariant : colors.onSurface;
  return (
    <PlaybackPressable
      role="button"
      aria-label={objectLabel ? `${label} · ${objectLabel}` : label}
      aria-busy={isWaitingState(playbackState(state))}
      disabled={disabled}
      onPress={onPress}
      style={[styles.button, !bare && { backgroundColor: colors.surfaceContainer }]}
    >
      <PlaybackGlyph restartOnResume state={state} size={18} color={color} />
      <LessonText center medium variant={bare ? 'caption' : 'bodySmall'} color={color}>
        {label}
      </LessonText>
    </PlaybackPressable>
  );
}

const styles = StyleSheet.create({
  button: {
    minHeight: 48,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    columnGap: 6,
    padding: 6,
    borderRadius: 24,
  },
});
