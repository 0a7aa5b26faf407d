/*
 * Checks which ids pathSegment keeps as one path segment or refuses, and the default message of
 * answerOf.
 */
import { z } from 'zod';
import { ValidationError } from '../errors/appError';
import { answerOf, pathSegment } from './checked';

// '%2e%2e' goes out as '%252e%252e'; unencoded, the URL parser would take it for '..'.
test.each(['a/../b?c#d', '%2e%2e', '好😀', '...'])('the id %p stays one segment', (id) => {
  const { pathname } = new URL(`https://api.test/posts/${pathSegment(id)}/like`);
  expect(pathname.split('/').map(decodeURIComponent)).toEqual(['', 'posts', id, 'like']);
});

test.each(['', '.', '..', '\uD83D'])('the id %j is refused', (id) => {
  expect(() => pathSegment(id)).toThrow(ValidationError);
});

test('a malformed answer has a message that a person may be shown', () => {
  expect(() => answerOf(z.string(), { data: 1 })).toThrow('发生未知错误，请稍后重试。');
});
