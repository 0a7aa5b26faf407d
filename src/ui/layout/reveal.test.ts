import { tapShield } from '../tapShield/tapShield';
import { type Measurable, revealIn, revealOn, type ScrollBody } from './reveal';

const placed = (top: number, height: number): Measurable => ({
  measureInWindow: (answer) => answer(0, top, 360, height),
});
const HIDDEN = placed(0, 0);

test('a press that leads to another screen leaves the page where it was', () => {
  const scrollBy = jest.fn();
  revealIn(placed(100, 600), HIDDEN, scrollBy);
  revealIn(HIDDEN, placed(700, 80), scrollBy);
  expect(scrollBy).not.toHaveBeenCalled();
});

test('a page scrolls from where it stands, whatever its last scroll event told', () => {
  const scrollTo = jest.fn();
  const page = {
    scrollTo,
    getNativeScrollRef: () => placed(100, 600),
    getInnerViewRef: () => placed(-200, 2000),
  };
  revealOn(page as unknown as ScrollBody, placed(700, 80));
  expect(scrollTo).toHaveBeenCalledWith({ y: 388 });
});

test('only a page that moves under the finger takes no second tap there', () => {
  jest.useFakeTimers();
  const spot = { x: 200, y: 300 };
  const moves: number[] = [];
  const show = (top: number) => revealIn(placed(100, 600), placed(top, 80), (by) => moves.push(by));
  tapShield.noteTouch(spot);
  show(400);
  show(612.3);
  expect([moves, tapShield.getSnapshot()]).toEqual([[], null]);
  show(700);
  expect([moves, tapShield.getSnapshot()]).toEqual([[88], spot]);
});
