import type { Page } from '@playwright/test';
import type { RootParams } from '../../src/navigation/routes/params';

interface Fiber {
  readonly return: Fiber | null;
  readonly memoizedProps?: { readonly value?: Record<string, unknown> } | null;
}

/** Over whichever is shown, opens a screen that no link leads to, as another feature's screen would. */
export async function openRoute<Name extends keyof RootParams>(
  page: Page,
  name: Name,
  params: RootParams[Name],
): Promise<void> {
  const route: unknown[] = [name, params];
  await page
    .getByRole('tab', { includeHidden: true })
    .first()
    .evaluate((element, route) => {
      const key = Object.keys(element).find((name) => name.startsWith('__reactFiber')) ?? '';
      let fiber: Fiber | null = Reflect.get(element, key);
      while (fiber && !fiber.memoizedProps?.value?.navigate) fiber = fiber.return;
      const navigate = fiber?.memoizedProps?.value?.navigate as (...values: unknown[]) => unknown;
      navigate(...route);
    }, route);
}
