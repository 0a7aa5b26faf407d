import { type ChildProcess, spawn } from 'node:child_process';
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
  seconds: number;
}

export function step(
  name: string,
  command: string,
  args: string[],
  env: Record<string, string> = {},
): Step {
  return { name, command: bin(command), args, env };
}

const quiet = { CI: '1', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', FORCE_COLOR: '0' };

/** Runs steps side by side. The first failure ends the others and is the one that is told. */
export async function runTogether(steps: Step[]): Promise<StepResult[]> {
  const running = new Set<ChildProcess>();
  let failed = false;
  const results = await Promise.all(
    steps.map(
      (current) =>
        new Promise<StepResult | null>((done) => {
          const started = Date.now();
          const child = spawn(current.command, current.args, {
            cwd: root,
            env: { ...process.env, ...quiet, ...current.env },
            stdio: ['ignore', 'pipe', 'pipe'],
            detached: true,
          });
          running.add(child);
          let output = '';
          const keep = (chunk: Buffer) => {
            output += chunk.toString();
          };
          child.stdout.on('data', keep);
          child.stderr.on('data', keep);
          child.on('error', (error) => keep(Buffer.from(`${error.message}\n`)));
          child.on('close', (status) => {
            running.delete(child);
            if (failed) return done(null);
            const code = status ?? 1;
            const seconds = Math.round((Date.now() - started) / 100) / 10;
            console.log(`${code === 0 ? '✓' : '✗'} ${current.name} (${seconds} s)`);
            if (code !== 0) {
              failed = true;
              for (const other of running) {
                if (other.pid) process.kill(-other.pid, 'SIGTERM');
              }
            }
            done({ step: current, code, output, seconds });
          });
        }),
    ),
  );
  return results.filter((result) => result !== null);
}
