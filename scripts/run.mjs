// Every npm command comes through here, so that each works on a fresh clone: plain Node, no packages.
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';

const root = resolve(dirname(fileURLToPath(import.meta.url)), '..');
const stamp = resolve(root, 'node_modules/.quorvelin-lock');
const lock = createHash('sha256')
  .update(readFileSync(resolve(root, 'package-lock.json')))
  .digest('hex');

function run(command, args) {
  const { status, signal } = spawnSync(command, args, { cwd: root, stdio: 'inherit' });
  if (signal) process.exit(130);
  return status ?? 1;
}

if (!existsSync(stamp) || readFileSync(stamp, 'utf8') !== lock) {
  console.log('Installing packages …');
  const status = run('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error']);
  if (status !== 0) {
    console.error('The packages could not be installed. Is the npm registry reachable?');
    process.exit(status);
  }
  mkdirSync(dirname(stamp), { recursive: true });
  writeFileSync(stamp, lock);
}

const script = (file, ...args) =>
  run(process.execPath, [
    resolve(root, 'node_modules/tsx/dist/cli.mjs'),
    resolve(root, `scripts/${file}.ts`),
    ...args,
  ]);

const [task, ...rest] = process.argv.slice(2);
// The icon tables follow the icons that the sources use; nothing happens while they are up to date.
if (['start', 'test', 'dev', 'android'].includes(task)) {
  const status = script('symbols/generate');
  if (status !== 0) process.exit(status);
}
process.exit(script(task, ...rest));
