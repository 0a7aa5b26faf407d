import { readdirSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { ANDROID_VALUES, exportApp } from '../exportApp';
import { ownFolder, runAlone } from '../steps';
import type { Measure } from './kit/bench';

export const measure: Measure = async () => {
  const build = ownFolder('android');
  // As in a release, the debug tables go into a source map and not into the bytecode.
  await runAlone(exportApp('android', build, ANDROID_VALUES, ['--source-maps']));
  const folder = join(build, '_expo/static/js/android');
  const files = readdirSync(folder).filter((file) => file.endsWith('.hbc'));
  if (files.length === 0) throw new Error('The export holds no bytecode.');
  const bytes = files.reduce((sum, file) => sum + statSync(join(folder, file)).size, 0);
  return [{ name: 'bytecode of a release', value: bytes / 1e6, unit: 'MB', goal: 8.7 }];
};
