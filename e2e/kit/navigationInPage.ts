// Runs in the page. Many routes have no address, so the app's own navigator is taken out of React's tree.

export interface Navigation {
  getCurrentRoute(): { name: string; key: string; params?: object } | undefined;
  getRootState(): { routes: { name: string; key: string }[] };
  navigate(name: string, params?: object): void;
  resetRoot(state: { index: number; routes: object[] }): void;
}

interface Fiber {
  readonly child: Fiber | null;
  readonly sibling: Fiber | null;
  readonly stateNode: { readonly current?: Fiber } | null;
  readonly memoizedProps?: { readonly value?: Partial<Navigation> } | null;
}

function navigationIn(first: Fiber | null | undefined): Navigation | null {
  for (let fiber = first; fiber; fiber = fiber.sibling) {
    const value = fiber.memoizedProps?.value;
    const found = value?.getCurrentRoute ? (value as Navigation) : navigationIn(fiber.child);
    if (found) return found;
  }
  return null;
}

/** Null while the app shows no screens. */
export function navigation(): Navigation | null {
  const root = document.getElementById('root');
  const key = Object.keys(root ?? {}).find((name) => name.startsWith('__reactContainer'));
  const top: Fiber | null = root && key ? Reflect.get(root, key) : null;
  return navigationIn(top?.stateNode?.current);
}
