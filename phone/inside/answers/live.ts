// The modules as the app has them, for answers that send events or hand out objects.
import type { NativeModule, SharedObject } from '../expo/emitter';

type LiveModule = NativeModule & Record<string, new (...given: unknown[]) => SharedObject>;

const global = globalThis as unknown as { expo: { modules: Record<string, LiveModule> } };

export function live(name: string): LiveModule {
  const module = global.expo.modules[name];
  if (!module) throw new Error(`The packages have no ${name}.`);
  return module;
}
