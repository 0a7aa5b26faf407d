/*
 * Checks how the theme provider starts from storage, what a nested provider inherits, and that the
 * hook refuses to work without a provider. A fake storage records its calls, so the tests can also
 * tell when nothing was read or written.
 */
import { act, render, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { type ThemeContextValue, ThemeProvider, useTheme } from './ThemeProvider';

/**
 * Answers every key with the same id and only records writes; a written value is not read back.
 */
function memoryStore(themeId: string | null) {
  return {
    getString: jest.fn(async (_key: string) => themeId),
    setString: jest.fn(async (_key: string, _value: string) => undefined),
  };
}

const KEY = 'pivra.preferences.theme_id';

// The second column lists the expected writes. An id that is no longer offered is replaced and
// written back once; the current id, or none, causes no write.
test.each([
  ['midnight-blue', [[KEY, 'pivra-light']]],
  ['from-another-app', [[KEY, 'pivra-light']]],
  ['pivra-light', []],
  [null, []],
])('a phone that remembers %p starts with the one theme', async (stored, writes) => {
  const storage = memoryStore(stored);
  const wrapper = ({ children }: { children: ReactNode }) => (
    <ThemeProvider storage={storage}>{children}</ThemeProvider>
  );
  const { result } = renderHook(useTheme, { wrapper });
  expect(result.current.isHydrated).toBe(false);
  // Lets the promise of the storage read settle, and the state updates after it, before the next
  // check.
  await act(async () => {});
  expect(result.current).toMatchObject({ isHydrated: true, themeId: 'pivra-light' });
  expect(storage.setString.mock.calls).toEqual(writes);
});

function Reader({ read }: { read: (theme: ThemeContextValue) => void }) {
  read(useTheme());
  return null;
}

test('a nested provider takes over the colour theme, but not the card appearance', () => {
  const storage = memoryStore(null);
  const seen: Record<string, ThemeContextValue> = {};
  // Gives each reader a callback that files the theme of its latest render under a name.
  const see = (name: string) => (theme: ThemeContextValue) => {
    seen[name] = theme;
  };
  const tree = (
    <ThemeProvider
      initialThemeId="pivra-light"
      storage={storage}
      colorTheme="dating"
      cardAppearance="dark"
    >
      <Reader read={see('outer')} />
      <ThemeProvider initialThemeId="pivra-light" storage={storage}>
        <Reader read={see('inner')} />
      </ThemeProvider>
    </ThemeProvider>
  );
  const { rerender } = render(tree);
  const { outer, inner } = seen;
  // An initial id makes the provider ready on its first render, which is also why storage is never
  // read below.
  expect(outer).toMatchObject({ isHydrated: true, colorTheme: 'dating' });
  expect(outer?.colors.surface).toBe('#20242B');
  expect(inner?.colorTheme).toBe('dating');
  // The primary colour comes from the outer 'dating' theme, while the surface is light again
  // because the outer 'dark' card appearance stops at the nested provider.
  expect(inner?.colors).toMatchObject({ surface: '#FFFFFF', primary: '#FF4B6B' });
  expect(storage.getString).not.toHaveBeenCalled();

  rerender(tree);
  expect(seen.outer).toBe(outer);
});

test('a component outside the provider is told so', () => {
  // React reports an error thrown while rendering on the console; this keeps the expected one out
  // of the test output.
  jest.spyOn(console, 'error').mockImplementation(() => {});
  expect(() => renderHook(useTheme)).toThrow('useTheme must be used inside <ThemeProvider>.');
});
