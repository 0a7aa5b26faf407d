import type { TranslationJob } from '../../jobs/translationTypes';
import {
  emptyFaceToFaceSession,
  type FaceToFaceAction,
  faceToFaceSessionReducer,
} from './faceToFaceModel';

const turn = { turnId: 'a', generation: 0 };
const intent = { ...turn, intentKey: 'k' };
const begin = (id: string) => ({ type: 'begin', id, language: 'zh' }) as const;
const draft = { ...turn, type: 'draft', text: ' 你好 ' } as const;
const submit = { ...turn, type: 'submit', key: 'k', rulesVersion: 'v' } as const;

function answer(responseOrder: number, textStatus: string, change: Partial<TranslationJob> = {}) {
  const translation = textStatus === 'succeeded' ? { translatedText: 'ສະບາຍດີ' } : null;
  const job = { jobId: 'j', textStatus, translation, ...change } as TranslationJob;
  return { ...intent, type: 'job', responseOrder, job } as const;
}

const confirm = [begin('a'), draft];
const submitting = [...confirm, submit];
const translating = [...submitting, answer(2, 'running')];
const ready = [...submitting, answer(2, 'succeeded')];
const failed = [...submitting, answer(2, 'failed')];
const unknown = [...submitting, { ...intent, type: 'unknown' } as const];

const after = (actions: readonly FaceToFaceAction[]) =>
  actions.reduce(faceToFaceSessionReducer, emptyFaceToFaceSession());

test.each<[string, FaceToFaceAction[], FaceToFaceAction]>([
  ['a second turn beside an unfinished one', unknown, begin('b')],
  ['the id of a finished turn', ready, begin('a')],
  ['a review of an unfinished turn', confirm, { type: 'review', turnId: 'a' }],
  ['a submit of nothing', [begin('a')], submit],
  ['a key for the second time', failed, submit],
  ['an edit under way', translating, draft],
  ['discarding what may have been sent', unknown, { ...turn, type: 'discard' }],
  ['doubt about a finished turn', ready, { ...intent, type: 'unknown' }],
  ['a rejection of a running job', translating, { ...intent, type: 'rejected' }],
  ['an answer from before a reset', [{ type: 'reset' }, begin('a')], draft],
  ['an older answer', translating, answer(1, 'succeeded')],
  ['another job', translating, answer(3, 'succeeded', { jobId: 'other' })],
  ['another key', translating, { ...answer(3, 'succeeded'), intentKey: 'other' }],
  ['another surface', submitting, answer(3, 'succeeded', { surface: 'conversation' })],
  ['a final text taken back', failed, answer(3, 'running')],
])('ignores %s', (_, before, action) => {
  const session = after(before);
  expect(faceToFaceSessionReducer(session, action)).toBe(session);
});

test.each<[string, FaceToFaceAction[], object]>([
  ['a submit', submitting, { stage: 'submitting', intent: { text: '你好', target: 'lo' } }],
  [
    'a rejected resend',
    [...unknown, { ...intent, type: 'rejected' }],
    { stage: 'confirm', draft: ' 你好 ', intent: null },
  ],
  [
    'a new key after a failure',
    [...failed, { ...submit, key: 'new' }],
    { stage: 'submitting', job: null },
  ],
  [
    'a success without its text',
    [...unknown, answer(1, 'succeeded', { translation: null })],
    { stage: 'translating' },
  ],
])('the turn after %s', (_, actions, current) => {
  expect(after(actions)).toMatchObject({ current, turns: [] });
});

test('a finished turn is listed once, and gets its speech while the next is written', () => {
  const session = after([
    ...ready,
    { type: 'review', turnId: 'a' },
    begin('b'),
    answer(3, 'succeeded', { audioStatus: 'ready' }),
  ]);
  expect(session).toMatchObject({
    reviewingId: null,
    current: { id: 'b', stage: 'confirm' },
    turns: [{ id: 'a', job: { audioStatus: 'ready' } }],
  });
});
