import type { PageLife } from '../conversation/pageLife';

/** Holds until the page leaves the front for the first time; coming back does not renew it. */
export function mediaOwner(life: PageLife): () => boolean {
  const { epoch } = life.getSnapshot();
  return () => life.isShown() && life.getSnapshot().epoch === epoch;
}
