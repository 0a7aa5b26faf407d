import type { PlaybackController, PlaybackView } from '../../core/audio/playbackController';
import type { Observable } from '../../core/state/store';
import { isLinkExpired, playbackOf } from '../../learning/data/audioLink';
import type { ContentAudio } from '../../learning/data/material';

export interface GamePlayerPorts {
  readonly playback: Pick<
    PlaybackController,
    'getSnapshot' | 'subscribe' | 'load' | 'play' | 'pause' | 'release'
  >;
  readonly isVisible: () => boolean;
}

/** What a view makes of its playback. Its state changes with the clip, never with the position. */
export interface GamePlayer<State> extends Observable<State> {
  /** Holds the claim. */
  readonly stop: () => void;
  /** Called at every change of the playback. */
  readonly track: () => void;
}

/** As it comes with a record: a word may have none. */
export type Clip = ContentAudio | null | undefined;

export const isAvailable = (audio: Clip): boolean => audio?.status === 'available';

/** The address of a clip that is available and has not run out. */
export function freshUrlOf(audio: Clip): string | null {
  const link = playbackOf(audio);
  return link && !isLinkExpired(link) ? link.url : null;
}

export const shownState = ({ isBuffering, state }: PlaybackView): string =>
  isBuffering ? 'buffering' : state;

export const isActiveState = (state: string): boolean =>
  state === 'loading' || state === 'playing' || state === 'buffering';
