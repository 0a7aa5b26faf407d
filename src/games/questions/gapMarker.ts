import type { GameClozeMaterial, GameQuestion } from '../api/questionRecords';

const GAP = /_{2,}|\uff3f{2,}|…|\[\s*\]/;

export const hasGap = ({ context, prompt }: GameQuestion): boolean => GAP.test(context ?? prompt);

/** The gap sentence as sent, or as it can be read from a text with exactly one gap. */
export function clozeOf({ cloze, context, prompt }: GameQuestion): GameClozeMaterial | null {
  if (cloze) return cloze;
  const [before = '', after, ...more] = (context ?? prompt).split(GAP);
  if (after === undefined || more.length > 0) return null;
  return {
    before,
    after,
    meaning: typeof context === 'string' ? prompt : null,
    audioAvailable: false,
  };
}
