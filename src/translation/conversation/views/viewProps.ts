import type { LanguageCode } from '../../../core/i18n/languageProfile';
import type { PlaybackDisplayState } from '../../../design/playback/playbackState';
import type { TranslationSide } from '../../jobs/translationTypes';
import type { ConversationEntry } from '../conversationEntry';

type OnSide = (entry: ConversationEntry, side: TranslationSide) => unknown;

export interface PairActions {
  readonly onToggleSelection: (entry: ConversationEntry) => void;
  readonly onCopy: (text: string) => void;
  /** The favourite button follows the promise it returns. */
  readonly onFavorite: OnSide;
  readonly onPlay: OnSide;
  readonly onRetry: (entry: ConversationEntry) => void;
  readonly onRetryAudio: OnSide;
}

export interface HistoryProps extends PairActions {
  /** Of the interface. */
  readonly language: LanguageCode;
  /** Oldest first. */
  readonly entries: readonly ConversationEntry[];
  readonly loading: boolean;
  readonly historyFetching: boolean;
  readonly historyReadError: unknown;
  readonly historyError: boolean;
  readonly hasMore: boolean;
  readonly loadingMore: boolean;
  readonly loadMoreError: boolean;
  /** Side keys, like the two below. */
  readonly favoriteBusyIds: readonly string[];
  readonly audioBusyIds: readonly string[];
  readonly playbackOwnerId: string | null;
  readonly playbackState: PlaybackDisplayState;
  readonly selectedIds: readonly string[];
  readonly deleting: boolean;
  readonly onLoadMore: () => unknown;
}

export interface ComposerProps {
  readonly language: LanguageCode;
  readonly target: LanguageCode;
  readonly draft: string;
  /** In code points. */
  readonly inputLimit: number | undefined;
  readonly canSend: boolean;
  readonly sending: boolean;
  readonly rulesLoading: boolean;
  readonly rulesFetching: boolean;
  readonly rulesReadError: unknown;
  readonly rulesError: boolean;
  readonly feedback: string | undefined;
  readonly feedbackError: boolean;
  readonly onDraft: (text: string) => void;
  readonly onSend: () => void;
}

export interface ConversationViewProps extends HistoryProps, ComposerProps {
  readonly onExitSelection: () => void;
  readonly onDeleteSelected: () => void;
  readonly onBack: () => void;
  readonly onSwap: () => void;
}
