import { createScrollAnchor } from './scrollAnchor';

function laidOut(pending: string | null) {
  const ports = { store: jest.fn(), clear: jest.fn(), scrollTo: jest.fn() };
  const anchor = createScrollAnchor({
    ...ports,
    pending,
    isEnabled: () => true,
    topInset: () => 150,
    storedOffset: () => 35,
  });
  anchor.listLayout(60);
  anchor.rowLayout('a', 0);
  anchor.rowLayout('b', 400);
  return { ...ports, anchor };
}

test('the stored place is restored once, and not overwritten before', () => {
  const { anchor, scrollTo, clear } = laidOut('b');
  anchor.onScroll(0);
  anchor.sectionLayout(600);
  anchor.rowLayout('b', 500);
  expect(scrollTo.mock.calls).toEqual([[945]]);
  expect(clear).not.toHaveBeenCalled();
});

test('a drag wins over a late restore, and the top forgets the place', () => {
  const { anchor, scrollTo, clear } = laidOut('b');
  anchor.onScrollBeginDrag();
  anchor.sectionLayout(600);
  anchor.onScroll(100);
  expect(scrollTo).not.toHaveBeenCalled();
  expect(clear).toHaveBeenCalled();
});

test('the post that moves into the place of a deleted one is stored', () => {
  const { anchor, store } = laidOut(null);
  anchor.sectionLayout(600);
  anchor.rowLayout('b', null);
  anchor.rowLayout('c', 400);
  anchor.onScroll(945);
  expect(store.mock.calls).toEqual([['c', 35]]);
});
