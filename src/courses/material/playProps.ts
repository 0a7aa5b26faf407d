import type {
  PlaybackDisplayState,
  PlaybackPresentation,
} from '../../design/playback/playbackState';
import type { DialogueItem, LessonMaterial } from '../../learning/content/lessonRecords';
import type { KeyedSound } from '../../learning/data/keyedPlayer';

/** A screen has one player; its cards show that player's state and report presses. */
export interface PlayProps extends KeyedSound {
  readonly onPlay: (material: LessonMaterial, key: string) => void;
  readonly onRelease: () => void;
}

export interface DialoguePlayProps {
  /** Without a line: the whole dialogue. */
  readonly onPlayDialogue?: ((item: DialogueItem, key: string, line?: number) => void) | undefined;
  readonly playingDialogue?: string | null | undefined;
}

export const hasSound = (material: Pick<LessonMaterial, 'audio'> | null | undefined): boolean =>
  material?.audio.status === 'available';

export const stateOf = (
  { playingKey, audioState }: PlayProps,
  key: string,
): PlaybackDisplayState => (playingKey === key ? audioState : 'idle');

/** What a control that speaks a material shows. Lao has no idle label but the kit's. */
export function pronouncing(
  state: PlaybackDisplayState,
  isLao: boolean,
  objectLabel?: string,
): PlaybackPresentation {
  return { state, objectLabel, restartOnResume: true, idleLabel: isLao ? undefined : '播放发音' };
}
