// How the native side speaks to the app, and whether the app is in front.
import { device, time } from './outside';

type Emitter = { emit(event: string, ...payload: unknown[]): void };

interface CallableModules {
  RCTDeviceEventEmitter?: () => Emitter;
  AppRegistry?: () => {
    runApplication(name: string, how: object): void;
    unmountApplicationComponentAtRootTag(root: number): void;
  };
}

export const callable: CallableModules = {};

export const emit = (event: string, ...payload: unknown[]) =>
  callable.RCTDeviceEventEmitter?.().emit(event, ...payload);

export const appState = {
  current: 'active' as 'active' | 'background',
  /** Players and recorders pause and go on with the app. */
  followers: new Set<(state: 'active' | 'background') => void>(),
};

function setAppState(state: typeof appState.current): void {
  if (appState.current === state) return;
  appState.current = state;
  for (const follow of [...appState.followers]) follow(state);
  emit('appStateDidChange', { app_state: state });
}

export const background = () => setAppState('background');
export const foreground = () => setAppState('active');

/** Something else is in front while a person decides: a question, a picker, another app. */
export function inFront<Result>(decide: () => Result): Promise<Result> {
  background();
  return new Promise((done, fail) => {
    time.schedule(() => {
      // The result comes with the activity's, just before it is in front again.
      try {
        done(decide());
      } catch (error) {
        fail(error);
      }
      foreground();
    }, device.thinkingMs);
  });
}
