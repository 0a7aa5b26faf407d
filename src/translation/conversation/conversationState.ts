import type { LanguageCode } from '../../core/i18n/languageProfile';
import type { TextChooser } from '../../core/i18n/useText';
import { createStore, type Store } from '../../core/state/store';
import { accountMap } from '../../startup/auth/accountMap';
import { characterCount } from '../../ui/fields/textField';
import type { TranslationRule } from '../jobs/translationTypes';
import type { PairSources } from './conversationPairs';

interface ConversationState extends Pick<PairSources, 'submissions' | 'bookmarks' | 'removedIds'> {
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

const INITIAL_CONVERSATION: ConversationState = {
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

const conversations = accountMap<Store<ConversationState>>();

/** It outlives the screen, so that a text which is typed, on its way or failed is there on return. */
export function conversationOf(scopeKey: string): Store<ConversationState> {
  const known = conversations.get(scopeKey) ?? createStore(INITIAL_CONVERSATION);
  conversations.set(scopeKey, known);
  return known;
}

/** What a visit leaves to the next one: all that is not in the history yet. */
export const leftBehind = ({
  sending,
  submissions,
  draft,
  target,
}: ConversationState): ConversationState => ({
  ...INITIAL_CONVERSATION,
  sending,
  draft,
  target,
  submissions: submissions.filter(({ listed }) => !listed),
});

/** While pairs are selected or being deleted, nothing else is done with any. */
export const isSelecting = (state: ConversationState): boolean =>
  state.selectedIds.length > 0 || state.deleting;

/** The text is counted as typed, and sent trimmed. */
export function maySend(state: ConversationState, rule: TranslationRule | undefined): boolean {
  const { draft, sending } = state;
  if (sending || isSelecting(state) || !rule?.available || !rule.version) return false;
  return draft.trim() !== '' && characterCount(draft) <= (rule.inputMaxCodepoints ?? 0);
}
