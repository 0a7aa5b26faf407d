import { later, settle } from '../../learning/data/testing';
import { createHandwritingLookup, foundNothing } from './handwritingLookup';
import { extendStroke, takesStroke } from './ink';

const DOT = { x: 1, y: 1, t: 5 };
const dots = (count: number) => Array.from({ length: count }, () => DOT);

test.each([
  [true, [dots(4095)], [{ ...DOT, x: 320 }]],
  [false, [dots(4095)], dots(2)],
  [false, dots(64).map((dot) => [dot]), [DOT]],
  [false, [], [{ ...DOT, x: 320.5 }]],
  [false, [], [{ ...DOT, y: Number.NaN }]],
  [false, [[DOT]], [{ ...DOT, t: 4 }]],
])('the ink’s limits, case %#', (taken, ink, stroke) => {
  expect(takesStroke(ink, stroke)).toBe(taken);
});

test('the pad keeps touches inside the box and in time, and drops tremors', () => {
  expect(extendStroke([[DOT]], [], { x: -9, y: 400, t: 0 })).toEqual([{ x: 0, y: 320, t: 5 }]);
  expect(extendStroke([], [DOT], { ...DOT, x: 1.9 })).toEqual([DOT]);
  expect(extendStroke([dots(4096)], [], DOT)).toEqual([]);
});

async function setUp(isDownloaded: () => Promise<boolean> = async () => true) {
  const answer = later<{ candidates: string[] }>();
  const lookup = createHandwritingLookup({
    isHandwritingModelDownloadedAsync: isDownloaded,
    downloadHandwritingModelAsync: async () => {},
    recognizeHandwritingAsync: () => answer.promise,
  });
  lookup.activate();
  await settle();
  lookup.addStroke([DOT]);
  lookup.recognize();
  return { lookup, answer };
}

test.each([
  ['中中A々国', '中国', false],
  ['A', '', true],
])('the answer %s offers "%s"', async (answered, offered, nothing) => {
  const { lookup, answer } = await setUp();
  answer.resolve({ candidates: [...answered] });
  await settle();
  expect(lookup.getSnapshot().candidates).toEqual([...offered]);
  expect(foundNothing(lookup.getSnapshot())).toBe(nothing);
});

test.each(['leave', 'undo'] as const)(
  'an answer dropped by %s is not "nothing found"',
  async (act) => {
    const { lookup, answer } = await setUp();
    lookup[act]();
    answer.resolve({ candidates: ['中'] });
    await settle();
    expect(lookup.getSnapshot()).toMatchObject({ phase: 'ready', candidates: [] });
    expect(foundNothing(lookup.getSnapshot())).toBe(false);
  },
);

test('a download that leaves no model has failed, and keeps the ink', async () => {
  const { lookup } = await setUp(async () => false);
  lookup.download();
  await settle();
  expect(lookup.getSnapshot()).toMatchObject({ issue: 'download', strokes: [[DOT]] });
});

test('the next stroke makes up for a failed check of the model', async () => {
  const check = jest.fn(async () => true).mockRejectedValueOnce(new Error('busy'));
  const { lookup } = await setUp(check);
  await settle();
  expect(lookup.getSnapshot()).toMatchObject({ modelReady: true, issue: null, strokes: [[DOT]] });
});
