/*
 * Takes one controller through redrawing, a change of scope and unmounting, and records each
 * activation and disposal in order.
 */
import { act, renderHook } from '@testing-library/react-native';
import { createStore } from './store';
import { useController } from './useController';

test('a controller lives as long as its scope, and only the present one is followed', () => {
  const steps: string[] = [];
  const create = (scope: string) => ({
    ...createStore({ draft: '' }),
    activate: () => steps.push(`+${scope}`),
    dispose: () => steps.push(`-${scope}`),
  });
  const { result, rerender, unmount } = renderHook(
    (scope: string) => useController(() => create(scope), [scope]),
    { initialProps: 'noy' },
  );
  const [, first] = result.current;
  act(() => first.update({ draft: 'ສະບາຍດີ' }));
  // The `create` function is new here, but the scope is equal, so the memoised controller and its
  // draft remain.
  rerender('noy');
  expect(result.current[0].draft).toBe('ສະບາຍດີ');
  rerender('ming');
  // The replaced store still accepts the change, but the hook now follows the new one.
  act(() => first.update({ draft: 'late' }));
  expect(result.current[0].draft).toBe('');
  unmount();
  expect(steps).toEqual(['+noy', '-noy', '+ming', '-ming']);
});
