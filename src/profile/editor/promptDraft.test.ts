import {
  afterFailure,
  afterSave,
  canSave,
  NO_DRAFT,
  type PromptDraft,
  textOf,
  withQuestion,
  withText,
} from './promptDraft';

const answer = (template_code: string, position: number) => ({
  template_code,
  position,
  answer: template_code,
});
const TWO = [answer('a', 1), answer('c', 3)];

const choose = (draft: PromptDraft, code: string) => withQuestion(draft, code, TWO);
const shown = (draft: PromptDraft) => textOf(draft, TWO);

test('a question brings its answer, or the first free position', () => {
  const answered = choose(NO_DRAFT, 'c');
  expect([shown(answered), answered.position]).toEqual(['c', 3]);
  const fresh = choose(answered, 'new');
  expect([shown(fresh), fresh.position]).toEqual(['', 2]);
});

test('a new answer goes along from question to question, and is written over none that is saved', () => {
  const fresh = choose(withText(NO_DRAFT, '茶'), 'new');
  expect(shown(fresh)).toBe('茶');
  const changed = withText(choose(fresh, 'a'), '米粉');
  expect(shown(choose(changed, 'c'))).toBe('c');
  expect(shown(choose(changed, 'other'))).toBe('茶');
  expect(shown(choose(choose(changed, 'c'), 'a'))).toBe('米粉');
});

test('a save takes only what it has sent, and gives it back when it fails', () => {
  const sent = { code: 'new', answer: '茶', position: 2 };
  const saving = choose(withText(NO_DRAFT, ' 茶'), 'new');
  expect(afterSave(saving, sent)).toEqual({ ...NO_DRAFT, position: 2 });
  expect(shown(afterSave(withText(saving, '茶和水'), sent))).toBe('茶和水');
  const moved = { ...choose(NO_DRAFT, 'a'), position: 2 };
  expect(afterSave(moved, { code: 'a', answer: 'a', position: 2 }).code).toBeNull();
  expect(afterSave({ ...saving, position: 3 }, sent)).toMatchObject({ code: 'new', position: 3 });
  const left = withQuestion(saving, 'other', TWO, 'new');
  expect(shown(left)).toBe('');
  expect(shown(afterFailure(left, sent))).toBe(' 茶');
  const other = withText(left, '咖啡');
  expect(shown(afterFailure(other, sent))).toBe('咖啡');
  expect(shown(choose(other, 'new'))).toBe(' 茶');
  expect(shown(choose(choose(other, 'a'), 'other'))).toBe('咖啡');
  expect(shown(afterSave(other, sent))).toBe('咖啡');
});

test.each([
  ['300 emoji', 'new', '😀'.repeat(300), 2, true],
  ['301 letters', 'new', 'ກ'.repeat(301), 2, false],
  ['spaces', 'new', '  ', 2, false],
  ['the position of another', 'new', '茶', 3, false],
  ['its own position', 'c', '茶', 3, true],
])('%s', (_, code, text, position, expected) => {
  expect(canSave({ ...withText(choose(NO_DRAFT, code), text), position }, TWO)).toBe(expected);
});
