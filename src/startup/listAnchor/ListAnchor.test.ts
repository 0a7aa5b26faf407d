import { ListAnchor } from './ListAnchor';

const KEY = ['social', 'A', 'feed'];
const items = Array.from({ length: 60 }, (_, index) => ({ id: `row ${index}` }));

function setUp(stored: { id: string; offset: number } | null, inputs = {}) {
  const anchors = {
    anchor: jest.fn(() => stored?.id ?? null),
    anchorOffset: jest.fn(() => stored?.offset ?? 0),
    setAnchor: jest.fn(),
    clearAnchor: jest.fn(),
  };
  const list = { scrollToOffset: jest.fn(), scrollToIndex: jest.fn() };
  const anchor = new ListAnchor(anchors);
  anchor.list = list;
  anchor.inputs = { key: KEY, items, canSave: true, canRestore: true, ...inputs };
  anchor.reset();
  list.scrollToOffset.mockClear();
  const cancel = anchor.restore();
  return { anchor, anchors, list, cancel };
}

beforeAll(() => {
  jest.useFakeTimers();
  // Node has no frames.
  globalThis.requestAnimationFrame = (run) => setTimeout(run, 16) as unknown as number;
  globalThis.cancelAnimationFrame = clearTimeout;
});
afterEach(() => jest.clearAllTimers());

test('returns to the stored row and only then saves again', () => {
  const { anchor, anchors, list } = setUp({ id: 'row 40', offset: 30 });
  anchor.visibleChanged('row 0');
  anchor.scrolled(0);
  jest.runOnlyPendingTimers();
  expect(list.scrollToIndex).toHaveBeenCalledWith({ index: 40, animated: false, viewOffset: -30 });
  expect(anchors.setAnchor).not.toHaveBeenCalled();

  anchor.scrolled(4030);
  anchor.rowLaidOut('row 40', 4000);
  anchor.visibleChanged('row 40');
  expect(anchors.setAnchor).toHaveBeenLastCalledWith(KEY, 'row 40', 30);
});

test.each([
  ['no place is stored', null],
  ['the row is gone', { id: 'another row', offset: 0 }],
])('when %s the list stays and saves from the start', (_, stored) => {
  const { anchor, anchors, list } = setUp(stored);
  jest.runOnlyPendingTimers();
  expect(list.scrollToIndex).not.toHaveBeenCalled();
  anchor.visibleChanged('row 2');
  expect(anchors.setAnchor).toHaveBeenCalledWith(KEY, 'row 2');
});

test('a row that cannot be reached is tried five times in all, until the user drags', () => {
  const { anchor, anchors, list } = setUp({ id: 'row 40', offset: 0 });
  for (let tries = 1; tries <= 5; tries += 1) {
    jest.advanceTimersByTime(120);
    expect(list.scrollToIndex).toHaveBeenCalledTimes(tries);
    anchor.scrollFailed(40, 100);
    expect(list.scrollToOffset).toHaveBeenLastCalledWith({ offset: 4000, animated: false });
  }
  jest.advanceTimersByTime(10000);
  expect(list.scrollToIndex).toHaveBeenCalledTimes(5);
  anchor.visibleChanged('row 7');
  expect(anchors.setAnchor).not.toHaveBeenCalled();
  anchor.dragged();
  anchor.scrolled(700);
  expect(anchors.setAnchor).toHaveBeenCalledWith(KEY, 'row 7');
});

test('a list that is still drawing its rows after the last retry is tried again', () => {
  const { anchor, list } = setUp({ id: 'row 40', offset: 0 });
  for (let tries = 1; tries <= 5; tries += 1) {
    jest.advanceTimersByTime(120);
    anchor.scrollFailed(40, 100);
  }
  anchor.rowLaidOut('row 40', 9000);
  jest.runOnlyPendingTimers();
  expect(list.scrollToIndex).toHaveBeenCalledTimes(6);
});

test.each([
  ['an earlier row', 'row 39', 8600],
  ['the tall row itself', 'row 40', 9100],
])('stopped by the end of what is drawn with %s on top, it goes on as rows come', (_, row, at) => {
  const { anchor, anchors, list } = setUp({ id: 'row 40', offset: 300 });
  anchor.rowLaidOut('row 40', 9000);
  jest.runOnlyPendingTimers();
  anchor.scrolled(at);
  anchor.visibleChanged(row);
  anchor.rowLaidOut('row 38', 8000);
  jest.runOnlyPendingTimers();
  expect(list.scrollToIndex).toHaveBeenCalledTimes(1);
  expect(anchors.setAnchor).not.toHaveBeenCalled();

  anchor.rowLaidOut('row 41', 9700);
  jest.runOnlyPendingTimers();
  expect(list.scrollToIndex).toHaveBeenCalledTimes(2);
  anchor.scrolled(9300);
  anchor.visibleChanged('row 40');
  expect(anchors.setAnchor).toHaveBeenLastCalledWith(KEY, 'row 40', 300);
});

test('a drag before the first frame wins', () => {
  const { anchor, list } = setUp({ id: 'row 40', offset: 0 });
  anchor.dragged();
  jest.runOnlyPendingTimers();
  expect(list.scrollToIndex).not.toHaveBeenCalled();
});

test('a stored row that is at the top already counts as reached', () => {
  const { anchor, anchors } = setUp({ id: 'row 0', offset: 0 });
  anchor.visibleChanged('row 0');
  jest.runOnlyPendingTimers();
  anchor.visibleChanged('row 1');
  expect(anchors.setAnchor).toHaveBeenCalledWith(KEY, 'row 1');
});

test('back at the top, below a header, there is no place to keep', () => {
  const { anchor, anchors } = setUp(null);
  anchor.rowLaidOut('row 0', 56);
  anchor.visibleChanged('row 0');
  expect(anchors.clearAnchor).toHaveBeenCalledWith(KEY);
  expect(anchors.setAnchor).not.toHaveBeenCalled();
});

test('a list that may not save still returns to its place', () => {
  const { anchor, anchors, list } = setUp({ id: 'row 3', offset: 0 }, { canSave: false });
  jest.runOnlyPendingTimers();
  expect(list.scrollToIndex).toHaveBeenCalledWith({ index: 3, animated: false });
  anchor.visibleChanged('row 3');
  anchor.scrolled(900);
  expect(anchors.setAnchor).not.toHaveBeenCalled();
});
