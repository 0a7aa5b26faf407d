/*
 * Drives a fresh store in each test through its public methods and reads the outcome from its
 * snapshot. Jest's fake clock moves timers and Date.now together, so countdowns, waiting ages and
 * repeat checks can be tested to the millisecond. Tables cover single rules with their expected
 * result, while the longer tests mix pauses, screen changes and running actions, where the order
 * of calls is the point.
 */
import type { FeedbackOptions, FeedbackType } from './feedbackRules';
import { FeedbackStore } from './feedbackStore';

const action = { label: 'Undo', onPress: () => {} };

let store: FeedbackStore;
const shown = () => store.getSnapshot().active?.message ?? null;
const waiting = () => store.getSnapshot().queue.map((item) => item.message);
const wait = (ms: number) => jest.advanceTimersByTime(ms);

beforeEach(() => {
  // Starting well above zero leaves room for the test that sets the clock back.
  jest.useFakeTimers({ now: 1_000_000 });
  store = new FeedbackStore();
});
afterEach(() => jest.useRealTimers());

describe('time on screen', () => {
  // One emoji is two UTF-16 units but one code point. Eighty of them must still count as 80, not
  // 160, and so stay on the short side of the limit.
  const long = (count: number) => '😀'.repeat(count);
  test.each<[string, string, FeedbackOptions, number]>([
    ['short', long(80), {}, 4000],
    ['long', long(81), {}, 6000],
    ['own duration', 'a', { duration: 500 }, 500],
    ['useless duration', 'a', { duration: Number.POSITIVE_INFINITY }, 4000],
    ['zero is not "for ever"', 'a', { duration: 0 }, 4000],
    ['with an action', 'a', { duration: 3000, action }, 8000],
    ['longer than a timer can hold', 'a', { duration: 2 ** 40 }, 2 ** 31 - 1],
  ])('%s', (_name, message, options, ms) => {
    store.show(message, 'info', options);
    // Checking one millisecond before the end and then the end itself pins the exact duration,
    // including the cap on timers.
    wait(ms - 1);
    expect(shown()).toBe(message);
    wait(1);
    expect(shown()).toBeNull();
  });

  test('only a running countdown spends it', async () => {
    let finish = () => {};
    const onPress = () => new Promise<void>((_resolve, reject) => (finish = () => reject()));
    const { id } = store.show('a', 'info', { action: { label: 'Undo', onPress } });
    // The action gives the message 8000 ms. These 3000 leave 5000, the modal and the screen reader
    // cost nothing, and the 1000 before the press leave 4000, which are still there after the
    // action fails.
    wait(3000);

    const release = store.blockModal('modal-1');
    wait(60_000);
    store.setScreenReader(true);
    // The modal goes while the screen reader is still on, so lifting one of two holds must not
    // start the countdown.
    release();
    wait(60_000);
    store.setScreenReader(false);
    wait(1000);
    const running = store.performAction(id);
    expect(store.getSnapshot().active?.busy).toBe(true);
    wait(60_000);
    // Rejecting, not resolving, keeps the message: a finished action would hide it.
    finish();
    await running;

    expect(store.getSnapshot().active?.busy).toBe(false);
    wait(3999);
    expect(shown()).toBe('a');
    wait(1);
    expect(shown()).toBeNull();
  });

  test('a longer time is taken, a shorter one is not', () => {
    const { id } = store.show('a');
    // 10,000 is more than the 4000 the message has and replaces it; the 5000 that follows is less
    // than 10,000 and changes nothing.
    store.extendTimeout(id, 10_000);
    store.extendTimeout(id, 5000);
    wait(9999);
    expect(shown()).toBe('a');
    wait(1);
    expect(shown()).toBeNull();
  });

  test('a persistent message stays until it is closed', () => {
    const handle = store.show('a', 'info', { persistent: true });
    wait(10 ** 8);
    expect(shown()).toBe('a');
    handle.close();
    expect(shown()).toBeNull();
  });
});

