/*
 * Checks the card's action handle, the swipe decisions and the card height without drawing
 * anything. A fake pose records where the card was sent and keeps the end of its animation, so
 * that a test decides when a movement finishes. The rest are tables of input and expected result.
 */
import { type CardSurroundings, createCardMotion } from './cardMotion';
import { discoveryCardHeight } from './deckGeometry';
import { claimsSwipe, swipeOutcome } from './swipe';

/**
 * Builds a card that may act and takes its first handle at once, so a second begin is refused
 * until that one is let go. The changes override the surroundings, except that onNext is wrapped
 * in a mock to count its calls.
 */
function card(change: Partial<CardSurroundings> = {}) {
  const drawn = { progress: 0, rear: 0, duration: 0, end: () => {} };
  const onNext = jest.fn(change.onNext ?? (() => true));
  const motion = createCardMotion(
    {
      face: () => {},
      set: (progress, rear) => Object.assign(drawn, { progress, rear }),
      // The target is recorded at once, but done waits until the test calls end.
      animate(target, duration, done) {
        Object.assign(drawn, { progress: target, duration, end: () => done(true) });
      },
    },
    () => ({
      width: 360,
      height: 600,
      reducedMotion: false,
      mayAct: () => true,
      onMoving: () => {},
      transition: null,
      ...change,
      onNext,
    }),
  );
  const action = motion.begin();
  if (!action) throw new Error('No action was granted.');
  return { motion, action, drawn, onNext };
}

// The exit distance is 360 + 52 + 32, about 444, so a drag of 2000 would give 4.5 and is capped at
// 0.9; the rear, 2000 / 360, is capped at 0.85. The handle is kept during the way back and freed
// when that animation ends.
test('a drag never takes the card out, and the card is held until it is back', () => {
  const { motion, action, drawn } = card();
  action.drag(-2000);
  expect(drawn).toMatchObject({ progress: 0.9, rear: 0.85 });
  action.release();
  expect(motion.begin()).toBeUndefined();
  drawn.end();
  expect(motion.begin()).toBeDefined();
});

// The release at the end shows that a committed card stays at progress 1 and locked, while the
// other two cases have already been reset to 0.
test.each([
  ['moves on', () => true, true],
  ['keeps the person', () => Promise.resolve(false), false],
  ['fails', () => Promise.reject(new Error('No room')), false],
])('the card stays out only if the deck moves on: it %s', async (_, onNext, committed) => {
  const { motion, action, drawn } = card({ onNext });
  const advancing = action.advance('left');
  drawn.end();
  expect(await advancing).toBe(committed);
  action.release();
  expect([motion.getSnapshot(), drawn.progress]).toEqual([committed, Number(committed)]);
});

// The reset settles the exit with false, so the later end with true changes nothing. The old
// action no longer holds the card and therefore leaves the new holder alone.
test('an exit that a reset interrupts passes nobody, and its late end harms no later action', async () => {
  const { motion, action, drawn, onNext } = card();
  const advancing = action.advance('right');
  motion.reset();
  const later = motion.begin();
  drawn.end();
  expect(await advancing).toBe(false);
  expect(onNext).not.toHaveBeenCalled();
  expect(later?.current()).toBe(true);
});

// A transition that prepares no token refuses the chat before open runs. If open throws, the token
// is cleared, the card is unlocked and the error still reaches the caller.
test('a chat opens only with a transition, which is cleared when the opening fails', () => {
  const clear = jest.fn();
  const open = jest.fn(() => {
    throw new Error('No route');
  });
  const busy = card({ transition: { prepare: () => undefined, clear } });
  expect(busy.action.openConversation(open)).toBe(false);
  expect(open).not.toHaveBeenCalled();

  const { motion, action } = card({ transition: { prepare: () => 'card:1', clear } });
  expect(() => action.openConversation(open)).toThrow('No route');
  expect(clear).toHaveBeenCalledWith('card:1');
  expect(motion.getSnapshot()).toBe(false);
});

// At 40 points, a speed in the direction of travel sends the card out and one against it brings it
// back. On a width of 600 the limit without speed lies between 119 and 120 points.
test.each([
  [-80, 0, 360, 'back'],
  [-40, -0.7, 360, 'left'],
  [40, -0.7, 360, 'back'],
  [-35, -2, 360, 'back'],
  [95, 0, 360, 'right'],
  [119, 0, 600, 'back'],
  [120, 0, 600, 'right'],
  [71, 0, 250, 'back'],
])('a lift after %d points at speed %d on a width of %d: %s', (travel, speed, width, outcome) => {
  expect(swipeOutcome(travel, speed, width)).toBe(outcome);
});

// With 8 points of vertical movement 13 across is a swipe, with 9 it is not; a second finger rules
// it out.
test.each([
  [12, 0, 1, false],
  [-13, 8, 1, true],
  [13, 9, 1, false],
  [50, 0, 2, false],
])('a move of %d by %d with %d fingers is a swipe: %s', (dx, dy, fingers, claimed) => {
  expect(claimsSwipe(dx, dy, fingers)).toBe(claimed);
});

// In the second row 400 - 12 is raised to the minimum of 510, and a scale of exactly 1.2 adds
// nothing. In the last, 900 + 114 + 36 = 1050 beats 688 + 120 = 808.
test.each([
  [undefined, 1, 0, 556],
  [400, 1.2, 0, 510],
  [800, 1.5, 0, 848],
  [700, 1, 600, 732],
  [700, 2, 900, 1050],
])(
  'viewport %s, font scale %d, identity %d: the card is %d high',
  (viewport, scale, content, height) => {
    expect(discoveryCardHeight(viewport, scale, content)).toBe(height);
  },
);
