// The list draws few rows, so the place of a far one is unknown at first. The jump then has all
// rows drawn, goes to where the row should be, and tries again until it has been measured.
import { createStore } from '../../core/state/store';

const SETTLE_MS = 100;
const RETRY_MS = 200;

interface UnitList {
  /** Of each row of the stage, with the gap below it; unknown until it has been laid out. */
  heights(): readonly (number | undefined)[];
  scrollTo(offset: number): void;
  /** The row is where it should be, as far as that can be told. */
  arrived(): void;
}

export function createUnitJump(list: UnitList) {
  const { getSnapshot, subscribe, set: setFullRender } = createStore(false);
  let timer: ReturnType<typeof setTimeout> | undefined;

  function scrollToUnit(index: number, retries: number) {
    const heights = list.heights();
    const known = heights.filter((height) => height !== undefined);
    const average = known.reduce((sum, height) => sum + height, 0) / Math.max(1, known.length);
    const above = heights.slice(0, index);
    list.scrollTo(above.reduce<number>((sum, height) => sum + (height ?? average), 0));
    const failed = heights[index] === undefined || above.includes(undefined);
    const again = failed && retries < heights.length + 3;
    setFullRender(again);
    if (again) timer = setTimeout(() => scrollToUnit(index, retries + 1), RETRY_MS);
    else timer = setTimeout(list.arrived, SETTLE_MS);
  }

  function cancel() {
    clearTimeout(timer);
    setFullRender(false);
  }

  return {
    getSnapshot,
    subscribe,
    cancel,
    dispose: cancel,
    /** Waits a moment first: a popover that has just opened or closed moves the rows below it. */
    to(index: number) {
      clearTimeout(timer);
      timer = setTimeout(() => scrollToUnit(index, 0), SETTLE_MS);
    },
  };
}