describe('who is shown', () => {
  type Call = [message: string, type: FeedbackType, options?: FeedbackOptions];
  test.each<[string, Call[], string, string[]]>([
    [
      'in turn',
      [
        ['a', 'info'],
        ['b', 'success'],
      ],
      'a',
      ['b'],
    ],
    [
      'an error at once',
      [
        ['a', 'info'],
        ['b', 'error'],
      ],
      'b',
      [],
    ],
    [
      'an error after an open action',
      [
        ['a', 'info', { action }],
        ['b', 'error'],
      ],
      'a',
      ['b'],
    ],
    [
      'an unconfirmed result like an error',
      [
        ['a', 'warn'],
        ['b', 'info', { outcome: 'pending-confirmation' }],
      ],
      'b',
      [],
    ],
    [
      'at most three wait, the least important goes',
      [
        ['a', 'error'],
        ['b', 'info'],
        ['c', 'warn'],
        ['d', 'info'],
        ['e', 'error'],
      ],
      'a',
      ['e', 'c', 'b'],
    ],
  ])('%s', (_name, calls, first, rest) => {
    for (const [message, type, options] of calls) store.show(message, type, options);
    // In the last row a is on screen and b, c, d wait. Then e makes four, and of the equally
    // unimportant b and d the newer d is dropped.
    expect(shown()).toBe(first);
    // Both sides are sorted because the waiting list is kept in order of arrival; priority counts
    // only when the next message is picked.
    expect(waiting().sort()).toEqual([...rest].sort());
  });

  test('the important ones come first, and nobody waits ten seconds', () => {
    store.show('now', 'info', { action, duration: 9000 });
    store.show('info');
    store.show('warning', 'warn');
    store.show('undo', 'info', { action });
    // At 9000 ms all three are young enough, and the one with an action wins. When it ends at
    // 17,000 the other two are past the 10,000 limit and are dropped, not shown.
    wait(9000);
    expect(shown()).toBe('undo');
    wait(8000);
    expect(shown()).toBeNull();
  });

  test('a full list refuses the newcomer', () => {
    store.blockModal('modal-1');
    for (const message of ['a', 'b', 'c']) store.show(message, 'error');
    // Three errors already fill the list, so the info is the least important of four and is
    // dropped at once. The empty id tells the caller.
    expect(store.show('d').id).toBe('');
    expect(waiting()).toEqual(['a', 'b', 'c']);
  });

  test('a waiting message that turns into an error is shown, however long it has waited', () => {
    store.setScreenReader(true);
    store.show('a');
    const upload = store.show('uploading');
    // With a screen reader on nothing expires, so the first message keeps its place while the
    // second one passes the age limit. Its update must both push the first aside and spare it from
    // being dropped as too old.
    wait(20_000);
    upload.update('upload failed', 'error');
    expect(shown()).toBe('upload failed');
  });
});

describe('repeated and settled messages', () => {
  test.each<[string, FeedbackType, FeedbackOptions, boolean, number, boolean]>([
    ['info, still there', 'info', {}, false, 1999, false],
    ['info, dismissed', 'info', {}, true, 1999, false],
    ['info, later', 'info', {}, true, 2000, true],
    ['error, still there', 'error', {}, false, 1999, false],
    ['error, dismissed', 'error', {}, true, 0, true],
  ])('%s', (_name, type, options, dismiss, after, isNew) => {
    const first = store.show('a', type, options);
    if (dismiss) first.close();
    wait(after);
    // Within 2000 ms a repeated info gets the first id even after it was closed. An error gets it
    // only while the first is still there.
    expect(store.show('a', type, options).id !== first.id).toBe(isNew);
  });

  test('a clock set back does not silence messages', () => {
    store.show('a').close();
    // The entry now lies in the future. Judged by age alone it would count as recent until the
    // clock caught up.
    jest.setSystemTime(0);
    store.show('a');
    expect(shown()).toBe('a');
  });

  test.each([
    ['in the foreground', true],
    ['in the background', false],
  ])('a success %s settles the errors of its operation', (_name, foreground) => {
    const operationId = 'save';
    store.setForeground(foreground);
    store.show('failed', 'error', { operationId });
    // In the background this success is not shown itself, yet it must remove the waiting error and
    // block later ones of the same operation.
    store.show('saved', 'success', { operationId });
    store.setForeground(true);
    expect(shown()).toBe(foreground ? 'saved' : null);
    expect(store.show('failed again', 'error', { operationId }).id).toBe('');
  });
});

