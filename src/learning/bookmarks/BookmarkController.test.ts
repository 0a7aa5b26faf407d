/*
 * Runs the controller against a server that is one boolean, so that what was sent and what was
 * saved can differ. Each test builds its own scope and client through `setUp`, then replaces
 * single calls with one-time answers to lose a write, a read or both. After that the calls fall
 * back to the working client, which is how a retry can succeed.
 */
import { TimeoutError } from '../../core/errors/appError';
import { later, settle, testScope } from '../data/testing';
import { BookmarkController } from './BookmarkController';

function setUp() {
  const session = testScope();
  const server = { saved: false };
  const client = {
    bookmarked: jest.fn(async () => server.saved),
    setBookmark: jest.fn(async (_id: string, on: boolean) => {
      server.saved = on;
    }),
  };
  // Controllers opened in one test share scope and item, so they hear each other's confirmed
  // changes. Without `initial` the value is unknown until a load.
  function open(initial?: boolean) {
    const controller = new BookmarkController(session.scope, 'word', client, initial);
    controller.activate();
    return controller;
  }
  return { ...session, server, client, open };
}

const lost = new TimeoutError();

// In all three cases the read after the write succeeds, so nothing stays uncertain. A lost answer
// with `saved` true counts as success, because the value read equals the wish.
test.each([
  ['applied, its answer lost', true, lost, { value: true, error: null }],
  ['failed', false, lost, { value: false, error: lost }],
  ['accepted, but not applied', false, null, { error: { code: 'LEARNING_PROGRESS_CONFLICT' } }],
])('a write that was %s is judged by reading back', async (_name, applied, failure, state) => {
  const { server, client, open } = setUp();
  client.setBookmark.mockImplementationOnce(async () => {
    server.saved = applied;
    if (failure) throw failure;
  });
  const bookmark = open(false);
  await bookmark.toggle();
  expect(bookmark.state).toMatchObject({ ...state, busy: false });
  expect(bookmark.uncertain).toBe(false);
});

test('a write that could not be read back is uncertain, and its retry reads first', async () => {
  const { client, open } = setUp();
  const bookmark = open(false);
  client.bookmarked.mockRejectedValueOnce(lost);
  await bookmark.toggle();
  expect(bookmark.uncertain).toBe(true);
  // The write did reach the server, so the retry reads true, finds the wish fulfilled and sends
  // nothing: one write in all.
  await bookmark.retry();
  expect(bookmark.state).toMatchObject({ value: true, desired: true, busy: false, error: null });
  expect(client.setBookmark).toHaveBeenCalledTimes(1);
});

test('a read that fails is no failed write, and one that succeeds leaves a failed write to its retry', async () => {
  const { client, open } = setUp();
  const bookmark = open();
  client.bookmarked.mockRejectedValueOnce(lost);
  await bookmark.load();
  expect(bookmark.state).toMatchObject({ value: null, busy: false, error: null, readError: lost });
  await bookmark.load();
  expect(bookmark.state).toMatchObject({ value: false, readError: null });

  // The write never changes `saved` here, and its reading back fails too. The next load reads
  // false, which ends the uncertainty but keeps the wish and its error, as false is not what was
  // wanted.
  client.setBookmark.mockRejectedValueOnce(lost);
  client.bookmarked.mockRejectedValueOnce(lost);
  await bookmark.toggle();
  await bookmark.load();
  expect(bookmark.state).toMatchObject({ value: false, desired: true, error: lost });
  expect(bookmark.uncertain).toBe(false);
  await bookmark.retry();
  expect(bookmark.state).toMatchObject({ value: true, error: null });
});

test('the last wish wins, and another screen of the item hears of it', async () => {
  const { client, open } = setUp();
  const [bookmark, other] = [open(), open()];
  // Nothing has been read, so there is no wish to turn round and the press does nothing.
  await bookmark.toggle();
  expect(client.setBookmark).not.toHaveBeenCalled();

  await bookmark.load();
  // The second toggle finds the first still at work and only changes the wish; the running loop
  // then writes again, first true, then false.
  await Promise.all([bookmark.toggle(), bookmark.toggle()]);
  expect(client.setBookmark.mock.calls.map(([, on]) => on)).toEqual([true, false]);
  expect(other.state).toMatchObject({ value: false, desired: false });
});

test.each([
  ['restore', true],
  ['signOut', false],
] as const)('a write interrupted by the session, then %s, shows %s', async (ending, value) => {
  const { server, client, open, ...session } = setUp();
  const write = later();
  client.setBookmark.mockReturnValueOnce(write.promise);
  const bookmark = open(false);
  const toggled = bookmark.toggle();
  await settle();
  session.interrupt();
  // The one-time answer replaces the call that would save, so the test marks the write as applied
  // by hand.
  server.saved = true;
  write.resolve();
  await settle();
  session[ending]();
  await toggled;
  expect(bookmark.state).toMatchObject({ value, error: null });
});
