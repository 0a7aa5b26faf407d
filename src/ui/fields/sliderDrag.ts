import { moveThumb, nearestThumb, type SliderScale, type SliderValues } from './rangeSlider';

export interface DraggedSlider extends SliderScale {
  values: SliderValues;
  disabled: boolean;
  onChange: (values: SliderValues) => void;
}

interface Drag {
  thumb: number;
  start: number;
  span: number;
  travel: number;
  /** The track was measured. On the phone that takes a moment, in which moves are only noted. */
  ready: boolean;
  before: SliderValues;
}

interface SliderPorts {
  /** The slider of the moment. */
  read: () => DraggedSlider;
  measureTrack: (answer: (x: number, width: number) => void) => void;
  showDragged: (thumb: number | null) => void;
}

/** A thumb follows the finger's travel from where the thumb was, and never jumps under the finger. */
export function createSliderDrag({ read, measureTrack, showDragged }: SliderPorts) {
  let drag: Drag | null = null;
  let touchX = 0;
  /** A browser reports a click even after the pointer has dragged. */
  let pulled = false;

  const stop = () => {
    drag = null;
    showDragged(null);
  };
  const move = (thumb: number, raw: number) => {
    const slider = read();
    if (!slider.disabled) slider.onChange(moveThumb(slider.values, thumb, raw, slider));
  };
  const follow = () => {
    if (!drag?.ready) return;
    const { minimum, maximum } = read();
    move(drag.thumb, drag.start + ((maximum - minimum) * drag.travel) / drag.span);
  };
  const valueAt = (pageX: number, answer: (raw: number, width: number) => void) => {
    measureTrack((x, width) => {
      const { minimum, maximum } = read();
      if (width > 0) answer(minimum + ((pageX - x) / width) * (maximum - minimum), width);
    });
  };

  return {
    touch(pageX: number) {
      if (drag) return;
      touchX = pageX;
      pulled = false;
    },
    grab(pageX: number) {
      pulled = true;
      const grabbed: Drag = {
        thumb: 0,
        start: 0,
        span: 1,
        travel: pageX - touchX,
        ready: false,
        before: read().values,
      };
      drag = grabbed;
      valueAt(touchX, (raw, width) => {
        if (drag !== grabbed) return;
        const { values } = read();
        grabbed.thumb = nearestThumb(values, raw);
        grabbed.start = values[grabbed.thumb] ?? values[0];
        grabbed.span = width;
        grabbed.ready = true;
        showDragged(grabbed.thumb);
        follow();
      });
    },
    pull(pageX: number) {
      if (!drag) return;
      drag.travel = pageX - touchX;
      follow();
    },
    stop,
    /** Somebody else took the gesture over, so it never was a choice. */
    undo() {
      const before = drag?.ready ? drag.before : null;
      stop();
      const { disabled, onChange } = read();
      if (before && !disabled) onChange(before);
    },
    tap(pageX: number) {
      if (pulled) return;
      valueAt(pageX, (raw) => {
        if (!drag) move(nearestThumb(read().values, raw), raw);
      });
    },
    /** The slider has left the screen. */
    forget() {
      drag = null;
    },
  };
}
