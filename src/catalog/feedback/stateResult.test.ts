/*
 * Checks which titles stateResult lets through and which kind it reports.
 */
import { type StateKind, stateResult } from './stateResult';

/**
 * The search is case-sensitive, so 'lao' misses 'Lao A', while ' 中文 ' loses its blanks and finds
 * the first title.
 */
const titles = ['中文入门', 'Lao A'];

test.each<[StateKind, string, boolean, string[], StateKind]>([
  ['empty', '', false, [], 'empty'],
  ['restricted', '中文', true, [], 'restricted'],
  ['search-empty', '  ', true, titles, 'search-empty'],
  ['search-empty', ' 中文 ', false, ['中文入门'], 'search-empty'],
  ['search-empty', 'lao', false, [], 'search-empty'],
  ['filter-empty', '', true, [], 'filter-empty'],
  ['filter-empty', '', false, titles, 'search-empty'],
  ['filter-empty', '?', false, [], 'search-empty'],
])('%s for %p, advanced only: %p', (kind, query, advancedOnly, matches, shown) => {
  expect(stateResult({ kind, query, advancedOnly, titles })).toEqual({ matches, shown });
});
