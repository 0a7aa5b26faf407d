import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { buildSync } from 'esbuild';
import { makeNativeSide } from '../../../phone/makeNativeSide';
import { exportAndroidScript } from '../../exportApp';
import { ownFolder, programStep, runAlone } from '../../steps';

/** As on the phone: no JIT, compiled code stays, and everything counts that one core does. */
const ENGINE = [
  '--jitless',
  '--no-flush-bytecode',
  '--single-threaded',
  '--expose-gc',
  '--no-warnings',
];

/** What all programs that measure script work need. */
export interface Given {
  /** Folder of the Android export. */
  readonly app: string;
  readonly native: string;
  /** Where the result goes. */
  readonly out: string;
}

/** The app for a fake phone, in a folder that has room for more. */
export async function exportPhone(): Promise<{ folder: string; given: Given }> {
  const folder = ownFolder('phone');
  const [app = '', native = '', out = ''] = ['app', 'native.json', 'out.json'].map((name) =>
    join(folder, name),
  );
  await runAlone(exportAndroidScript(app, ['--source-maps']));
  makeNativeSide(native);
  return { folder, given: { app, native, out } };
}

/** The result of a program of the kit, which `scriptWork.ts` helps to measure. */
export async function runWithoutJit<Work extends Given, Result>(
  name: string,
  work: Work,
): Promise<Result> {
  const program = `${work.out}.${name}.js`;
  buildSync({
    entryPoints: [join(__dirname, `${name}.ts`)],
    bundle: true,
    platform: 'node',
    outfile: program,
  });
  await runAlone(
    programStep('fake phone', process.execPath, [...ENGINE, program, JSON.stringify(work)]),
  );
  return JSON.parse(readFileSync(work.out, 'utf8'));
}
