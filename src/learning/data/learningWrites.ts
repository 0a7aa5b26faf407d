import { createListeners } from '../../core/state/store';

const listeners = createListeners();

/** For whoever holds on to reads that a person's learning makes out of date. */
export const learningWrites = { subscribe: listeners.subscribe };

/** Tells of a write when it is over. One that failed may have been applied all the same. */
export const announced = <Answer>(write: Promise<Answer>): Promise<Answer> =>
  write.finally(() => listeners.notify());
