import { mapHttpFailure } from '../http/failures';
import { AppError, UnknownError } from './appError';
import { failureReason, isOutcomeUnknown, isRefusal, wasTurnedAway } from './outcome';

const answer = (status: number, code?: string) =>
  mapHttpFailure({
    status,
    code: code ?? `HTTP_${status}`,
    headers: {},
    body: code ? { code } : '<html>',
    requestId: 'r',
  });

const verdict = (failure: unknown) => {
  const holding = { isRefusal, wasTurnedAway, isOutcomeUnknown };
  return Object.entries(holding).flatMap(([name, holds]) => (holds(failure) ? [name] : []));
};

test.each([
  ['a reason that the app knows', answer(409, 'CONFLICT'), 'isRefusal'],
  ['a reason that it does not know', answer(402, 'CARD_DECLINED'), 'isRefusal'],
  ['a reason under a 200', answer(200, 'PRODUCT_WITHDRAWN'), 'isRefusal'],
  ['a right that is missing', answer(403, 'FORBIDDEN'), 'isRefusal'],
  ["a proxy's own 403", answer(403), 'wasTurnedAway'],
  ["a proxy's own 410", answer(410), 'wasTurnedAway'],
  ['too large for a proxy', answer(413), 'isRefusal'],
  ['a write that is under way', answer(202, 'PROCESSING'), 'isOutcomeUnknown'],
  ['a repeat that came too early', answer(425), 'isOutcomeUnknown'],
  ['a repeat of what is under way', answer(409, 'IDEMPOTENCY_KEY_IN_PROGRESS'), 'isOutcomeUnknown'],
  ['a key that is at work', answer(409, 'IDEMPOTENCY_KEY_IN_USE'), 'isOutcomeUnknown'],
  ['a key that served for something else', answer(409, 'IDEMPOTENCY_KEY_REUSED'), 'isRefusal'],
  ['another attempt in the way', answer(409, 'ATTEMPT_ALREADY_IN_PROGRESS'), 'isRefusal'],
  ['too many tries', answer(429), 'wasTurnedAway'],
  ['an expired session', answer(401, 'TOKEN_EXPIRED'), 'wasTurnedAway'],
  ['a request that came too slowly', answer(408), 'isOutcomeUnknown'],
  ['a backend that ran out of time', answer(408, 'REQUEST_TIMEOUT'), 'isOutcomeUnknown'],
  ['a server that stumbled', answer(500, 'WHATEVER'), 'isOutcomeUnknown'],
  ['a gateway with a reason', answer(503, 'NOT_FOUND'), 'isOutcomeUnknown'],
  ['a server that says so under a 200', answer(200, 'INTERNAL_ERROR'), 'isOutcomeUnknown'],
  ['a page in place of the answer', answer(302), 'isOutcomeUnknown'],
  ['an unreadable answer', new UnknownError('shape', { status: 200 }), 'isOutcomeUnknown'],
  ['no answer', new AppError('network', 'gone'), 'isOutcomeUnknown'],
  ['a bug', new TypeError('bug'), 'isOutcomeUnknown'],
])('%s', (_, failure, expected) => expect(verdict(failure)).toEqual([expected]));

test.each([
  ['wrapped', { reason: 'out', error: { details: { reason: 'in' } } }, 'in'],
  ['plain', { reason: 'out', error: { message: 'no' } }, 'out'],
  ['no text', { reason: 7 }, null],
])('a reason, %s', (_, details, reason) =>
  expect(failureReason(new AppError('conflict', 'no', { details }))).toBe(reason),
);
