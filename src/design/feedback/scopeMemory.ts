import type { FeedbackScope } from './feedbackRules';
import type { FeedbackStore } from './feedbackStore';

/**
 * The scope of one screen, as a function to ask again after every change. While the screen is
 * focused that is the current scope. Afterwards it keeps its last one, which the store refuses;
 * a screen that was never focused for this account has none.
 */
export function createScopeMemory(
  store: Pick<FeedbackStore, 'getScope'>,
  routeKey: string | undefined,
): () => FeedbackScope | null {
  let last: FeedbackScope | null = null;
  return () => {
    const current = store.getScope();
    if (routeKey === undefined || routeKey === current.routeKey) last = current;
    else if (last?.ownerEpoch !== current.ownerEpoch) last = null;
    return last;
  };
}
