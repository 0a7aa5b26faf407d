export type TextTarget =
  { readonly kind: 'content' } | { readonly kind: 'caption' | 'alt'; readonly photoId: string };

/** The composer's page, and what is open over it. */
export interface ComposerView {
  readonly stage: 'compose' | 'photos' | 'review';
  readonly sheet: 'visibility' | 'place' | null;
  readonly editedPhoto: string | null;
  readonly editedText: TextTarget | null;
  readonly asksToDiscard: boolean;
}

export const FIRST_VIEW: ComposerView = {
  stage: 'compose',
  sheet: null,
  editedPhoto: null,
  editedText: null,
  asksToDiscard: false,
};

/** What one step back changes; null when it leaves the composer. */
export function stepBack(view: ComposerView, isEmpty: boolean): Partial<ComposerView> | null {
  if (view.sheet) return { sheet: null };
  if (view.editedPhoto) return { editedPhoto: null };
  if (view.editedText) return { editedText: null };
  if (view.stage !== 'compose') return { stage: 'compose' };
  return isEmpty ? null : { asksToDiscard: true };
}

/** Never true where `stepBack` leaves: the held exit would become another step back, without end. */
export const holdsRemoval = (view: ComposerView, isEmpty: boolean): boolean =>
  stepBack({ ...view, sheet: null }, isEmpty) !== null;
