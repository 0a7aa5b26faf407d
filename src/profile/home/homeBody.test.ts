/*
 * Checks that a 401 with the backend's code in its details counts as signed out, while one with
 * HTML details is handled like a lost connection, so a known profile stays on screen.
 */
import { UnauthorizedError } from '../../core/errors/appError';
import { homeBody } from './homeBody';

const answered = (details: unknown) => new UnauthorizedError('', { status: 401, details });

test.each([
  ['the backend', answered({ code: 'UNAUTHENTICATED' }), true, 'access'],
  ['a firewall', answered('<html>'), true, 'profile'],
  ['a firewall', answered('<html>'), false, 'offline'],
])('a 401 of %s', (_, meError, hasProfile, body) => {
  const reads = { hasAccount: true, isPending: false, capabilitiesError: null };
  expect(homeBody({ ...reads, meError, hasProfile })).toBe(body);
});
