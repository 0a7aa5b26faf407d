import { z } from 'zod';
import { fittingOf, pageAt, rowsOf } from './shapeParts';

const row = z.object({ id: z.string(), kind: z.enum(['word']).catch('word') });
const odd = { id: 7 };

test.each([
  ['all', [{ id: 'a', kind: 'new' }], [{ id: 'a', kind: 'word' }]],
  ['some', [odd, { id: 'a', kind: 'word', more: 1 }], [{ id: 'a', kind: 'word' }]],
  ['none, of none', [], []],
  ['none, of some', [odd], null],
  ['no list', { id: 'a' }, null],
])('a list of which it can read %s', (_, list, rows) => {
  const read = rowsOf(row).safeParse(list);
  expect(read.success ? read.data : null).toEqual(rows);
});

test('what stands beside the main thing may be missing altogether', () =>
  expect(fittingOf(row).parse([odd])).toEqual([]));

test.each([
  ['no record', [odd], []],
  ['one record', [odd, { id: 'a', kind: 'word' }], [{ id: 'a', kind: 'word' }]],
  ['no list', undefined, null],
])('a further page of which it can read %s', (_, items, rows) => {
  const read = pageAt('next', z.object({ items: rowsOf(row) })).safeParse({ items });
  expect(read.success ? read.data.items : null).toEqual(rows);
});
