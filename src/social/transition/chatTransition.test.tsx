import { createChatTransition, DISCOVERY_CHAT_DURATION } from './chatTransition';

jest.mock('../../design/playback/playbackMotion', () => ({
  BACKGROUND_ANIMATION: { useNativeDriver: false },
}));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

function prepared(mayAnimate = true) {
  const transition = createChatTransition(() => mayAnimate);
  const seen = { progress: 0, ends: [] as string[] };
  transition.progress.addListener(({ value }) => {
    seen.progress = value;
  });
  const token = transition.prepare('card') ?? '';
  const slide = (target: 0 | 1) =>
    transition.animate(token, target, () => seen.ends.push(`${target} at ${seen.progress}`));
  return { transition, token, seen, slide };
}

const wait = (slides: number) => jest.advanceTimersByTime(DISCOVERY_CHAT_DURATION * slides);

test('of two slides only the later one ends', () => {
  const { seen, slide } = prepared();
  slide(1);
  wait(0.5);
  slide(0);
  wait(2);
  expect(seen.ends).toEqual(['0 at 0']);
});

test('one transition at a time, and none after it is cleared', () => {
  const { transition, token, seen, slide } = prepared();
  expect([token, transition.prepare('other')]).toEqual(['card:1', undefined]);
  slide(1);
  wait(0.5);
  transition.clear(token);
  slide(1);
  wait(2);
  expect([seen, transition.source.getSnapshot()]).toEqual([{ progress: 0, ends: [] }, '']);
  expect(transition.prepare('card')).toBe('card:2');
  expect(transition.isCurrent(token)).toBe(false);
});

test.each([
  ['with reduced motion', false],
  ['when the app leaves', true],
])('a slide ends at once, and once, %s', (_, mayAnimate) => {
  const { transition, seen, slide } = prepared(mayAnimate);
  slide(1);
  if (mayAnimate) transition.finish();
  expect(seen.ends).toEqual(['1 at 1']);
  wait(2);
  expect(seen.ends).toHaveLength(1);
});
