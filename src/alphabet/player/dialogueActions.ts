/*
 * Names what a user can do in the dialogue player and its decompose view, and shapes the record
 * that carries such an action to a callback. The name type is derived from the two tables, so an
 * entry added to either is accepted at once.
 */
import type { DecomposeEntry, DialogueGroup, DialogueLineItem } from './dialogueRecords';

export const DIALOGUE_ACTIONS = {
  back: 'DialogueScreen.navigation.goBack.1',
  play: 'DialogueScreen.onPress-6.7',
  decompose: 'DialogueScreen.setDecomposeId.5',
  favorite: 'DialogueScreen.handleFavoriteToggle.9',
  group: 'DialogueScreen.onPress-2.3',
} as const;

export const DECOMPOSE_ACTIONS = {
  systemBack: 'DecomposeModal.popFrame.1',
  back: 'DecomposeModal.popFrame.2',
  close: 'DecomposeModal.onClose.3',
  hearWord: 'DecomposeModal.onPress-4.5',
  openWord: 'DecomposeModal.pushFrame.6',
  hearSyllable: 'DecomposeModal.onPress-7.8',
  openSyllable: 'DecomposeModal.pushFrame.9',
  hearLetter: 'DecomposeModal.onPress-10.11',
  openLetter: 'DecomposeModal.pushFrame.12',
  play: 'DecomposeModal.play.13',
} as const;

/**
 * Gives the union of a table's values, not of its keys. It needs `as const` on the tables, without
 * which it would widen to string.
 */
type NamesOf<Table> = Table[keyof Table];

export interface DialogueAction {
  readonly name: NamesOf<typeof DIALOGUE_ACTIONS> | NamesOf<typeof DECOMPOSE_ACTIONS>;
  readonly values: readonly unknown[];
  readonly item?: DialogueLineItem | DialogueGroup | DecomposeEntry | undefined;
}

export type OnDialogueAction = (action: DialogueAction) => void;
