import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import type { FullConfig } from '@playwright/test';
import { makeNativeSide } from './makeNativeSide';

/** Before the flows of a run, which find the result by its name. */
export default function prepare({ projects }: FullConfig): void {
  const folder = projects[0]?.outputDir ?? '';
  mkdirSync(folder, { recursive: true });
  process.env.PHONE_NATIVE = join(folder, 'native.json');
  makeNativeSide(process.env.PHONE_NATIVE);
}
