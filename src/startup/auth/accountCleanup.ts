import { createLogger } from '../../core/logging/logger';

const log = createLogger('account-cleanup');
const steps: (() => unknown)[] = [];

/** For data of the account that lives above this layer: cleared first, in the order registered. */
export function registerAccountCleanup(step: () => unknown): () => void {
  steps.push(step);
  return () => {
    const index = steps.indexOf(step);
    if (index >= 0) steps.splice(index, 1);
  };
}

/** Starts every step; one that fails keeps no other account data alive. */
export function runAccountCleanup(): void {
  for (const step of [...steps]) startCleaning(step);
}

/** Runs one step of a clean-up that must go on whatever becomes of it. */
export async function startCleaning(step: () => unknown): Promise<void> {
  try {
    await step();
  } catch (error) {
    log.error('account data could not be cleared', { error: String(error) });
  }
}
