// Looks over the shoulder of the bundle's own module system.
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { type Context, runInContext } from 'node:vm';

interface SnapshotStore {
  read(): Promise<string | null>;
}

export interface WatchedModules {
  /** Which ones have run, by their places in the bundle. */
  ran(): number[];
  /** How many there are. */
  count(): number;
  /** The function of that name, out of the module that declares it. */
  find(name: string): () => SnapshotStore;
}

/** Runs before the bundle, which then defines its modules through this. */
const WATCHING = `(() => {
  const ran = new Set();
  const sources = new Map();
  let define;
  Object.defineProperty(globalThis, '__d', {
    set(given) {
      define = given;
    },
    get: () =>
      define &&
      ((source, id, ...rest) => {
        const place = sources.size;
        sources.set(id, source);
        const run = (...given) => {
          ran.add(place);
          return source(...given);
        };
        define(run, id, ...rest);
      }),
  });
  return {
    ran: () => [...ran],
    count: () => sources.size,
    find(name) {
      const declares = ([, source]) => source.toString().includes('function ' + name + '(');
      return __r([...sources].find(declares)[0])[name];
    },
  };
})()`;

export const watchModules = (context: Context): WatchedModules => runInContext(WATCHING, context);

/** The files of all modules, in the bundle's order, which is that of the source map. */
export function moduleFiles(modules: WatchedModules, scripts: string): string[] {
  const map = readdirSync(scripts).find((file) => file.endsWith('.js.map')) ?? '';
  const { sources }: { sources: string[] } = JSON.parse(readFileSync(join(scripts, map), 'utf8'));
  return sources.slice(-modules.count());
}
