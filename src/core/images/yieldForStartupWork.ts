import { runWhenIdle } from '../../platform/idle';

/** Lets long start-up work give way to the interface between its stages. */
export function yieldForStartupWork(): Promise<void> {
  return new Promise((resolve) => {
    runWhenIdle(resolve, 2000);
  });
}
