/*
 * Feeds hand-made key events to the handler that `pressedBySpace` returns for a role, and counts
 * the clicks.
 */
import { pressedBySpace } from './spaceKey.web';

test.each([
  ['ticks a checkbox', 'checkbox', {}, 1],
  ['ticks it once while held down', 'checkbox', { repeat: true }, 0],
  ['is a letter in a field inside it', 'checkbox', { target: 'field' }, 0],
  ['leaves other keys alone', 'radio', { key: 'a' }, 0],
  ['is left to the browser on a button', 'button', {}, 0],
])('the space bar %s', (_what, role, change, presses) => {
  const click = jest.fn();
  const control = { click };
  const event = { key: ' ', repeat: false, target: control, currentTarget: control };
  const props = pressedBySpace(role) as { onKeyDown?: (event: object) => void } | undefined;
  // `change` comes last to override the defaults. A button gets no props, so nothing is called.
  props?.onKeyDown?.({ ...event, preventDefault: () => {}, ...change });
  expect(click).toHaveBeenCalledTimes(presses);
});
