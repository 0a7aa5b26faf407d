import { allSettled } from './scriptEngine';

test('settling gives every outcome in order, whatever stands in the list', async () => {
  const broken = new Error('broken');
  const late = new Promise((resolve) => setTimeout(resolve, 5, 'late'));
  // The slowest promise stands first, so results ordered by arrival would fail.
  const list = new Set([late, Promise.reject(broken), 'no promise']);
  const expected = await Promise.allSettled(list);
  expect(await allSettled(list)).toEqual(expected);
  expect(await allSettled([])).toEqual([]);
});

test('schemas are checked without code made at run time', () => {
  // Required here, after the import above has set zod's global configuration.
  const { z } = require('zod') as typeof import('zod');
  const made = jest.spyOn(globalThis, 'Function');
  expect(z.object({ id: z.int() }).safeParse({ id: 1 }).success).toBe(true);
  expect(made).not.toHaveBeenCalled();
  expect(z.config().jitless).toBe(true);
});
