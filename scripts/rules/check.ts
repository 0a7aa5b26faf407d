// Holds src/ to the import table and to what Hermes has. Arguments narrow it to folders of src/.
import { readdirSync, readFileSync } from 'node:fs';
import { resolve, sep } from 'node:path';
import { foldersOnCircles, IMPORT_TABLE } from './importTable';
import { sourceFaults } from './sourceRules';

const root = resolve(__dirname, '../..');
/**
 * The prefix is optional: chat and src/chat both end up as src/chat. Without arguments the list is
 * empty and the whole of src is read.
 */
const asked = process.argv.slice(2).map((folder) => `src/${folder.replace(/^src\//, '')}`);

/**
 * Paths are joined with forward slashes on every system, because sourceFaults takes the folder
 * from the second part between slashes.
 */
const faults = (asked.length > 0 ? asked : ['src']).flatMap((folder) =>
  readdirSync(resolve(root, folder), { recursive: true, encoding: 'utf8' })
    .filter((name) => /\.tsx?$/.test(name))
    .map((name) => `${folder.replace(/\/$/, '')}/${name.replaceAll(sep, '/')}`)
    .flatMap((file) => sourceFaults(file, readFileSync(resolve(root, file), 'utf8'))),
);
/**
 * Checked on each run, whichever folders were asked for.
 */
const circling = foldersOnCircles(IMPORT_TABLE);
if (circling.length > 0) faults.push(`The import table has a circle among ${circling.join(', ')}`);

for (const fault of faults) console.error(fault);
process.exitCode = faults.length > 0 ? 1 : 0;
