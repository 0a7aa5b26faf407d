// Writes every Lao text of the app beside its Chinese one, for whoever reads Lao.
import { readdirSync, writeFileSync } from 'node:fs';
import { dirname, resolve, sep } from 'node:path';
import { API } from 'typescript/sync';
import { root } from './steps';
import { constantsOf, textPairs } from './textPairs';

const TEST_CODE = /\.test\.tsx?$|\/testing(\.tsx?$|\/)|Testing\.tsx?$/;
const TABLE = 'texts.csv';

const cell = (text: string) => `"${text.replaceAll('"', '""')}"`;

const api = new API({ cwd: root });
const files = readdirSync(resolve(root, 'src'), { recursive: true, encoding: 'utf8' })
  .map((name) => `src/${name.replaceAll(sep, '/')}`)
  .filter((name) => /\.tsx?$/.test(name) && !TEST_CODE.test(name))
  .sort()
  .map((name) => ({ name, source: api.createSourceFileFromFile(resolve(root, name)).sourceFile }));

// A table of one language may stand in a file of its own, beside the other's.
const tablesBeside = (file: string) =>
  files
    .filter(({ name }) => dirname(name) === dirname(file))
    .flatMap(({ source }) => constantsOf(source));
const rows = files.flatMap(({ name, source }) => {
  return textPairs(source, tablesBeside(name)).map(({ position, chinese, lao }) => {
    const line = source.text.slice(0, position).split('\n').length;
    return [`${name}:${line}`, chinese, lao].map(cell).join(',');
  });
});
api.close();

// Spreadsheets take a file without the mark for Latin text.
const mark = '\ufeff';
writeFileSync(resolve(root, TABLE), `${mark}place,中文,ລາວ\n${rows.join('\n')}\n`);
console.log(`${rows.length} texts in ${TABLE}`);
