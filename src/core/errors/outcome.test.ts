import { AppError } from './appError';
import { failureReason, isOutcomeUnknown } from './outcome';

const refusal = (details: unknown) => new AppError('conflict', 'no', { details });

test.each([
  ['a bug', new TypeError('reason'), true, null],
  ['a lost answer', new AppError('timeout', 'late'), true, null],
  ['an unreadable answer', new AppError('unknown', 'shape'), true, null],
  ['too many tries', new AppError('rate_limit', 'wait'), false, null],
  [
    'a wrapped reason',
    refusal({ reason: 'out', error: { details: { reason: 'in' } } }),
    false,
    'in',
  ],
  ['a plain reason', refusal({ reason: 'out', error: { message: 'no' } }), false, 'out'],
  ['a reason that is no text', refusal({ reason: 7 }), false, null],
])('%s', (_, failure, unknown, reason) => {
  expect([isOutcomeUnknown(failure), failureReason(failure)]).toEqual([unknown, reason]);
});
