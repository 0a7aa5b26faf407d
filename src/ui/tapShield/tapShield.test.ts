/*
 * Checks how long a touch can raise the shield, and which later touches count as having moved on.
 */
import { createTapShield } from './tapShield';

test('only the spot of a recent touch is shielded, and only for a moment', () => {
  // The fake clock also drives `performance.now`, from which the age of a touch is taken.
  jest.useFakeTimers();
  const shield = createTapShield();
  const spot = { x: 20, y: 30 };
  const afterRaise = (pause: number) => {
    jest.advanceTimersByTime(pause);
    shield.raise();
    return shield.getSnapshot();
  };
  expect(afterRaise(0)).toBeNull();
  shield.noteTouch(spot);
  expect(afterRaise(400)).toBe(spot);
  jest.advanceTimersByTime(300);
  expect(shield.getSnapshot()).toBeNull();
  // The touch is 400 + 300 + 1000 = 1700 ms old by now: too old for `raise`, yet within the 15
  // seconds of `raiseOnAnswer`.
  expect(afterRaise(1000)).toBeNull();
  shield.raiseOnAnswer();
  expect(shield.getSnapshot()).toBe(spot);
});

test('an impatient second tap is no move to elsewhere', () => {
  const shield = createTapShield();
  shield.noteTouch({ x: 100, y: 300 });
  const stays = shield.follow();
  shield.noteTouch({ x: 104, y: 310 });
  // The second tap is about 10.8 away, within the reach of 24.
  expect(stays()).toBe(true);
  shield.noteTouch({ x: 104, y: 500 });
  expect(stays()).toBe(false);
});

test('whoever scrolls from the spot of the last tap has moved on', () => {
  const shield = createTapShield();
  shield.noteTouch({ x: 100, y: 300 });
  const stays = shield.follow();
  shield.noteTouch({ x: 100, y: 300 });
  shield.noteScroll();
  expect(stays()).toBe(false);
  expect(shield.follow()()).toBe(true);
});
