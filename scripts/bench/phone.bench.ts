/*
 * Exports the app and a minimal one for Android, starts a backend, and hands both exports and the
 * backend's address to `runWithoutJit`, whose figures become the result.
 */
import { join } from 'node:path';
import { servePhone } from '../../phone/servePhone';
import { exportAndroidFile } from '../exportApp';
import { runAlone } from '../steps';
import type { Figure, Measure } from './kit/bench';
import type { PhoneWork } from './kit/phoneWork';
import { exportPhone, runWithoutJit } from './kit/withoutJit';

export const measure: Measure = async () => {
  const { folder, given } = await exportPhone();
  const smallest = join(folder, 'smallest');
  await runAlone(exportAndroidFile('scripts/bench/SmallestApp.tsx', smallest));
  // The backend works in this process, so that only the phone's work is measured.
  const server = await servePhone();
  try {
    // The `await` matters: a bare `return` would run `finally` at once and close the server while
    // the phone's work still needs it.
    return await runWithoutJit<PhoneWork, Figure[]>('phoneWork', {
      ...given,
      smallest,
      server: server.url,
    });
  } finally {
    await server.close();
  }
};
