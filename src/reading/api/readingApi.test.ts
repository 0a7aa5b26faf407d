import { randomUUID } from 'node:crypto';
import { connectSandbox } from '../../../sandbox/testing';
import { workbookId } from '../../../sandbox/world/reading/workbooks';
import { readingApi } from './readingApi';
import { roundSchema } from './readingRecords';
import { readingReviewApi } from './readingReviewApi';
import {
  issueInputSchema,
  reviewRoundSchema,
  reviewWorkbookPageSchema,
  reviewWorkbookSchema,
} from './reviewRecords';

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
    [reviewRoundSchema, { ...review, status: 'completed' }],
    [
      reviewWorkbookSchema,
      { ...book, active_rounds: [...book.active_rounds, ...book.active_rounds] },
    ],
  ] as const;
  expect(broken.filter(([schema, record]) => schema.safeParse(record).success)).toEqual([]);
});

test('a new kind of book hides no other, and a new kind of item can be read', async () => {
  const { book, round } = await samples();
  const items = [
    { ...book, content_type: 'lo_story' },
    { ...book, cover_url: 'a' },
  ];
  const page = { items, total: 2, page_size: 20 };
  expect(reviewWorkbookPageSchema.parse(page).items).toEqual([book]);
  const current_item = { ...round.current_item, content_type: 'lo_syllable' };
  expect(roundSchema.safeParse({ ...round, current_item }).success).toBe(true);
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
