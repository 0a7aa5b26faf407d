// Every npm command comes through here, so that each works on a fresh clone: plain Node, no packages.
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';

const root = resolve(dirname(fileURLToPath(import.meta.url)), '..');
const read = (file) => readFileSync(resolve(root, file), 'utf8');

function run(command, args) {
  const { status, signal } = spawnSync(command, args, { cwd: root, stdio: 'inherit' });
  if (signal) process.exit(130);
  return status ?? 1;
}

const { dependencies, devDependencies, engines } = JSON.parse(read('package.json'));

const numbers = (version) => version.match(/\d+/g).map(Number);
const [major, minor] = numbers(process.versions.node);
const [neededMajor, neededMinor] = numbers(engines.node);
if (major < neededMajor || (major === neededMajor && minor < neededMinor)) {
  console.error(
    `This needs Node.js ${neededMajor}.${neededMinor} or newer; here runs ${process.versions.node}.`,
  );
  process.exit(1);
}

// A package that is in one of the two files only must be noticed here, not by the next clone.
const wanted = createHash('sha256')
  .update(JSON.stringify([dependencies, devDependencies]))
  .update(read('package-lock.json'))
  .digest('hex');
const installed = 'node_modules/.quorvelin-packages';

if (!existsSync(resolve(root, installed)) || read(installed) !== wanted) {
  console.log('Installing packages …');
  const patience = ['--fetch-retries=5', '--fetch-retry-mintimeout=5000'];
  const quiet = ['--no-audit', '--no-fund', '--loglevel=error'];
  // The tools are needed whatever NODE_ENV says.
  const status = run('npm', ['ci', '--include=dev', ...patience, ...quiet]);
  if (status !== 0) {
    console.error('The packages could not be installed. The reason stands above.');
    process.exit(status);
  }
  writeFileSync(resolve(root, installed), wanted);
}

const script = (file, ...args) =>
  run(process.execPath, [
    resolve(root, 'node_modules/tsx/dist/cli.mjs'),
    resolve(root, `scripts/${file}.ts`),
    ...args,
  ]);

// The icon tables follow the icons that the sources use; nothing happens while they are up to date.
const status = script('symbols/generate');
if (status !== 0) process.exit(status);
const [task, ...rest] = process.argv.slice(2);
process.exit(script(task, ...rest));
