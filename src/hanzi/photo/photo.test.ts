/*
 * Checks the photo search from its arithmetic up to a whole visit. The geometry is called
 * directly, while finger paths are played through a canvas view whose committed crops are
 * recorded. Visits run against fake ports whose promises can be held back, so that closing or
 * failing can be timed to a given stage. The last table covers which picker files may be deleted.
 */
import { later, settle } from '../../learning/data/testing';
import type { PhotoRect } from '../../platform/recogniser/recogniserTypes';
import { releasePickerCopy } from '../../platform/releasePickerCopy';
import { createCanvasView } from './canvasView';
import { adjustCrop, constrainPan, defaultCrop, selectionRect } from './cropGeometry';
import { createPhotoSearch } from './photoSearch';

const rect = ([x = 0, y = 0, width = 0, height = 0]: readonly number[]) => ({
  x,
  y,
  width,
  height,
});

describe('geometry', () => {
  // Each row drags a crop of 20 × 20 at (10, 10) in a photo of 100 × 100. In the first, the corner
  // goes to (4.5, 13.2) and is rounded outwards to (4, 13), while the far corner stays at (30,
  // 30): 26 × 17. In the third, a minimum of 25 exceeds the crop itself and pushes the edges out
  // to 5.
  test.each([
    ['top-left', -5.5, 3.2, 8, [4, 13, 26, 17]],
    ['top-left', 100, 100, 8, [22, 22, 8, 8]],
    ['top-left', 1, 1, 25, [5, 5, 25, 25]],
    ['bottom-right', -100, -100, 8, [10, 10, 8, 8]],
    ['top-right', 500, -500, 8, [10, 0, 90, 30]],
    ['move', 2.5, -0.5, 8, [13, 10, 20, 20]],
    ['move', 500, -20, 8, [80, 0, 20, 20]],
  ] as const)('%s by %d, %d', (action, x, y, minimum, expected) => {
    const image = { width: 100, height: 100 };
    expect(adjustCrop(rect([10, 10, 20, 20]), { x, y }, image, action, minimum)).toEqual(
      rect(expected),
    );
  });

  test('selections, pan limits and the first crop', () => {
    const image = { width: 1000, height: 750 };
    // From 10.2 to 17.1 covers the pixels 10 to 18, just the 8 that are needed. Ending at 16.9
    // gives 7, hence the null below.
    expect(selectionRect({ x: 17.1, y: 5.9 }, { x: 10.2, y: 13.1 })).toEqual(rect([10, 5, 8, 9]));
    expect(selectionRect({ x: 10.2, y: 5.9 }, { x: 16.9, y: 13.1 })).toBeNull();
    // The photo fits as 344 × 258 and at zoom 2 measures 688 × 516. Half of what overhangs is the
    // limit: 172 across and 73 down.
    expect(constrainPan(image, { x: 344, y: 370 }, 2, { x: 999, y: -999 })).toEqual({
      x: 172,
      y: -73,
    });
    expect(defaultCrop(image)).toEqual(rect([160, 210, 680, 285]));
  });
});

describe('fingers on the photo', () => {
  // The third number is the spread of two fingers; without it there is one.
  const finger = ([x = 0, y = 0, distance = 0]: readonly number[]) =>
    ({ x, y, distance, count: distance ? 2 : 1 }) as const;
  // Photo and viewport are both 400 × 400, so at zoom 1 a view point equals a pixel. The crop
  // stays as given: `onCrop` only records what was committed.
  function touch(framing: boolean, path: readonly (readonly number[])[]) {
    const crops: (PhotoRect | null)[] = [];
    const onSelect = jest.fn();
    const view = createCanvasView(() => ({
      image: { uri: 'photo', width: 400, height: 400 },
      crop: rect([100, 100, 200, 200]),
      symbols: [{ text: '大', bounds: rect([180, 180, 40, 40]) }],
      busy: false,
      onCrop: (crop) => crops.push(crop),
      onSelect,
    }));
    // Has to come before `begin`, which starts no gesture in an unmeasured viewport.
    view.resize({ x: 400, y: 400 });
    if (framing) view.toggleFraming();
    const [first, ...rest] = path.map(finger);
    view.begin(first!)({ x: 0, y: 0 });
    for (const sample of rest) view.move(sample);
    view.release();
    return { crops, selects: onSelect.mock.calls.length, ...view.getSnapshot() };
  }

  // A null crop means that `onCrop` was not called at all. The small drawing is 6 pixels wide,
  // below the 8 required. The dragged corner is taken about 14 points from (300, 300) and moved by
  // -50, so 200 becomes 150.
  test.each([
    [
      'a drag inside the frame moves it',
      true,
      [
        [200, 200],
        [210, 220],
      ],
      [110, 120, 200, 200],
    ],
    [
      'one outside draws anew',
      true,
      [
        [10, 10],
        [60, 40],
      ],
      [10, 10, 50, 30],
    ],
    [
      'too small a drawing is dropped',
      true,
      [
        [10, 10],
        [16, 40],
      ],
      null,
    ],
    [
      'a corner is dragged without framing too',
      false,
      [
        [310, 310],
        [260, 260],
      ],
      [100, 100, 150, 150],
    ],
    ['a tap beside a corner grows it', false, [[90, 90]], [76, 76, 224, 224]],
    [
      'a pinch commits nothing',
      true,
      [
        [10, 10],
        [60, 60],
        [60, 60, 50],
        [60, 60, 90],
      ],
      null,
    ],
  ])('%s', (_, framing, path, crop) => {
    expect(touch(framing, path).crops).toEqual(crop ? [rect(crop)] : []);
  });

  test('a pinch zooms, the finger that stays pans, and a tap chooses unless framing', () => {
    // The spread grows from 50 to 150, which gives zoom 3. Lifting one finger makes the middle
    // jump from 220 to 300 without counting as movement; only the last 30 points pan.
    const pinch = [
      [200, 200],
      [220, 200, 50],
      [220, 200, 150],
      [300, 200],
      [330, 200],
    ];
    expect(touch(false, pinch)).toMatchObject({ zoom: 3, pan: { x: 30, y: 0 }, selects: 0 });
    // Moving 3 points is still a tap. It lands on the symbol, but with framing on it is aimed at
    // the crop and chooses nothing.
    expect(
      [false, true].map(
        (framing) =>
          touch(framing, [
            [200, 200],
            [203, 200],
          ]).selects,
      ),
    ).toEqual([1, 0]);
  });
});

