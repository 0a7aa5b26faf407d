/*
 * Checks how text sizes grow with the system's font scale and how much padding centres a label's
 * ink. Small hand-written modules give fixed answers, so every expected number can be worked out
 * on paper.
 */
import { createTextScaler, inkInsets } from './textMeasures';

const body = { fontSize: 16, lineHeight: 24, letterSpacing: 0.5 };
/**
 * Letters grow by 1.25 but the line height only from 24 to 26, so the expected 30 can come only
 * from the ratio, 24 × 1.25. With the cap of 1.1 the letters stop at 17.6 and the line follows to
 * 26.4.
 */
const answers: Record<number, number> = { 16: 20, 24: 26 };

test.each([
  ['grows lines with their letters', 0, { fontSize: 20, lineHeight: 30, letterSpacing: 0.625 }],
  ['keeps to a cap', 1.1, { fontSize: 17.6, lineHeight: 26.4, letterSpacing: 0.55 }],
])('scaling %s', (_, cap, expected) => {
  const scaled = createTextScaler()(
    { scaledSp: (size) => answers[size] ?? 0 },
    body,
    true,
    cap,
    1.3,
  );
  for (const [name, value] of Object.entries(expected)) {
    expect(scaled).toHaveProperty(name, expect.closeTo(value, 5));
  }
});

test('each size is asked for once per font scale', () => {
  const asked: number[] = [];
  const module = {
    scaledSp: (size: number) => {
      asked.push(size);
      return size;
    },
  };
  const scale = createTextScaler();
  for (const fontScale of [1, 1, 1.3]) scale(module, body, true, 0, fontScale);
  // The second pass is answered from memory; the change to 1.3 empties it.
  expect(asked).toEqual([16, 24, 16, 24]);
});

test('there is nothing to scale without the module, without leave, or without a size', () => {
  const scale = createTextScaler();
  const module = { scaledSp: (size: number) => size };
  expect(scale(null, body, true, 0, 2)).toBeUndefined();
  expect(scale({}, body, true, 0, 2)).toBeUndefined();
  expect(scale(module, body, false, 0, 2)).toBeUndefined();
  expect(scale(module, { fontSize: 0 }, true, 0, 2)).toBeUndefined();
});

/**
 * The baseline lies 15 below the line's top and the box's middle at 10. Ink from -11 to 3 covers 4
 * to 18, whose middle is 11, so the box needs 2 more below.
 */
const line = (text: string, y = 0) => ({ text, y, height: 20, ascender: 15 });

test.each([
  [
    'ink low in the box',
    [line('Ok')],
    { top: -11, bottom: 3 },
    { paddingTop: 0, paddingBottom: 2 },
  ],
  [
    'ink high in the box',
    [line('Ok')],
    { top: -14, bottom: 2 },
    { paddingTop: 2, paddingBottom: 0 },
  ],
  [
    'two lines',
    [line('Ok'), line('好', 20)],
    { top: -11, bottom: 3 },
    { paddingTop: 0, paddingBottom: 2 },
  ],
  ['no ink', [line('Ok')], { top: 0, bottom: 0 }, undefined],
  ['blank text', [line('  ')], { top: -11, bottom: 3 }, undefined],
  ['no lines', [], { top: -11, bottom: 3 }, undefined],
])('a label with %s', (_, lines, ink, expected) => {
  expect(inkInsets({ textInkBounds: () => ink }, lines, { fontSize: 16 }, undefined)).toEqual(
    expected,
  );
});
