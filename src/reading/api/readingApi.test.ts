import { randomUUID } from 'node:crypto';
import { connectSandbox } from '../../../sandbox/testing';
import { workbookId } from '../../../sandbox/world/reading/workbooks';
import { readingApi } from './readingApi';
import { roundSchema } from './readingRecords';
import { readingReviewApi } from './readingReviewApi';
import { issueInputSchema, reviewRoundSchema, reviewWorkbookSchema } from './reviewRecords';

const device_key = randomUUID();

async function samples() {
  connectSandbox({ as: 'xiaoyu' });
  const book = await readingReviewApi.workbook(workbookId('low'), device_key);
  const legacy = await readingApi.workbook(workbookId('health'), device_key);
  return {
    book,
    review: await readingReviewApi.round(book.active_round_id ?? '', device_key),
    round: await readingApi.round(legacy.active_round_id ?? '', device_key),
  };
}

test('a record that contradicts itself is refused', async () => {
  const { book, review, round } = await samples();
  const broken = [
    [roundSchema, { ...round, status: 'ended' }],
    [roundSchema, { ...round, counts: { ...round.counts, known: 2 } }],
    [roundSchema, { ...round, selected_size: 6 }],
    [roundSchema, { ...round, counts: { ...round.counts, distinct_rated: 3 } }],
    [reviewRoundSchema, { ...review, status: 'completed' }],
    [reviewRoundSchema, { ...review, selected_size: 9 }],
    [reviewRoundSchema, { ...review, counts: { ...review.counts, first_known: 0 } }],
    [reviewWorkbookSchema, { ...book, availability: 'withdrawn' }],
    [
      reviewWorkbookSchema,
      { ...book, active_rounds: [...book.active_rounds, ...book.active_rounds] },
    ],
  ] as const;
  expect(broken.filter(([schema, record]) => schema.safeParse(record).success)).toEqual([]);
});

test.each([
  [1000, true],
  [1001, false],
])('a description of %i emoji fits: %s', (length, fits) => {
  const input = { device_key, category: 'audio_mismatch', description: '🐘'.repeat(length) };
  expect(issueInputSchema.safeParse(input).success).toBe(fits);
});

test('bad arguments send nothing, and both lists page', async () => {
  const { sandbox } = connectSandbox({ as: 'xiaoyu' });
  await expect(readingApi.round('../workbooks', device_key)).rejects.toThrow();
  await expect(readingApi.workbooks({ device_key, page_size: 101 })).rejects.toThrow();
  expect(sandbox.switches.calls).toEqual([]);
  for (const api of [readingApi, readingReviewApi]) {
    const { items, total } = await api.workbooks({ device_key, page: 2 });
    expect(items).toHaveLength(total - 20);
  }
});
