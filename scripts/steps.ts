import { type ChildProcess, spawn } from 'node:child_process';
import { rmSync } from 'node:fs';
import { resolve } from 'node:path';

export const root = resolve(__dirname, '..');

const bin = (name: string) => resolve(root, 'node_modules/.bin', name);

export interface Step {
  name: string;
  command: string;
  args: string[];
  env?: Record<string, string>;
}

export interface StepResult {
  step: Step;
  code: number;
  output: string;
}

export function step(
  name: string,
  command: string,
  args: string[],
  env: Record<string, string> = {},
): Step {
  return { name, command: bin(command), args, env };
}

/** A program that no package puts among the others. */
export const programStep = (name: string, command: string, args: string[]): Step => ({
  name,
  command,
  args,
});

const quiet = { CI: '1', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', NO_COLOR: '1' };

/** Ten times what the slowest step needs on a busy machine: whatever takes longer has got stuck. */
const LONGEST_MINUTES = 20;

// Every step leads a process group of its own, so that its helpers end with it.
const running = new Set<ChildProcess>();

function end(child: ChildProcess, signal: NodeJS.Signals): void {
  try {
    if (child.pid) process.kill(-child.pid, signal);
  } catch {
    // It has just ended by itself.
  }
}

function endAll(signal: NodeJS.Signals): void {
  for (const child of running) end(child, signal);
}

process.on('exit', () => endAll('SIGKILL'));
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) {
  process.once(signal, () => process.exit(130));
}

/** A place under dist/ that no other run knows, and that goes with this process. */
export function ownFolder(name: string): string {
  const folder = resolve(root, `dist/${name}-${process.pid}`);
  process.on('exit', () => rmSync(folder, { recursive: true, force: true }));
  return folder;
}

function run(current: Step): Promise<StepResult> {
  return new Promise((done) => {
    const child = spawn(current.command, current.args, {
      cwd: root,
      env: { ...process.env, ...quiet, ...current.env },
      stdio: ['ignore', 'pipe', 'pipe'],
      detached: true,
    });
    running.add(child);
    let output = '';
    const keep = (chunk: string) => {
      output += chunk;
    };
    child.stdout.setEncoding('utf8').on('data', keep);
    child.stderr.setEncoding('utf8').on('data', keep);
    const limit = setTimeout(() => {
      keep(`\nEnded: it still ran after ${LONGEST_MINUTES} minutes.\n`);
      end(child, 'SIGKILL');
    }, LONGEST_MINUTES * 60_000);
    const finish = (status: number | null, signal: NodeJS.Signals | null) => {
      clearTimeout(limit);
      running.delete(child);
      if (signal) keep(`\nEnded by ${signal}.\n`);
      done({ step: current, code: status ?? 1, output });
    };
    child.on('error', (error) => {
      keep(`${error.message}\n`);
      finish(1, null);
    });
    child.on('close', finish);
    // A helper that outlives its step may hold on to the pipes for ever.
    child.on('exit', (...how) => setTimeout(finish, 5000, ...how).unref());
  });
}

/** Runs steps side by side. The first failure ends the others and is the last of the results. */
export async function runTogether(steps: Step[]): Promise<StepResult[]> {
  const results: StepResult[] = [];
  let failed = false;
  await Promise.all(
    steps.map(async (current) => {
      const started = Date.now();
      const result = await run(current);
      if (failed) return;
      failed = result.code !== 0;
      results.push(result);
      const seconds = ((Date.now() - started) / 1000).toFixed(1);
      console.log(`${failed ? '✗' : '✓'} ${current.name} (${seconds} s)`);
      if (!failed) return;
      endAll('SIGTERM');
      setTimeout(endAll, 5000, 'SIGKILL').unref();
    }),
  );
  return results;
}

/** Runs one step, and throws what it said when it fails. */
export async function runAlone(only: Step): Promise<void> {
  const [result] = await runTogether([only]);
  if (result?.code !== 0) throw new Error(`${only.name} failed:\n\n${result?.output}`);
}
