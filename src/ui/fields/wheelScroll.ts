import { valueAtOffset } from './numberWheel';

export interface Wheel {
  values: readonly number[];
  /** The row that belongs in the middle. */
  index: number;
  rowHeight: number;
  choose: (value: number | undefined) => void;
}

interface WheelPorts {
  /** The wheel of the moment. */
  read: () => Wheel;
  scrollTo: (offset: number) => void;
  /** A browser does not tell whose hand scrolls, nor when it lets go. */
  knowsHand: boolean;
}

/** Longer than the wheel takes to roll into its row. */
const REST_MS = 400;

/**
 * Keeps the selected row in the middle, except while somebody scrolls. Only that scrolling chooses:
 * a late report of a position that the wheel took by itself would bring an older value back.
 */
export function createWheelScroll({ read, scrollTo, knowsHand }: WheelPorts) {
  let dragging = false;
  let rest: ReturnType<typeof setTimeout> | undefined;
  /** Where the wheel went by itself, until somebody scrolls it away from there. */
  let placed: number | undefined;

  const show = (index: number) => {
    placed = index * read().rowHeight;
    scrollTo(placed);
  };
  const place = () => {
    if (!dragging && rest === undefined) show(read().index);
  };
  const forget = () => {
    clearTimeout(rest);
    rest = undefined;
  };
  const choose = (offset: number) => {
    const { values, rowHeight } = read();
    read().choose(valueAtOffset(values, offset, rowHeight));
  };
  /** Once all is still, the wheel shows what its owner made of the choice. */
  const settle = () => {
    forget();
    rest = setTimeout(() => {
      rest = undefined;
      place();
    }, REST_MS);
  };

  return {
    place,
    forget,
    begin() {
      forget();
      dragging = true;
    },
    scrolled(offset: number) {
      const away = placed === undefined || Math.abs(offset - placed) >= 1;
      if (knowsHand ? !dragging : !away) return;
      placed = undefined;
      choose(offset);
      if (!knowsHand) settle();
    },
    end(offset: number) {
      dragging = false;
      choose(offset);
      settle();
    },
    /** A tapped row is in the middle at once. */
    jump(value: number) {
      dragging = false;
      forget();
      read().choose(value);
      show(read().values.indexOf(value));
    },
  };
}
