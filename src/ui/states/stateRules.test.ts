/*
 * Runs the rules of presentation as tables of circumstances, connectivity and expected answer,
 * without drawing anything. Each row names only what differs from a calm default, so the row
 * itself shows what decides the case. The last test checks which wording an error gets.
 */
import {
  ForbiddenError,
  NetworkError,
  ServerError,
  TimeoutError,
} from '../../core/errors/appError';
import {
  errorDescription,
  type ReadCircumstances,
  readPresentation,
  type StateCircumstances,
  statePresentation,
} from './stateRules';

/**
 * The two errors stand for the two sides of the rules: this one counts as a network failure of a
 * read, the forbidden one does not.
 */
const timeout = new TimeoutError();
const forbidden = new ForbiddenError();

// A running read outweighs its earlier timeout while online, but not while offline. For the kind
// `error` only the error and the retry intent count, so a forbidden error stays an ordinary state
// even offline.
test.each<[Partial<StateCircumstances>, boolean, string]>([
  [{ kind: 'loading' }, false, 'loading'],
  [{ kind: 'loading' }, true, 'offline-notice'],
  [{ kind: 'loading', loadingIntent: 'write' }, true, 'loading'],
  [{ kind: 'loading', error: timeout }, false, 'offline-notice'],
  [{ kind: 'loading', error: timeout, fetching: true }, false, 'loading'],
  [{ kind: 'loading', error: timeout, fetching: true }, true, 'offline-notice'],
  [{ kind: 'loading', error: forbidden }, false, 'loading'],
  [{ kind: 'error', error: timeout }, false, 'network-page'],
  [{ kind: 'error', error: timeout, retryIntent: 'navigation' }, false, 'state'],
  [{ kind: 'error', error: forbidden }, true, 'state'],
  [{ kind: 'empty', error: timeout }, true, 'state'],
])('a state %j, offline %s, shows as %s', (state, offline, shown) => {
  // The row is spread last, so its values win over the defaults.
  expect(statePresentation({ kind: 'empty', loadingIntent: 'read', ...state }, offline)).toBe(
    shown,
  );
});

// The `ServerError` row is offline and still silent: a read that is neither pending nor running,
// and did not fail on the network, is left to the screen.
test.each<[Partial<ReadCircumstances>, boolean, string | null]>([
  [{}, true, null],
  [{ error: forbidden }, false, null],
  [{ error: new ServerError(), fetching: false }, true, null],
  [{ pending: true }, false, 'spinner'],
  [{ pending: true, fetching: false }, false, null],
  [{ pending: true }, true, 'network-line'],
  [{ pending: true, mode: 'page-error' }, true, 'network-page'],
  [{ error: new NetworkError() }, false, 'network-line'],
  [{ error: timeout, hasContent: true }, false, null],
  [{ error: timeout, hasContent: true, fetching: true }, false, 'spinner'],
  [{ pending: true, mode: 'skeleton', hasSkeleton: true }, false, 'skeleton'],
  [{ pending: true, mode: 'skeleton' }, false, 'spinner'],
  [{ fetching: true, mode: 'skeleton', hasSkeleton: true, hasContent: true }, false, 'spinner'],
])('a read %j, offline %s, shows as %s', (read, offline, shown) => {
  // `fetching` is left out on purpose: a pending read without it shows a spinner, while one with
  // `false` shows nothing.
  const calm = { pending: false, hasContent: false, mode: 'spinner', hasSkeleton: false } as const;
  expect(readPresentation({ ...calm, ...read }, offline)).toBe(shown);
});

test('a failure is told as a read, unless the person did something', () => {
  expect(errorDescription({ error: forbidden }, 'zh')).toBe('当前账号无权查看此内容');
  expect(errorDescription({ error: forbidden, retryIntent: 'user-action' }, 'zh')).toBe(
    '你没有权限执行此操作。',
  );
  // Even a thrown value that is no `Error` must give some text.
  expect(errorDescription({ error: 'a text that was thrown' }, 'lo')).not.toBe('');
});
