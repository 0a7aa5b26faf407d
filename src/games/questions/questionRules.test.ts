import type { GameQuestion } from '../api/questionRecords';
import { clozeOf } from './gapMarker';
import { isMaterialMissing, readingRuns } from './questionRules';

const question = (fields: Partial<GameQuestion>): GameQuestion => ({
  id: 'q',
  kind: 'R04',
  knowledgeIds: [],
  instruction: { zh: '', lo: '' },
  prompt: '',
  ...fields,
});

test.each([
  ['abcd', ['[abc]', 'd']],
  ['abab', ['[ab]', '[ab]']],
  ['ab𠮷xab', ['[ab]', '𠮷x', '[ab]']],
  ['', []],
])('the runs of "%s"', (context, runs) => {
  const lookupTokens = ['', 'ab', 'abc'].map((text) => ({ id: text, text }));
  const found = readingRuns(question({ context, lookupTokens }));
  expect(found.map(({ id, text }) => (id ? `[${text}]` : text))).toEqual(runs);
});

test.each([
  [
    { prompt: '我___茶' },
    { before: '我', after: '茶', meaning: null, audioAvailable: false },
    false,
  ],
  [
    { context: '我…', prompt: 'ຊາ' },
    { before: '我', after: '', meaning: 'ຊາ', audioAvailable: false },
    false,
  ],
  [{ context: '[ ]和＿＿' }, null, false],
  [{ context: '', prompt: '我___茶' }, null, true],
])('the gap of %j', (fields, cloze, missing) => {
  expect(clozeOf(question(fields))).toEqual(cloze);
  expect(isMaterialMissing(question(fields), true)).toBe(missing);
});
