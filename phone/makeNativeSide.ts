import { writeFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { buildSync } from 'esbuild';
import type { NativeSide } from './nativeSide';
import { readSurface } from './surface/readSurface';

/** Made once for all phones of a run. */
export function makeNativeSide(file: string): void {
  const { outputFiles } = buildSync({
    entryPoints: [resolve(__dirname, 'inside/index.ts')],
    bundle: true,
    write: false,
    format: 'iife',
    target: 'es2022',
  });
  const side: NativeSide = { surface: readSurface(), script: outputFiles[0]?.text ?? '' };
  writeFileSync(file, JSON.stringify(side));
}
