// Figures to compare within one run, since machines differ: a table, and JSON in bench-output/.
// Each `bench/*.bench.ts` adds its own; `npm run bench -- chat` runs those whose name begins so.
import { mkdirSync, readdirSync, writeFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import type { Figure, Measure } from './bench/kit/bench';
import { Workshop } from './bench/kit/Workshop';
import { root } from './steps';

const folder = resolve(__dirname, 'bench');
const ENDING = '.bench.ts';

/**
 * Names are matched by their beginning, so "chat" picks chatConversation; no names pick
 * everything. One name without a match ends the run with code 2 before anything is measured.
 */
function chosenSubjects(names: string[]): string[] {
  const all = readdirSync(folder)
    .filter((file) => file.endsWith(ENDING))
    .map((file) => file.slice(0, -ENDING.length))
    .sort();
  const unknown = names.find((name) => !all.some((subject) => subject.startsWith(name)));
  if (unknown) {
    console.error(`Nothing measures "${unknown}". There are: ${all.join(', ')}.`);
    process.exit(2);
  }
  return all.filter(
    (subject) => names.length === 0 || names.some((name) => subject.startsWith(name)),
  );
}

/**
 * Whole numbers and values from 100 up lose their decimals: 8.5 is shown as 8.50 and 123.4 as 123.
 * A value equal to its goal counts as ABOVE.
 */
function line({ name, value, unit, goal }: Figure): string {
  const shown = value.toFixed(Number.isInteger(value) || value >= 100 ? 0 : 2);
  const verdict = goal === undefined ? '' : `${value < goal ? 'below' : 'ABOVE'} ${goal}`;
  return `${shown.padStart(9)} ${unit.padEnd(8)} ${verdict.padEnd(11)} ${name}`;
}

async function main() {
  const workshop = new Workshop();
  const figures: Record<string, Figure[]> = {};
  for (const subject of chosenSubjects(process.argv.slice(2))) {
    try {
      // Loaded inside the try, so a subject that cannot even be loaded does not stop the others.
      const { measure }: { measure: Measure } = require(join(folder, subject + ENDING));
      const measured = await workshop.run(measure);
      figures[subject] = measured;
      console.log(`\n${subject}\n${measured.map(line).join('\n')}`);
    } catch (error) {
      // The others are still worth their time.
      console.error(`\n${subject} failed:`, error);
      // Sets the code without leaving, so the remaining subjects still run and the JSON is
      // written. A failed subject is missing from it.
      process.exitCode = 1;
    }
  }
  await workshop.close();

  mkdirSync(resolve(root, 'bench-output'), { recursive: true });
  const at = new Date().toISOString();
  // Colons and dots are replaced for the file name: 03:04:05.678Z becomes 03-04-05-678Z.
  const file = resolve(root, 'bench-output', `${at.replace(/[:.]/g, '-')}.json`);
  writeFileSync(file, `${JSON.stringify({ at, figures }, null, 2)}\n`);
  console.log(`\n${file}`);
}

void main();
