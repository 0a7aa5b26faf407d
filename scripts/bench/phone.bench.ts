import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { buildSync } from 'esbuild';
import { makeNativeSide } from '../../phone/makeNativeSide';
import { servePhone } from '../../phone/servePhone';
import { exportAndroidFile, exportAndroidScript } from '../exportApp';
import { ownFolder, programStep, runAlone } from '../steps';
import type { Measure } from './kit/bench';
import type { PhoneWork } from './kit/phoneWork';

/** As on the phone: no JIT, compiled code stays, and everything counts that one core does. */
const ENGINE = [
  '--jitless',
  '--no-flush-bytecode',
  '--single-threaded',
  '--expose-gc',
  '--no-warnings',
];

export const measure: Measure = async () => {
  const folder = ownFolder('phone');
  const [app, smallest] = [join(folder, 'app'), join(folder, 'smallest')];
  await runAlone(exportAndroidScript(app, ['--source-maps']));
  await runAlone(exportAndroidFile('scripts/bench/SmallestApp.tsx', smallest));
  const native = join(folder, 'native.json');
  makeNativeSide(native);
  const program = join(folder, 'phoneWork.js');
  buildSync({
    entryPoints: [join(__dirname, 'kit/phoneWork.ts')],
    bundle: true,
    platform: 'node',
    outfile: program,
  });
  // The backend works in this process, so that only the phone's work is measured.
  const server = await servePhone();
  const work: PhoneWork = {
    app,
    smallest,
    native,
    server: server.url,
    out: join(folder, 'out.json'),
  };
  try {
    await runAlone(
      programStep('fake phone', process.execPath, [...ENGINE, program, JSON.stringify(work)]),
    );
  } finally {
    await server.close();
  }
  return JSON.parse(readFileSync(work.out, 'utf8'));
};