describe('background', () => {
  test('errors wait for the return, unless it takes too long', () => {
    store.setForeground(false);
    expect(store.show('a').id).toBe('');
    expect(store.show('b', 'success').id).toBe('');
    store.show('c', 'error');
    wait(9999);
    expect(shown()).toBeNull();
    store.setForeground(true);
    expect(shown()).toBe('c');

    store.setForeground(false);
    store.show('d', 'error');
    wait(10_000);
    store.setForeground(true);
    // d reaches exactly 10,000 ms and is dropped, as the limit is exclusive. c was on screen
    // before the app left and is kept with its time unspent.
    expect(shown()).toBe('c');
    expect(waiting()).toEqual([]);
  });
});

describe('scopes', () => {
  test.each<[string, () => void, boolean]>([
    ['same screen', () => store.setRoute('chat'), false],
    ['another screen', () => store.setRoute('home'), true],
    ['there and back', () => ['home', 'chat'].forEach(store.setRoute), true],
    ['same account', () => store.setOwner('ann'), false],
    ['another account', () => store.setOwner('ben'), true],
    ['signed out', () => store.setOwner(null), true],
  ])('%s', (_name, change, leaves) => {
    store.setRoute('chat');
    store.setOwner('ann');
    const scope = store.captureScope();
    const handle = store.show('a', 'error');
    let boundaries = 0;
    store.subscribeScope(() => {
      boundaries += 1;
      // Listeners must hear of a change only after the new scope is in place; otherwise the old
      // one would still pass here.
      expect(store.isValid(scope)).toBe(false);
    });
    change();
    // Going there and back crosses two boundaries, so the check is for any, not for one. It ends
    // on the same key, and the route epoch alone tells the visits apart.
    expect(boundaries > 0).toBe(leaves);
    expect(shown()).toBe(leaves ? null : 'a');
    expect(store.show('late result', 'error', { scope }).id === '').toBe(leaves);
    handle.update('b');
    expect(shown()).toBe(leaves ? null : 'b');
  });

  test('what was left behind is told of once it can be seen, whatever screen that is', () => {
    store.setRoute('sheet');
    const uncover = store.blockModal('sheet');
    store.show('not sent', 'error', { outlastsScreen: true });
    store.show('of the sheet', 'error');
    // Both errors outwait the age limit under the modal. Only the one marked to outlast its screen
    // survives when the cover goes.
    wait(60_000);
    uncover();
    store.setRoute('feed');
    expect(shown()).toBe('not sent');
    expect(waiting()).toEqual([]);
    // The move to the next screen starts its 4000 ms afresh.
    wait(4000);
    expect(shown()).toBeNull();

    store.show('not sent', 'error', { outlastsScreen: true });
    // Another account drops even messages that outlast a screen.
    store.setOwner('ben');
    expect(shown()).toBeNull();
  });

  test('an action that outlives its screen touches nothing of the next one', async () => {
    let finish = () => {};
    const onPress = () => new Promise<void>((resolve) => (finish = resolve));
    const { id } = store.show('a', 'info', { action: { label: 'Undo', onPress } });
    const running = store.performAction(id);
    store.setRoute('home');
    store.show('b');
    // The action ends after its message was cleared, so hiding by the old id must find nothing and
    // leave b alone.
    finish();
    await running;
    expect(shown()).toBe('b');
  });
});

test('of several confirmations the first one registered may show', () => {
  const releaseFirst = store.blockModal('first', true);
  store.blockModal('plain');
  const releaseSecond = store.blockModal('second', true);
  store.setRoute('home');
  expect(store.getSnapshot()).toMatchObject({ modalId: 'first', paused: true });
  releaseFirst();
  expect(store.getSnapshot().modalId).toBe('second');
  releaseSecond();
  // The plain modal is still open, so messages stay paused although no confirmation is left.
  expect(store.getSnapshot()).toMatchObject({ modalId: null, paused: true });
});
