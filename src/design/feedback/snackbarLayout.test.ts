/*
 * Checks the snackbar's two layout decisions against worked numbers: where the card sits and how
 * tall it may grow, and whether its action moves below the message.
 */
import { placeSnackbar, stacksAction } from './snackbarLayout';

test.each([
  ['nothing below', { safeBottom: 24 }, 40, 720],
  ['tab bar', { safeBottom: 24, bottomInset: 56 }, 64, 696],
  ['keyboard over the tab bar', { bottomInset: 56, keyboardHeight: 300 }, 308, 452],
  ['no room left', { windowHeight: 340, keyboardHeight: 300 }, 308, 48],
])('the card above: %s', (_name, given, bottom, maxHeight) => {
  const usual = {
    windowHeight: 800,
    safeTop: 24,
    safeBottom: 0,
    bottomInset: 0,
    keyboardHeight: 0,
  };
  // In the last case the room is negative, 340 - 24 - 308 - 16 = -8, so the minimum height of 48
  // applies.
  expect(placeSnackbar({ ...usual, ...given })).toEqual({ bottom, maxHeight });
});

test.each([
  [340, 1, '', true],
  [400, 1.4, '', true],
  [400, 1, 'x'.repeat(9), false],
  [400, 1, 'x'.repeat(10), true],
  [1000, 1, 'x'.repeat(15), false],
  [1000, 1, 'x'.repeat(16), true],
])(
  'window %d, text size %d, label "%s": below the message %s',
  (width, fontScale, label, below) => {
    // At width 400 the label may take 0.4 * (368 - 32) = 134.4, so 9 characters (126) stay beside
    // the message and 10 (140) do not.
    expect(stacksAction(width, fontScale, label)).toBe(below);
  },
);
