import type { PlaybackState } from '../../core/audio/playbackRules';

export interface DialogueLineItem {
  readonly id: string;
  readonly content_id: string;
  readonly lao: string;
  readonly chinese?: string | undefined;
  readonly phonetic?: string | undefined;
  readonly hasAudio: boolean;
  readonly canDecompose: boolean;
  /** The speaker's name, or in a list of expressions their kind. */
  readonly roleLabel?: string | undefined;
  readonly roleMarker?: string | undefined;
  readonly right: boolean;
}

export interface DialogueGroup {
  readonly id: string;
  readonly name: string;
}

export interface DecomposeEntry {
  readonly content_id?: string;
  readonly lao: string;
  readonly phonetic?: string;
  readonly chinese?: string;
  readonly description?: string;
  readonly hasAudio?: boolean;
}

export interface DecomposeModalView {
  readonly visible: boolean;
  /** The levels opened before this one. */
  readonly stack: readonly unknown[];
  /** Sentence, word, syllable or letter. */
  readonly level: 1 | 2 | 3 | 4;
  readonly isLoading: boolean;
  readonly tree?: Pick<DecomposeEntry, 'lao' | 'phonetic' | 'chinese'> | undefined;
  readonly words: readonly DecomposeEntry[];
  readonly curWord?: DecomposeEntry | undefined;
  readonly syllables: readonly DecomposeEntry[];
  readonly curSyl?: DecomposeEntry | undefined;
  readonly letters: readonly DecomposeEntry[];
  readonly curLetter?: DecomposeEntry | undefined;
}

export interface DialoguePlayerView {
  readonly currentGroup?: DialogueGroup | undefined;
  readonly categoryName: string;
  readonly groupList: readonly DialogueGroup[];
  readonly activePageId: string;
  readonly itemsLoading: boolean;
  readonly list: readonly DialogueLineItem[];
  /** The line that is audible. */
  readonly playingId?: string | undefined;
  /** The line that holds the player, also while it loads, is paused or has failed. */
  readonly activeAudioId?: string | undefined;
  readonly audioState?: PlaybackState | undefined;
  readonly audioBuffering: boolean;
  /** What was pressed has yet to begin to load; there is nothing to pause. */
  readonly starting?: boolean | undefined;
  readonly favSet: ReadonlySet<string>;
  /** Without it there is no player bar. */
  readonly onPlayAll?: (() => void) | undefined;
  readonly onSkipQueue?: (() => void) | undefined;
  readonly queueIndex?: number | undefined;
  /** "unavailable", "expired", or any other text for a failure. */
  readonly queueWaitingReason?: string | undefined;
  readonly audioCurrentTimeSeconds?: number | undefined;
  readonly audioDurationSeconds?: number | undefined;
  readonly decomposition?: DecomposeModalView | undefined;
}
