import type { LanguageCode } from '../../core/i18n/languageProfile';
import type { TextChooser } from '../../core/i18n/useText';
import { characterCount } from '../../ui/fields/textField';
import type { TranslationRule } from '../jobs/translationTypes';
import type { PairSources } from './conversationPairs';

export interface ConversationState
  extends Pick<PairSources, 'submissions' | 'bookmarks' | 'removedIds'> {
  readonly target: LanguageCode;
  readonly draft: string;
  /** A failure, said above the input. */
  readonly message: ((text: TextChooser) => string) | null;
  readonly sending: boolean;
  /** Side keys. */
  readonly favoriteBusyIds: readonly string[];
  /** Side keys whose speech is being asked for again. */
  readonly retryingIds: readonly string[];
  /** In the order in which they were selected. */
  readonly selectedIds: readonly string[];
  readonly confirmingDelete: boolean;
  readonly deleting: boolean;
}

export const INITIAL_CONVERSATION: ConversationState = {
  target: 'lo',
  draft: '',
  message: null,
  sending: false,
  submissions: [],
  bookmarks: {},
  removedIds: [],
  favoriteBusyIds: [],
  retryingIds: [],
  selectedIds: [],
  confirmingDelete: false,
  deleting: false,
};

/** While pairs are selected or being deleted, nothing else is done with any. */
export const isSelecting = (state: ConversationState): boolean =>
  state.selectedIds.length > 0 || state.deleting;

/** The text is counted as typed, and sent trimmed. */
export function maySend(state: ConversationState, rule: TranslationRule | undefined): boolean {
  const { draft, sending } = state;
  if (sending || isSelecting(state) || !rule?.available || !rule.version) return false;
  return draft.trim() !== '' && characterCount(draft) <= (rule.inputMaxCodepoints ?? 0);
}
