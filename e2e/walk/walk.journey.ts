import { expect, test } from '../harness';
import { WALKING_PHONE, Walk } from './Walk';

test.use(WALKING_PHONE);

// Both accounts in both languages, with preloading and without. `npm run walk` goes far.
for (const seed of [1, 2, 4, 15]) {
  test(`a short walk under faults, seed ${seed}`, async ({ context, server }) => {
    const walk = new Walk(context, server, { seed, steps: 50, leg: 12 });
    expect(await walk.run()).toEqual([]);
    expect(walk.faults.counts.faults, 'faults met').toBeGreaterThan(0);
  });
}
