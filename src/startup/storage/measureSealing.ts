import { createInMemorySecureStorage } from '../../core/storage/secureStorage';
import { createSnapshotStorage } from './snapshotStorage';

interface SealingTimes {
  /** The longest time for which nothing else could run. */
  readonly longestBlockMs: number;
  readonly totalMs: number;
}

/** For the bench: writes a text to an encrypted store in memory and reads it back. */
export async function measureSealing(text: string): Promise<SealingTimes> {
  const storage = createSnapshotStorage(
    createInMemorySecureStorage(),
    createInMemorySecureStorage(),
    undefined,
    { namespace: 'bench', maxBytes: 4 * text.length, strict: true },
  );
  const started = performance.now();
  let last = started;
  let longestBlockMs = 0;
  function beat(): void {
    const now = performance.now();
    longestBlockMs = Math.max(longestBlockMs, now - last);
    last = now;
  }
  const heart = setInterval(beat, 1);
  try {
    await storage.write(text);
    if ((await storage.read()) !== text) throw new Error('The text did not come back as it was');
  } finally {
    clearInterval(heart);
  }
  beat();
  return { longestBlockMs, totalMs: last - started };
}
