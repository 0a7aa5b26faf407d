/*
 * Paints six landscapes, each a function that takes a size in pixels and returns a finished
 * `Canvas`. Each begins with a fade as its backdrop and then fills shapes roughly from far to
 * near, since a later fill covers an earlier one. Many shapes are drawn longer than they are seen
 * and rely on the next to hide their ends. Coordinates are in hundredths of the square, so the
 * composition is the same at any size.
 */
import { blob, Canvas, ellipse, fade, hills, type Outline, rect, stroke } from './canvas';

export const LANDSCAPES: Record<string, (size: number) => Canvas> = {
  mekong(size) {
    // The sky's fade ends at 58, where the water begins. `hills` fills down to the bottom, so the
    // water must come after both ranges to cover their feet.
    const canvas = new Canvas(size, fade('#f9a65a', '#ffe3a3', 0, 58))
      .fill(ellipse(64, 44, 10), '#fff4d0')
      .fill(hills(46, 40, 45, 37, 44, 41, 47), '#b8607a', 0.75)
      .fill(hills(52, 48, 53, 49, 54, 50, 52), '#7b4468')
      .fill(rect(0, 58, 100, 42), fade('#f6b46c', '#7a5b8c', 58, 100));
    // Glints on the water, kept roughly below the sun at 64: the 10 added to x puts them between
    // 58 and 66. The third number is the full width, hence the half as radius.
    for (const [x, y, width] of [
      [50, 62, 28],
      [54, 67, 21],
      [48, 72, 30],
      [56, 78, 15],
      [52, 85, 22],
    ] as const) {
      canvas.fill(ellipse(x + 10, y, width / 2, 0.9), '#fff0c2', 0.75);
    }
    return canvas
      .fill(blob([10, 76], [26, 79], [44, 75], [40, 82], [16, 82]), '#3a2440')
      .fill(stroke(1, [33, 79], [34, 70], [35, 62]), '#3a2440')
      .fill(blob([29, 70], [32, 68], [34, 74], [33, 79], [28, 79]), '#3a2440')
      .fill(ellipse(31.5, 66.5, 2), '#3a2440')
      .fill(
        [
          [27.5, 66.5],
          [31.5, 62.8],
          [35.5, 66.5],
        ],
        '#e9b65c',
      );
  },

  temple(size) {
    const canvas = new Canvas(size, fade('#7fb7d9', '#fbe2c0', 0, 80)).fill(
      hills(62, 56, 60, 52, 58, 55, 61),
      '#6f9c84',
    );
    // Three roofs one over the other, each sweeping low, as in Luang Prabang.
    const roof = (top: number, low: number, half: number, color: string) => {
      // The outline goes from the ridge down to the right eave, straight across to the left one
      // and back up. A negative half width mirrors the sweep, and the left side is reversed so
      // that the points run round the roof.
      canvas
        .fill(
          [[50, top], ...sweep(50, top, half, low), ...sweep(50, top, -half, low).reverse()],
          color,
        )
        .fill(
          stroke(1.3, [50, top], [50 + half * 0.42, top + (low - top) * 0.62], [50 + half, low]),
          '#f0c04f',
        )
        .fill(
          stroke(1.3, [50, top], [50 - half * 0.42, top + (low - top) * 0.62], [50 - half, low]),
          '#f0c04f',
        );
    };
    // The wall starts at 62, under the lowest roof, whose eaves at 68 hide its upper edge.
    canvas.fill(rect(24, 62, 52, 24), '#fff3dc');
    // Lowest and widest first, so that each roof covers the ridge of the one below. The first
    // spans 8 to 92, the last only 30 to 70.
    roof(38, 68, 42, '#8f2f2b');
    roof(28, 56, 31, '#a83a30');
    roof(18, 44, 20, '#c04a38');
    canvas.fill(stroke(1.2, [50, 20], [50.4, 13], [49.6, 8]), '#f0c04f');
    // The gap between the two middle pillars, 43 to 56, leaves room for the door.
    for (const x of [31, 41, 57, 67]) canvas.fill(rect(x - 1, 66, 3, 20), '#7e2d2a');
    // The ground and the step come after door and pillars and cover their feet at 86.
    return canvas
      .fill(
        [
          [46, 86],
          [46, 73],
          [50, 67],
          [54, 73],
          [54, 86],
        ],
        '#d9a441',
      )
      .fill(rect(0, 86, 100, 14), fade('#c9b28b', '#a88f68', 86, 100))
      .fill(rect(20, 85, 60, 3), '#efe0c2')
      .fill(blob([2, 60], [10, 48], [18, 60], [16, 74], [4, 74]), '#3f7a52')
      .fill(blob([84, 62], [92, 50], [101, 62], [98, 76], [86, 76]), '#357049');
  },

  waterfall(size) {
    // The cliffs reach beyond the sides and are cut off there, so no rounded edge shows. The
    // falling water lies over their inner edges.
    const canvas = new Canvas(size, fade('#bfe8d4', '#5fae87'))
      .fill(blob([-5, 0], [30, -5], [36, 30], [26, 60], [-5, 80]), '#2e6e4e')
      .fill(blob([105, 0], [70, -5], [66, 30], [76, 60], [105, 80]), '#2a6447')
      .fill(rect(34, 8, 32, 50), fade('#eafcff', '#9fe0e6', 8, 58));
    for (const x of [38, 43, 49, 54, 60])
      canvas.fill(stroke(1.2, [x, 10], [x + 1, 32], [x, 57]), '#ffffff', 0.8);
    // Turquoise basins, each spilling into the next.
    for (const [y, half, color] of [
      [58, 30, '#7fdbe0'],
      [70, 40, '#5fcbd6'],
      [84, 54, '#46b8c9'],
    ] as const) {
      // First the stone rim, then the water three units narrower on either side and five shorter,
      // so that a border stays. For the first basin the rim runs from 20 to 80 and the water from
      // 23 to 77. A basin reaches 14 below its y, where the next, drawn later, covers its lower
      // edge.
      canvas
        .fill(
          blob(
            [50 - half, y],
            [50, y - 4],
            [50 + half, y],
            [48 + half, y + 14],
            [52 - half, y + 14],
          ),
          '#d9c9a0',
        )
        .fill(
          blob([53 - half, y], [50, y - 3], [47 + half, y], [44 + half, y + 9], [56 - half, y + 9]),
          color,
        )
        .fill(ellipse(50, y + 1, half * 0.5, 1.4), '#ffffff', 0.7);
    }
    return canvas
      .fill(blob([0, 30], [14, 22], [24, 34], [12, 44], [-2, 42]), '#4f9a63')
      .fill(blob([100, 26], [86, 20], [77, 32], [88, 42], [102, 38]), '#4b9460');
  },

  railway(size) {
    // The meadow from 72 covers the feet of both ranges, which fill down to the bottom.
    const canvas = new Canvas(size, fade('#8cc7ea', '#e9f5e4', 0, 60))
      .fill(hills(52, 30, 50, 26, 48, 34, 54), '#8db89b')
      .fill(hills(60, 48, 57, 50, 60, 46, 56), '#5f9a70')
      .fill(rect(0, 72, 100, 30), fade('#9cc56b', '#5b8f45', 72, 100));
    // Six piers, from 4 to 84 in steps of 16. They start at 70, within the beam that is laid over
    // them next, so no gap shows.
    for (let x = 4; x < 100; x += 16) canvas.fill(rect(x, 70, 4, 26), '#cfd3d4');
    // The beam's top at 67 is also the underside of the train; move them together.
    canvas.fill(rect(0, 67, 100, 4.5), '#e4e7e6').fill(rect(0, 70.5, 100, 1.2), '#a9b0b1');
    // The train: white with the blue and red of the line.
    canvas
      .fill(
        blob([-20, 51], [40, 50.5], [70, 51], [84, 56], [91, 64], [84, 67], [-20, 67]),
        '#fbfcfc',
      )
      .fill(
        [
          [-1, 61.5],
          [87, 61.5],
          [89.5, 64],
          [-1, 64],
        ],
        '#c23a3a',
      )
      .fill(
        [
          [-1, 64],
          [89.5, 64],
          [88, 66],
          [-1, 66],
        ],
        '#24508f',
      )
      .fill(blob([72, 53.5], [80, 56], [84, 59.5], [74, 59.5]), '#22364d');
    // Eight windows, the last from 58 to 63, which keeps them clear of the driver's window at 72.
    for (let x = 2; x < 66; x += 8) canvas.fill(rect(x, 54.5, 5, 4), '#2c4a66');
    // Two overlapping ellipses make one cloud.
    return canvas
      .fill(ellipse(22, 16, 9, 3.4), '#ffffff', 0.85)
      .fill(ellipse(30, 14, 7, 3.6), '#ffffff', 0.85);
  },

  karst(size) {
    // `width` is half the foot. The shoulders differ a little, so that the peak is not
    // symmetrical: `peak(20, 15, 26)` stands from 5 to 35 with shoulders at 9.2, 42 and 29.9, 40.
    // The foot at 74 lies below the water line at 70, and the water covers it.
    const peak = (x: number, width: number, top: number): Outline =>
      blob(
        [x - width, 74],
        [x - width * 0.72, top + 16],
        [x, top],
        [x + width * 0.66, top + 14],
        [x + width, 74],
      );
    // The peaks go from pale to dark, the nearer ones over the farther, which gives the depth. The
    // white ellipse softens the line where they meet the water.
    return new Canvas(size, fade('#f4d8d0', '#fff4e0', 0, 70))
      .fill(peak(20, 15, 26), '#a9b9c4')
      .fill(peak(80, 17, 20), '#9db0bc')
      .fill(peak(50, 14, 34), '#7f9aa2')
      .fill(peak(32, 12, 44), '#587f80')
      .fill(peak(70, 13, 42), '#4b7374')
      .fill(rect(0, 70, 100, 30), fade('#dfe9df', '#86ad9f', 70, 100))
      .fill(ellipse(50, 71, 60, 2.4), '#ffffff', 0.6)
      .fill(blob([40, 84], [52, 86.5], [64, 84], [61, 88], [43, 88]), '#3c2f2f')
      .fill(stroke(1.2, [52, 85], [52.5, 79], [52, 76]), '#3c2f2f')
      .fill(
        [
          [48.5, 77],
          [52, 73.5],
          [55.5, 77],
        ],
        '#d8a657',
      );
  },

  lake(size) {
    // The snow cap is fitted by hand to the first range: its fourth height, 20, stands at x = 50,
    // and the cap's tip is at 50, 19.9. Changing that height means moving the cap as well.
    const canvas = new Canvas(size, fade('#6fb1e4', '#d9f0fb', 0, 56))
      .fill(hills(44, 26, 40, 20, 36, 28, 42), '#6c8fb3')
      .fill(
        [
          [45, 25.4],
          [50, 19.9],
          [55.5, 25],
          [52.5, 24.4],
          [50, 27],
          [47.5, 24.6],
        ],
        '#ffffff',
        0.9,
      )
      .fill(hills(54, 46, 52, 45, 50, 47, 53), '#4d7a72')
      .fill(rect(0, 56, 100, 44), fade('#8fcbe8', '#2f77a6', 56, 100));
    for (const [x, y] of [
      [18, 64],
      [70, 62],
      [40, 72],
      [82, 78],
      [22, 86],
      [60, 90],
    ] as const) {
      canvas.fill(ellipse(x, y, 9, 0.6), '#ffffff', 0.55);
    }
    // The third number lowers the left wing tip by 0.4 for each step, so that the three birds are
    // not alike.
    for (const [x, y, turn] of [
      [62, 22, 0],
      [74, 30, 1],
      [52, 32, 2],
    ] as const) {
      canvas.fill(
        stroke(
          1.3,
          [x - 5, y - 1 + turn * 0.4],
          [x - 2, y - 2.4],
          [x, y],
          [x + 2, y - 2.4],
          [x + 5, y - 1],
        ),
        '#ffffff',
      );
    }
    // The jetty runs on to 108, past the right side, so that it seems to come from the shore. Its
    // posts start at 78, inside the plank that ends at 79.
    return canvas
      .fill(rect(68, 76, 40, 3), '#8a5a3c')
      .fill(rect(74, 78, 2, 16), '#6d452d')
      .fill(rect(90, 78, 2, 18), '#6d452d')
      .fill(ellipse(80, 69, 3), '#3a2622')
      .fill(blob([76, 76], [77, 72], [83, 72], [84, 76]), '#e65f4c');
  },
};

/** The sagging line of a roof, from its ridge to its eave. */
function sweep(x: number, top: number, half: number, low: number): Outline {
  // The power below 1 makes the line drop steeply at the ridge and flatten towards the eave:
  // halfway out it has fallen about 65% of the way. For a roof from 38 to 68 with a half width of
  // 42, that point is 71, 57.5.
  return Array.from({ length: 11 }, (_, step) => {
    const share = step / 10;
    return [x + half * share, top + (low - top) * share ** 0.62] as const;
  });
}
