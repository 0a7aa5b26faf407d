// Figures to compare within one run, since machines differ: a table, and JSON in bench-output/.
import { mkdirSync, readdirSync, statSync, writeFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { measureBrowser } from './bench/browser';
import { measureCore } from './bench/core';
import type { Figure } from './bench/figure';
import { exportApp } from './exportApp';
import { root, runTogether } from './steps';
import { planWebBuild } from './webBuild';

function bytecodeSize(): Figure {
  const folder = resolve(root, 'dist/android/_expo/static/js/android');
  const bytes = readdirSync(folder).map((file) => statSync(join(folder, file)).size);
  const value = bytes.reduce((sum, size) => sum + size, 0) / 1e6;
  return { name: 'Android bytecode', value, unit: 'MB', goal: 7 };
}

async function main() {
  const web = planWebBuild();
  const android = exportApp('android', 'dist/android', {});
  const results = await runTogether(web ? [android, web.step] : [android]);
  const failed = results.find((result) => result.code !== 0);
  if (failed) {
    console.error(failed.output);
    process.exit(1);
  }
  web?.finish();
  const figures = [bytecodeSize(), ...(await measureCore()), ...(await measureBrowser())];

  mkdirSync(resolve(root, 'bench-output'), { recursive: true });
  const at = new Date().toISOString();
  const file = resolve(root, 'bench-output', `${at.replace(/[:.]/g, '-')}.json`);
  writeFileSync(file, `${JSON.stringify({ at, figures }, null, 2)}\n`);

  const width = Math.max(...figures.map(({ name }) => name.length));
  for (const { name, value, unit, goal } of figures) {
    const shown = `${value >= 100 ? value.toFixed(0) : value.toFixed(2)} ${unit}`.padStart(10);
    const verdict = goal === undefined ? '' : `  ${value < goal ? 'below' : 'ABOVE'} ${goal}`;
    console.log(`${name.padEnd(width)}  ${shown}${verdict}`);
  }
  console.log(`\n${file}`);
}

void main();
