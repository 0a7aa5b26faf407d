/*
 * Checks the screen estimates against figures worked out by hand, and then the filling of a screen
 * from a made-up list of two items a page. The task gets a real query client, while its images are
 * stubs that report every picture as present.
 */
import { QueryClient } from '@tanstack/react-query';
import { PreloadTask } from '../task/PreloadTask';
import { firstScreenOf } from './fillFirstScreen';
import { chatRows, communityCardHeight, contentHeight, dateRows, onlineAvatars } from './geometry';

const PHONE = { width: 360, height: 800, fontScale: 1, top: 24, bottom: 0 };

// React Query schedules its clean-up with timers; faked, they do not run on by themselves.
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test.each([
  [PHONE, [654, 7, 6, 3]],
  [{ ...PHONE, width: 320, height: 480, top: 0 }, [358, 3, 5, 1]],
])('what fits on %p', (viewport, expected) => {
  const measures = [contentHeight, chatRows, onlineAvatars, dateRows];
  expect(measures.map((measure) => measure(viewport))).toEqual(expected);
});

test.each([
  [1, 0, 'grid', 392],
  [2, 0, 'grid', 307],
  [4, 0, 'grid', 362.67],
  [0, 50, 'grid', 180.8],
  [2, 0, 'list', 586],
] as const)('a card of %i photos and %i letters (%s)', (photos, letters, media_layout, height) => {
  const media = Array.from({ length: photos }, (_, position) => ({ asset_id: '', position }));
  // An emoji is two UTF-16 units but one letter here: 50 take two lines, where counting units
  // would give three.
  const post = { media, media_layout, content: '😀'.repeat(letters) };
  expect(communityCardHeight(post, PHONE)).toBeCloseTo(height, 1);
});

// With the anchor at 5, items 0 to 4 weigh nothing, so reading goes on to the fourth page.
test.each([
  ['from the top', null, 2, Infinity, '0 1 2', []],
  ['from its anchor', '5', 2, Infinity, '5 6 7', []],
  ['from the top when the anchor is gone', 'x', 2, 9, '0 1 2', []],
  ['after twenty pages at most', 'x', 2, Infinity, '0 1 2', ['pagination-window-limit']],
  ['without repeats', null, 0, Infinity, '0 1', ['pagination-no-progress']],
])('a screen of three is filled %s', async (_name, anchor, stride, lastPage, ids, gaps) => {
  const images = { has: () => true, prefetch: async () => true };
  const task = new PreloadTask('community', new QueryClient(), () => true, { images });
  const list = {
    key: ['list'],
    warmMs: 60_000,
    read: async (cursor = '0') => ({
      number: Number(cursor),
      items: [0, 1].map((place) => ({ id: `${Number(cursor) * stride + place}` })),
    }),
    // An endless list has to be stopped by the page limit or by the lack of new items.
    next: ({ number }: { number: number }) => (number < lastPage ? `${number + 1}` : undefined),
  };
  const items = await firstScreenOf(task, list, { anchor, weightOf: () => 1, target: 3 });
  expect([items.map(({ id }) => id).join(' '), task.missing]).toEqual([ids, gaps]);
});
