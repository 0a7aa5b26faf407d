import { PlaybackGlyph, playbackLabel } from '../../design/playback';
import type { PlaybackDisplayState } from '../../design/playback/playbackState';
import { PlaybackPressable } from '../../ui/pressable/PlaybackPressable';
import { longPress } from './longPress';

interface VoicePlayControlProps {
  readonly state: PlaybackDisplayState;
  /** What is played, for a screen reader. */
  readonly subject: string;
  readonly lang: 'zh' | 'lo';
  readonly size: number;
  readonly color: string;
  readonly fill: string;
  readonly unavailable?: boolean;
  readonly testID: string;
  readonly glyphTestID: string;
  readonly onPress: () => void;
  readonly onLongPress?: (() => void) | undefined;
}

export function VoicePlayControl(props: VoicePlayControlProps) {
  const { state, subject, lang, size, color, fill, unavailable = false } = props;
  const disabled = unavailable || state === 'loading';
  return (
    <PlaybackPressable
      role="button"
      aria-label={`${playbackLabel(state, lang, { pauseBuffering: true })} · ${subject}`}
      aria-busy={state === 'loading' || state === 'buffering'}
      aria-disabled={disabled}
      disabled={disabled}
      hitSlop={Math.max(0, (48 - size) / 2)}
      testID={props.testID}
      onPress={props.onPress}
      {...(props.onLongPress && longPress(props.onLongPress, lang === 'lo'))}
      style={{
        width: size,
        height: size,
        borderRadius: size / 2,
        backgroundColor: fill,
        alignItems: 'center',
        justifyContent: 'center',
      }}
    >
      <PlaybackGlyph state={state} iconOnly color={color} testID={props.glyphTestID} />
    </PlaybackPressable>
  );
}
