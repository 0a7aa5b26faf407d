// Starts the Android bundle in a context of its own, with the fake native side beneath it.
import { createHash, randomFillSync } from 'node:crypto';
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { type Context, createContext, Script } from 'node:vm';
import { SCRIPTS } from '../scripts/exportApp';
import type { Device } from './device';
import type { Inside, Outside } from './inside/outside';
import type { NativeSide } from './nativeSide';
import type { PhoneTime } from './PhoneTime';

export type World = Pick<Outside, 'send' | 'connect' | 'report' | 'log'> & {
  readonly device: Device;
  readonly time: PhoneTime;
};

const nativeScripts = new WeakMap<NativeSide, Script>();

function nativeScript(native: NativeSide): Script {
  const script = nativeScripts.get(native) ?? new Script(native.script, { filename: 'native.js' });
  nativeScripts.set(native, script);
  return script;
}

const apps = new Map<string, Script>();

/** Compiled once: starts of the same app share what the engine has made of it. */
function appScript(build: string): Script {
  const folder = join(build, SCRIPTS);
  const file = readdirSync(folder).find((name) => name.endsWith('.js'));
  if (!file) throw new Error(`${folder} holds no plain script.`);
  const script =
    apps.get(build) ?? new Script(readFileSync(join(folder, file), 'utf8'), { filename: 'app.js' });
  apps.set(build, script);
  return script;
}

/** What is to run, and what may be put beside it before it does. */
export interface AppParts {
  /** Folder of the Android export, as plain script. */
  readonly build: string;
  readonly native: NativeSide;
  readonly prepare?: (context: Context) => void;
}

export function startApp({ build, native, prepare }: AppParts, world: World): Inside {
  const outside: Outside = {
    ...world,
    surface: native.surface,
    asset(hash) {
      const file = join(build, 'assets', hash);
      return existsSync(file) ? readFileSync(file) : null;
    },
    toBase64: (bytes) => Buffer.from(bytes).toString('base64'),
    toText: (bytes) => Buffer.from(bytes).toString('utf8'),
    toBytes: (text, encoding) => Buffer.from(text, encoding),
    sha256: (bytes) => createHash('sha256').update(bytes).digest(),
    random: (bytes) => randomFillSync(bytes),
  };
  const context = createContext({ outside, TextEncoder });
  nativeScript(native).runInContext(context);
  prepare?.(context);
  appScript(build).runInContext(context);
  return (context as unknown as { inside: Inside }).inside;
}
