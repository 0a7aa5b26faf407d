import { type DependencyList, useLayoutEffect, useMemo, useSyncExternalStore } from 'react';
import type { Observable } from './store';

interface Controller<State> extends Observable<State> {
  /** The controller comes into use. In development this may follow a `dispose` once more. */
  readonly activate?: () => void;
  /** The controller was replaced, or its screen is gone. */
  readonly dispose?: () => void;
}

export function useStore<State>({ subscribe, getSnapshot }: Observable<State>): State {
  return useSyncExternalStore(subscribe, getSnapshot, getSnapshot);
}

/**
 * One controller for as long as the members of `scope` stay the same. `create` runs while drawing
 * and must start nothing: that is for `activate`.
 */
export function useController<Made extends Controller<unknown>>(
  create: () => Made,
  scope: DependencyList,
): [state: ReturnType<Made['getSnapshot']>, controller: Made] {
  // biome-ignore lint/correctness/useExhaustiveDependencies: the caller says what the scope is.
  const controller = useMemo(create, scope);
  // Before plain effects, which may already drive it, and before a late result can reach the old one.
  useLayoutEffect(() => {
    controller.activate?.();
    return () => controller.dispose?.();
  }, [controller]);
  return [useStore(controller) as ReturnType<Made['getSnapshot']>, controller];
}
