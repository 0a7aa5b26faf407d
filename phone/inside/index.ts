// Runs before the app, in its context: puts everything in place that the app finds on a phone.
import { isRecording } from './answers/audio';
import { tapMessage } from './answers/messages';
import { left, resized } from './answers/reactAnswers';
import { reconnected, uuid } from './answers/system';
import { installEngine } from './engine';
import { background, callable, emit, foreground } from './events';
import { EventEmitter, NativeModule, SharedObject, SharedRef } from './expo/emitter';
import { expoModule } from './expo/modules';
import { type Inside, outside, surface } from './outside';
import { reactModule } from './react/modules';
import { scheduler } from './react/scheduler';
import { drawn, expoViewConfig, fabric, fire, hasView } from './react/views';

installEngine();

/** Looked up by name, and only then. */
const byName = <Value>(find: (name: string) => Value, names: readonly string[]) =>
  new Proxy({} as Record<string, Value>, {
    get: (_, name) => (typeof name === 'string' ? find(name) : undefined),
    has: (_, name) => names.includes(String(name)),
  });

const LOG_LEVELS = ['debug', 'info', 'warning', 'error'];
const ERROR = 3;
const MOST_OF_A_LINE = 500;

let window = 1;

const inside: Inside = {
  open() {
    const registry = callable.AppRegistry?.();
    if (drawn.has(window)) {
      registry?.unmountApplicationComponentAtRootTag(window);
      drawn.delete(window);
    }
    // React tells its roots by their last digit.
    window += 10;
    registry?.runApplication('main', { rootTag: window, initialProps: {}, fabric: true });
  },
  views: () => drawn.get(window) ?? [],
  touch: fire,
  send: emit,
  resized,
  reconnected,
  background,
  foreground,
  tapMessage,
  isRecording,
  timesLeft: () => left.times,
};

Object.assign(globalThis, {
  inside,
  RN$Bridgeless: true,
  RN$enableMicrotasksInReact: true,
  RN$registerCallableModule: (name: keyof typeof callable, create: () => never) => {
    callable[name] = create;
  },
  nativeLoggingHook: (text: string, level: number) => {
    if (level >= ERROR) outside.report('error on the log', text.slice(0, MOST_OF_A_LINE));
    else outside.log(LOG_LEVELS[level] ?? '', text);
  },
  nativeFabricUIManager: fabric,
  nativeRuntimeScheduler: scheduler,
  __nativeComponentRegistry__hasComponent: hasView,
  __turboModuleProxy: reactModule,
  nativeModuleProxy: byName(reactModule, Object.keys(surface.reactModules)),
  expo: {
    EventEmitter,
    NativeModule,
    SharedObject,
    SharedRef,
    modules: byName(expoModule, Object.keys(surface.expoModules)),
    getViewConfig: expoViewConfig,
    uuidv4: uuid,
  },
});
