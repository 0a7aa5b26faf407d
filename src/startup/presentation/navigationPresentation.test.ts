/*
 * Checks which account and learning language the interface presents while a session is being
 * restored, signed out or signed in. Each row gives the session, the stored snapshot and what was
 * shown before, then the account and language expected; the second table asks for the learnt
 * language alone.
 */
import type { SessionState } from '../session/sessionState';
import { learntLanguage, navigationPresentation } from './navigationPresentation';

const zh = { native_language: 'lo', learning_language: 'zh' } as const;
const snapshotOfB = { account: 'B', language: 'zh' } as const;

type Session = Pick<SessionState, 'status' | 'subjectId' | 'learningDirection'>;
const restoring: Session = { status: 'bootstrapping', subjectId: null };
const offline: Session = { status: 'retryable', subjectId: null };
const signedIn: Session = { status: 'authenticated', subjectId: 'A' };

// The interface itself is set to learning Lao.
test.each([
  ['nothing shown yet: the stored account', restoring, snapshotOfB, null, 'B', 'zh'],
  ['offline: the stored account', offline, snapshotOfB, null, 'B', 'zh'],
  ['offline: the account shown before', offline, snapshotOfB, ['A', 'lo'], 'A', 'lo'],
  ['restoring after nobody was shown', restoring, snapshotOfB, [null, 'lo'], 'B', 'zh'],
  ['nothing stored', restoring, { account: null }, null, null, 'lo'],
  ['signed out', { ...restoring, status: 'anonymous' }, snapshotOfB, ['B', 'zh'], null, 'lo'],
  ['signed in', { ...signedIn, learningDirection: zh }, snapshotOfB, ['B', 'lo'], 'A', 'zh'],
  ['signed in, no direction known', signedIn, snapshotOfB, ['A', 'zh'], 'A', 'lo'],
] as const)('%s', (_, session, snapshot, shown, account, learningLanguage) => {
  // A null row stays null: nothing was shown before. [null, 'lo'] means a presentation without an
  // account, and that one must not pin its language: account B then comes from the snapshot,
  // differs from null, and so the stored zh wins over lo.
  const previous = shown && { account: shown[0], learningLanguage: shown[1] };
  expect(navigationPresentation(session, snapshot, 'lo', previous)).toEqual({
    account,
    learningLanguage,
  });
});

test.each([
  ['the stored one while it is restored', offline, 'zh'],
  ['none for nobody', { ...restoring, status: 'anonymous' }, undefined],
  ['its own', { ...signedIn, learningDirection: { ...zh, learning_language: 'lo' } }, 'lo'],
  ['none when its own is unknown', signedIn, undefined],
] as const)('the learnt language of an account: %s', (_, session, language) => {
  expect(learntLanguage(session, snapshotOfB)).toBe(language);
});