describe('a visit', () => {
  // `kept` holds the files that exist at the moment. Releasing one that is not there adds an
  // entry, so a double release fails the same comparison as a leak.
  function setUp() {
    const kept = new Set<string>();
    // Read when a stage is reached, so replacing a promise holds up only the calls that come
    // later.
    const gates = {
      access: Promise.resolve(),
      pick: Promise.resolve(),
      prepare: Promise.resolve(),
    };
    let picks = 0;
    const free = async (uri: string) => {
      if (!kept.delete(uri)) kept.add(`${uri} released twice`);
    };
    const search = createPhotoSearch('camera', {
      requestAccess: () => gates.access.then(() => ({ granted: true })),
      async pick() {
        // Counted before the wait, so a picker that was opened and never finished shows in the
        // number.
        const uri = `picked-${++picks}`;
        await gates.pick;
        kept.add(uri);
        return [{ uri }];
      },
      releaseSource: free,
      native: {
        async prepareImageAsync(source) {
          await gates.prepare;
          kept.add(`copy of ${source}`);
          return { uri: `copy of ${source}`, width: 9, height: 9 };
        },
        recognizeAsync: async () => ({ text: '大', symbols: [] }),
        releaseAsync: free,
      },
    });
    return { search, kept, gates, picks: () => picks };
  }

  // The first photo passes freely, then the second is stopped at the named stage. Closing during
  // the access request must keep the picker from opening, so the count stays at 1. The two
  // overlapping selections may open only one picker between them.
  test.each([
    ['access', 1],
    ['pick', 2],
    ['prepare', 2],
  ] as const)('closed during the %s of a second photo leaves no copy', async (stage, opened) => {
    const { search, kept, gates, picks } = setUp();
    search.activate();
    await settle();
    const gate = later();
    gates[stage] = gate.promise;
    void search.select('camera');
    void search.select('library');
    await settle();
    search.dispose();
    gate.resolve();
    await settle();
    expect([[...kept], picks()]).toEqual([[], opened]);
  });

  test('a failed photo keeps the last one and its choice; a new one replaces both', async () => {
    const { search, kept, gates } = setUp();
    search.activate();
    await settle();
    search.chooseCharacter('大');
    const gate = later();
    gates.prepare = gate.promise;
    const failing = search.select('library');
    await settle();
    gate.reject(new Error('no picture'));
    await failing;
    // The image did not change and no reading began, so the selection made before the failure is
    // still there.
    expect(search.getSnapshot()).toMatchObject({ issue: 'prepare', selected: { text: '大' } });
    gates.prepare = Promise.resolve();
    await search.select('library');
    expect(search.getSnapshot()).toMatchObject({ result: { text: '大' }, selected: null });
    // The second pick failed, so the third supplies the only file left: its prepared copy. The
    // picked sources and the first copy are gone.
    expect([...kept]).toEqual(['copy of picked-3']);
  });
});

// Only the first address is accepted. The others step out of the folder, have a second dot in the
// name, end in something other than a picture type, or lie outside the cache directory.
test.each([
  ['file:///cache/ImagePicker/A1_b-2.JPG', true],
  ['file:///cache/ImagePicker/../secret.jpg', false],
  ['file:///cache/ImagePicker/a.b.png', false],
  ['file:///cache/ImagePicker/a.txt', false],
  ['content://media/ImagePicker/a.jpg', false],
])('%s is deleted: %s', async (uri, deleted) => {
  const remove = jest.fn();
  await releasePickerCopy(uri, { cacheDirectory: () => 'file:///cache/', remove });
  expect(remove).toHaveBeenCalledTimes(Number(deleted));
});
