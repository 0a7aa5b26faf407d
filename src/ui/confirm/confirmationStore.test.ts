/*
 * Tests the queue of questions without any interface, on a feedback store of its own for each
 * test. Fake timers control the clock by which waiting questions expire, and hand-made promises
 * decide when an action succeeds or fails.
 */
import { FeedbackStore } from '../../design/feedback/feedbackStore';
import { ConfirmationStore } from './confirmationStore';

function setUp() {
  const feedback = new FeedbackStore();
  feedback.setRoute('chat');
  const store = new ConfirmationStore(feedback);
  const titles = () => store.getSnapshot().map(({ title }) => title);
  // An empty queue gives an empty string, which matches no request, as IDs start with
  // "confirmation-".
  const headId = () => store.getSnapshot()[0]?.id ?? '';
  return { feedback, store, titles, headId };
}

// The store compares `Date.now()` values, which the fake timers move along with
// `advanceTimersByTime`.
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

// The limit is exclusive: after 9999 ms an unseen question is kept, at 10000 ms it is dropped.
// Once seen, age no longer matters.
test.each([
  ['unseen and young', 9999, false, ['first']],
  ['unseen and old', 10_000, false, []],
  ['seen', 600_000, true, ['first']],
])('a question %s', (_name, age, seen, left) => {
  const { store, titles, headId } = setUp();
  store.show('first');
  if (seen) store.markShown(headId());
  jest.advanceTimersByTime(age);
  store.prune();
  expect(titles()).toEqual(left);
});

test('an action runs once, may fail and be tried again, and makes room for the next question', async () => {
  const { store, titles, headId } = setUp();
  const attempts: { resolve: () => void; reject: () => void }[] = [];
  const button = {
    onPress: () => new Promise<void>((resolve, reject) => attempts.push({ resolve, reject })),
  };
  store.show('first', undefined, [button]);
  store.show('second');
  const id = headId();
  const press = () => store.act(id, button, 'failed');

  const failing = press();
  // The first press has made the request busy, so this one returns at once without a second
  // attempt.
  await press();
  expect(attempts).toHaveLength(1);
  attempts[0]!.reject();
  await failing;
  expect(store.getSnapshot()[0]).toMatchObject({ title: 'first', busy: false, error: 'failed' });

  const succeeding = press();
  expect(store.getSnapshot()[0]).toMatchObject({ busy: true, error: undefined });
  attempts[1]!.resolve();
  await succeeding;
  expect(titles()).toEqual(['second']);
  // The ID now belongs to a closed question and no longer matches the head, so nothing runs.
  await press();
  expect(attempts).toHaveLength(2);
});

test('questions belong to one visit of one account', async () => {
  const { feedback, store, titles, headId } = setUp();
  const scope = feedback.captureScope();
  let fail = () => {};
  const button = { onPress: () => new Promise<void>((_resolve, reject) => (fail = reject)) };
  store.show('first', undefined, [button], scope);
  const running = store.act(headId(), button, 'failed');

  // A change of route clears the queue through the scope subscription, even with an action still
  // running.
  feedback.setRoute('home');
  expect(titles()).toEqual([]);
  // The scope was captured on the earlier route and is no longer valid, so the question is not
  // queued.
  store.show('too late', undefined, [], scope);
  expect(titles()).toEqual([]);

  store.show('home');
  feedback.setForeground(false);
  const onPress = jest.fn();
  // In the background a press is ignored and the question stays.
  await store.act(headId(), { onPress }, 'failed');
  expect(onPress).not.toHaveBeenCalled();

  // The failure arrives after its question is gone. Its ID is no longer found, so the error does
  // not end up on the question from "home".
  fail();
  await running;
  expect(store.getSnapshot()).toMatchObject([{ title: 'home', busy: false }]);
  expect(store.getSnapshot()[0]?.error).toBeUndefined();
  feedback.setOwner('another');
  expect(titles()).toEqual([]);
});
