import type { LoadPriority } from '../../social/queries/SocialLoadScope';
import { createMediaRequestQueue } from './mediaRequestQueue';

const settle = () => new Promise((resolve) => setTimeout(resolve, 0));

test.each([
  { mode: 'normal', transfers: [], asked: 'pppvvv', started: 'pvv' },
  { mode: 'normal', transfers: [], asked: 'vvp', started: 'vv' },
  { mode: 'community', transfers: [], asked: 'ppppppvvv', started: 'ppppvv' },
  { mode: 'community', transfers: [1500, 1500], asked: 'vpvv', started: 'vv' },
  { mode: 'community', transfers: [1500, 1499, 1500], asked: 'vpvv', started: 'vpvv' },
])('$mode after $transfers starts $started of $asked', async (each) => {
  const queue = createMediaRequestQueue();
  queue.setCommunityActive(each.mode === 'community');
  for (const duration of each.transfers) queue.recordTransfer(1000, duration);
  let started = '';
  for (const kind of each.asked) {
    const task = () => {
      started += kind;
      return new Promise(() => {});
    };
    void queue(task, undefined, kind === 'p' ? 'prefetch' : 'visible');
  }
  await settle();
  expect(started).toBe(each.started);
});

test('a failure frees its slot for whoever ranks highest by then; an aborted request never runs', async () => {
  const queue = createMediaRequestQueue(1);
  const order: string[] = [];
  const task = (name: string) => async () => void order.push(name);
  const leaving = new AbortController();
  let priority: LoadPriority = 'prefetch';
  const outcomes = Promise.allSettled([
    queue(() => Promise.reject(new Error('broken'))),
    queue(task('aborted'), leaving.signal, 'critical'),
    queue(task('visible')),
    queue(task('risen'), undefined, () => priority),
  ]);
  leaving.abort();
  priority = 'critical';
  expect((await outcomes).slice(0, 2)).toMatchObject([
    { reason: { message: 'broken' } },
    { reason: { name: 'AbortError' } },
  ]);
  expect(order).toEqual(['risen', 'visible']);
});
