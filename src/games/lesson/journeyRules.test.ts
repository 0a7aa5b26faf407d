import type { GameAttempt } from '../api/attemptRecords';
import { lessonAfter } from './journeyRules';

const learnt = { phase: 'completed', mode: 'learn', result: { status: 'passed' } };
const practised = { ...learnt, mode: 'practice' };

it.each([
  ['learnt', learnt, {}, true],
  ['left among its questions', { ...learnt, phase: 'question', completedBefore: true }, {}, false],
  ['not passed', { ...learnt, result: { status: 'ended_without_pass' } }, {}, false],
  ['practised', practised, {}, true],
  ['practised in one kind', practised, { questionKind: 'R06' }, false],
  [
    'practised in one kind once it was finished',
    { ...practised, completedBefore: true },
    { questionKind: 'R06' },
    true,
  ],
  ['learnt after a pause', learnt, { attemptId: 'a' }, true],
  ['practised after a pause, perhaps in one kind', practised, { attemptId: 'a' }, false],
])('a lesson that was %s', (_, attempt, params, leadsOn) => {
  const next = { id: 'next' };
  const route = { courseId: 'course', lessonId: 'lesson', mode: attempt.mode, ...params };
  expect(lessonAfter({ ...attempt, nextLesson: next } as GameAttempt, route)).toBe(
    leadsOn ? next : undefined,
  );
});
