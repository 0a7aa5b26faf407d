/*
 * Draws a square tile whose tone and glyph follow the playback state that the parent passes in. It
 * keeps no state and plays nothing itself; a press just goes out through onPress.
 */
import { PlaybackGlyph } from '../../design/playback';
import { Tile } from '../kit/buttons';
import { useCoursePalette } from '../kit/look';
import { isActiveState } from './gamePlayer';

interface Props {
  readonly label: string;
  readonly state: string;
  readonly size: number;
  readonly disabled?: boolean;
  /** Filled at rest too; else only while it plays. */
  readonly filled?: boolean;
  readonly onPress: () => void;
}

/** A square button that shows nothing but the state of its clip. */
export function SpeakerButton({ label, state, size, disabled = false, filled, onPress }: Props) {
  const palette = useCoursePalette();
  const active = isActiveState(state);
  // Loading, playing and buffering count as active. An active clip keeps its lit look even on a
  // disabled button, because the off tone needs disabled without active.
  const lit = filled || active;
  const color = lit ? palette.onPrimary : palette.primary;
  const shape = { width: size, height: size, borderRadius: size / 3 };
  return (
    <Tile
      tone={disabled && !active ? 'off' : lit ? 'filled' : 'plain'}
      accessibilityLabel={label}
      aria-busy={state === 'buffering'}
      aria-selected={active}
      disabled={disabled}
      hitSlop={size < 44 ? 12 : 0}
      onPress={onPress}
      style={[shape, { paddingHorizontal: 0, paddingVertical: 0 }]}
    >
      <PlaybackGlyph
        iconOnly
        state={state}
        size={size / 2}
        color={disabled && !active ? palette.onDisabled : color}
      />
    </Tile>
  );
}
