/*
 * Sends Escape presses through a bare event target set up as `window`, and reads from `asked`
 * which handlers were called, in order.
 */
import { onBackPress } from './backHandler.web';

const page = new EventTarget();
const key = (type: 'keydown' | 'keyup', fields: object = {}) =>
  page.dispatchEvent(Object.assign(new Event(type), { key: 'Escape', isComposing: false }, fields));

beforeAll(() => Object.assign(globalThis, { window: page }));

test('Escape asks the newest handler first and stops at the one that takes it', () => {
  const asked: string[] = [];
  const handler = (name: string, takes: boolean) => () => {
    asked.push(name);
    return takes;
  };
  const stops = [
    onBackPress(handler('page', true)),
    onBackPress(handler('sheet', true)),
    onBackPress(handler('hint', false)),
  ];
  const press = () => {
    asked.length = 0;
    key('keydown');
    key('keyup');
    return asked.join();
  };

  expect(press()).toBe('hint,sheet');
  stops[1]?.();
  expect(press()).toBe('hint,page');

  asked.length = 0;
  // The keyup that follows says nothing of composing, so only the flag kept from this keydown
  // holds the handlers back. That keyup clears it for the next press.
  key('keydown', { isComposing: true });
  key('keyup');
  expect(asked).toEqual([]);
  expect(press()).toBe('hint,page');

  // The second one is stopped twice, which must not remove another handler.
  for (const stop of stops) stop();
  expect(press()).toBe('');
});
