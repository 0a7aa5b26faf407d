// Opens screens without a path of taps, through the navigation that React keeps for itself.
import type { ViewNode } from './inside/react/views';

interface Route {
  readonly name: string;
  readonly params?: object | undefined;
}

interface Container {
  getCurrentRoute(): Route | undefined;
  getRootState(): { readonly routes: readonly Route[] };
  resetRoot(state: { index: number; routes: readonly Route[] }): void;
  navigate(name: string, params?: object): void;
}

interface Fiber {
  readonly return: Fiber | null;
  readonly child: Fiber | null;
  readonly sibling: Fiber | null;
  readonly stateNode: { readonly current?: Fiber } | null;
  readonly memoizedProps: { readonly value?: Partial<Container> } | null;
}

function containerBelow(first: Fiber | null): Container | null {
  for (let fiber = first; fiber; fiber = fiber.sibling) {
    const value = fiber.memoizedProps?.value;
    if (value?.getCurrentRoute && value.resetRoot) return value as Container;
    const inner = containerBelow(fiber.child);
    if (inner) return inner;
  }
  return null;
}

export interface Navigation {
  /** The name of the innermost route; empty while nothing is open. */
  route(): string;
  /** The names of the routes that lie on each other. */
  routes(): string[];
  /** Puts a screen right above the first. */
  open(name: string, params?: object): void;
  /** Puts a screen on top of the others. */
  push(name: string, params?: object): void;
}

export function navigationOf(views: readonly ViewNode[]): Navigation {
  let top = (views[0]?.handle ?? null) as Fiber | null;
  while (top?.return) top = top.return;
  const container = containerBelow(top?.stateNode?.current ?? top);
  const opened = () => {
    if (!container) throw new Error('Nothing is open yet.');
    return container;
  };
  return {
    route: () => container?.getCurrentRoute()?.name ?? '',
    routes: () => (container?.getRootState().routes ?? []).map(({ name }) => name),
    open(name, params) {
      const [first = { name }] = opened().getRootState().routes;
      const isFirst = name === first.name;
      const routes = isFirst ? [first] : [first, { name, params }];
      opened().resetRoot({ index: routes.length - 1, routes });
      if (isFirst) opened().navigate(name, params);
    },
    push: (name, params) => opened().navigate(name, params),
  };
}
