/*
 * Paints food, street and textile pictures, one function for each, by filling shapes on a new
 * canvas and returning it. The size goes only to the Canvas constructor: the shapes use the same
 * numbers at every size, laid out over roughly 0 to 100 in both directions. Shapes overlap, so the
 * order of the fills is part of the picture and must be kept.
 */
import { blob, Canvas, ellipse, fade, hills, rect, ring, stroke } from './canvas';

export const STILL_LIFES: Record<string, (size: number) => Canvas> = {
  tea(size) {
    const canvas = new Canvas(size, fade('#ffe9b8', '#dff0cf', 0, 45))
      .fill(ellipse(24, 22, 8), '#fffbe8')
      .fill(hills(36, 30, 38, 28, 36, 31, 37), '#8fbf86');
    // Eight rows at y 40 to 96. All repeat the same offsets, so their ridges run parallel, 8
    // apart, in alternating greens.
    for (let row = 0; row < 8; row++) {
      const y = 40 + row * 8;
      const color = row % 2 ? '#4f9350' : '#67ad5b';
      canvas.fill(hills(y + 3, y - 2, y + 2, y - 3, y + 1, y - 1, y + 4), color);
    }
    // The triangle comes after the head, which spans 52 to 60; its base at 56 leaves the lower
    // half of the face in view.
    return canvas
      .fill(blob([58, 70], [60, 61], [66, 59], [72, 62], [74, 74], [66, 77]), '#d6496b')
      .fill(ellipse(66, 56, 4), '#e7b48f')
      .fill(
        [
          [56, 56],
          [66, 47.5],
          [76, 56],
        ],
        '#e8c57a',
      )
      .fill(blob([72, 68], [80, 67], [82, 76], [74, 77]), '#a97142');
  },

  coffee(size) {
    // Built from the back forwards. The handle's ring spans x 65 to 83 and the cup reaches 73, so
    // the cup, filled later, hides the inner part of the ring.
    const canvas = new Canvas(size, fade('#f3dcc0', '#d9ab7c'))
      .fill(rect(0, 66, 100, 34), fade('#8c5a3a', '#6a4029', 66, 100))
      .fill(ellipse(50, 80, 34, 7), '#4c2c1c', 0.35)
      .fill(ellipse(50, 77, 31, 6.5), '#fffaf0')
      .fill(ring(74, 57, 9, 9, 3), '#fffaf0')
      .fill(blob([27, 44], [73, 44], [70, 66], [60, 76], [40, 76], [30, 66]), '#fffaf0')
      .fill(ellipse(50, 45, 23, 5.4), '#efe2cf')
      .fill(ellipse(50, 45.6, 20.5, 4.4), '#5a2f1b');
    for (const x of [40, 50, 60]) {
      canvas.fill(stroke(2.2, [x, 38], [x - 4, 30], [x + 3, 22], [x - 1, 13]), '#ffffff', 0.6);
    }
    for (const [x, y, turn] of [
      [12, 86, 0.6],
      [21, 92, -0.4],
      [84, 90, 0.3],
      [91, 83, 1.2],
    ] as const) {
      // Both ellipses share centre and turn, so the thin crease follows the bean however it lies.
      canvas
        .fill(ellipse(x, y, 4, 2.7, turn), '#3a1f12')
        .fill(ellipse(x, y, 3.4, 0.4, turn), '#8a5a3c');
    }
    return canvas;
  },

  noodles(size) {
    // The bowl is a stack of ellipses around (50, 56). Radii of 40, 37, 35 and 32 leave a cream
    // band of 3, a blue one of 2 and another cream one of 3. The soup's fade, 28 to 84, matches
    // its height of 56 plus and minus 28.
    const canvas = new Canvas(size, fade('#d94b3d', '#a52d2b'))
      .fill(ellipse(50, 60, 41, 36), '#5e1716', 0.35)
      .fill(ellipse(50, 56, 40, 36), '#fdf6e6')
      .fill(ellipse(50, 56, 37, 33), '#2f6fa3')
      .fill(ellipse(50, 56, 35, 31), '#fdf6e6')
      .fill(ellipse(50, 56, 32, 28), fade('#e08a3c', '#c9652b', 28, 84));
    for (let line = 0; line < 9; line++) {
      const y = 40 + line * 4;
      canvas.fill(
        stroke(2, [24, y + 4], [38, y - 2], [52, y + 4], [66, y - 1], [76, y + 3]),
        '#f9dc8f',
      );
    }
    canvas
      .fill(ellipse(38, 48, 10, 8, 0.3), '#fffaf0')
      .fill(ellipse(38, 48, 4.6), '#f6a623')
      .fill(blob([56, 40], [68, 38], [72, 48], [62, 52]), '#9c4a34');
    for (const [x, y] of [
      [52, 66],
      [62, 62],
      [45, 72],
      [68, 70],
      [33, 64],
      [57, 75],
    ] as const) {
      canvas.fill(ring(x, y, 2.4, 2, 1), '#4f9a45');
    }
    // The chopsticks come last to lie over the bowl, and run out at the right edge.
    return canvas
      .fill(
        [
          [66, 8],
          [69, 6],
          [100, 44],
          [100, 49],
        ],
        '#6b3b22',
      )
      .fill(
        [
          [75, 4],
          [78, 2],
          [100, 30],
          [100, 35],
        ],
        '#7d4729',
      );
  },

  lanterns(size) {
    // The street narrows from 50 wide at the bottom to 16 at y 66, which gives the depth.
    const canvas = new Canvas(size, fade('#1d2250', '#6a3d6b'))
      .fill(rect(0, 52, 24, 48), '#2a1e3c')
      .fill(rect(74, 44, 28, 56), '#2a1e3c')
      .fill(
        [
          [-2, 54],
          [12, 44],
          [28, 54],
        ],
        '#40284c',
      )
      .fill(
        [
          [70, 46],
          [88, 34],
          [106, 46],
        ],
        '#40284c',
      )
      .fill(
        [
          [24, 100],
          [42, 66],
          [58, 66],
          [74, 100],
        ],
        fade('#d98a55', '#7a4a5c', 66, 100),
      );
    // The first four windows belong to the left house, the last four to the right one.
    for (const [x, y] of [
      [5, 62],
      [14, 62],
      [5, 76],
      [14, 76],
      [80, 56],
      [90, 56],
      [80, 70],
      [90, 70],
    ] as const) {
      canvas.fill(rect(x, y, 5, 7), '#ffd27a');
    }
    canvas.fill(stroke(0.8, [0, 14], [30, 24], [60, 22], [100, 8]), '#1a1430');
    for (const [x, y, r, color] of [
      [16, 31, 8, '#e8443a'],
      [38, 36, 10, '#f26b3a'],
      [62, 34, 9, '#e8443a'],
      [84, 25, 8, '#f5a63d'],
    ] as const) {
      // The wide glow goes first, beneath the body. The other parts scale with r: for r 10 at y 36
      // the body ends at 44.6, the lower cap covers 44 to 45.8 and the tassel hangs from 46.
      canvas
        .fill(ellipse(x, y, r * 1.9), color, 0.16)
        .fill(ellipse(x, y, r, r * 0.86), color)
        .fill(ellipse(x, y, r * 0.45, r * 0.86), '#ffe3a0', 0.55)
        .fill(rect(x - 2.4, y - r * 0.98, 4.8, 1.8), '#f6c453')
        .fill(rect(x - 2.4, y + r * 0.8, 4.8, 1.8), '#f6c453')
        .fill(rect(x - 0.5, y + r, 1, 6), '#f6c453');
    }
    return canvas;
  },

  weaving(size) {
    const canvas = new Canvas(size, '#6b2a4a');
    const bands = ['#8c2f52', '#d9a441', '#4a2a6b', '#c4463f', '#2f6b6b'];
    // The five colours twice make ten bands of 10, filling the height. Each is only 9.2 high, so a
    // thin line of the background shows between them.
    bands.concat(bands).forEach((color, index) => {
      const y = index * 10;
      canvas.fill(rect(0, y, 100, 9.2), color);
      // The pale yellow would hardly show on the gold band, so that one gets a dark red.
      const light = color === '#d9a441' ? '#7a2440' : '#f3d48b';
      // Odd bands start half a step later, which staggers the diamonds: 5, 15, 25 in one band and
      // 0, 10, 20 in the next.
      for (let x = -5 + (index % 2) * 5; x < 105; x += 10) {
        const top = y + 0.8;
        canvas
          .fill(
            [
              [x, top],
              [x + 4, top + 3.8],
              [x, top + 7.6],
              [x - 4, top + 3.8],
            ],
            light,
          )
          .fill(
            [
              [x, top + 2],
              [x + 1.9, top + 3.8],
              [x, top + 5.6],
              [x - 1.9, top + 3.8],
            ],
            color,
          );
      }
    });
    return canvas;
  },
};
