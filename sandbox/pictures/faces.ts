/*
 * Draws a portrait from a `Look` by filling fixed outlines on a `Canvas`, from back to front. The
 * order of the fills is what makes the picture: hair behind the head, then body, head and
 * features, then the fringe over the forehead, and last the things worn on top. The look chooses
 * outlines by its hair, mouth and extra, and gives the colours. Coordinates are in the canvas's
 * hundredths, so a change to one part often needs its neighbours moved too.
 */
import {
  blob,
  Canvas,
  ellipse,
  fade,
  type Margins,
  type Outline,
  rect,
  ring,
  stroke,
} from './canvas';
import type { Hair, Look } from './looks';

const INK = '#3a2622';

/** It lies below the square: only a tall picture shows it. */
const TRUNK = rect(4, 106, 92, 60);

/**
 * Hair that hangs behind neck and shoulders. Styles without an entry have none, and the bun is an
 * ellipse that `face` adds.
 */
const BEHIND: Partial<Record<Hair, Outline>> = {
  long: blob(
    [50, 13],
    [75, 24],
    [79, 52],
    [82, 86],
    [66, 92],
    [34, 92],
    [18, 86],
    [21, 52],
    [25, 24],
  ),
  bob: blob(
    [50, 13],
    [75, 23],
    [79, 46],
    [77, 66],
    [64, 69],
    [36, 69],
    [23, 66],
    [21, 46],
    [25, 23],
  ),
  ponytail: blob([70, 20], [86, 30], [88, 54], [80, 78], [76, 60], [74, 40]),
};

/**
 * Hair over the forehead. Each style needs an entry, because `face` fills it without asking.
 */
const FRINGE: Record<Hair, Outline> = {
  long: blob(
    [50, 14],
    [70, 21],
    [76, 44],
    [70, 41],
    [60, 29],
    [50, 25],
    [40, 29],
    [30, 41],
    [24, 44],
    [30, 21],
  ),
  bob: blob(
    [50, 14],
    [71, 21],
    [77, 46],
    [72, 44],
    [69, 36],
    [56, 37],
    [40, 37],
    [31, 36],
    [28, 44],
    [23, 46],
    [29, 21],
  ),
  bun: blob([50, 16], [69, 22], [75, 43], [67, 34], [52, 28], [38, 31], [26, 43], [31, 22]),
  short: blob(
    [48, 13],
    [68, 17],
    [76, 34],
    [73, 44],
    [69, 33],
    [56, 29],
    [42, 31],
    [31, 33],
    [27, 44],
    [24, 32],
    [31, 18],
  ),
  parted: blob(
    [46, 13],
    [70, 17],
    [77, 36],
    [73, 46],
    [70, 35],
    [56, 31],
    [42, 24],
    [33, 34],
    [27, 46],
    [23, 34],
    [29, 18],
  ),
  curly: blob(
    [50, 10],
    [61, 10],
    [70, 16],
    [77, 25],
    [76, 36],
    [72, 43],
    [68, 33],
    [60, 30],
    [52, 32],
    [44, 29],
    [36, 33],
    [30, 34],
    [27, 43],
    [23, 34],
    [24, 23],
    [31, 15],
    [40, 11],
  ),
  ponytail: blob(
    [50, 14],
    [70, 20],
    [76, 42],
    [66, 31],
    [54, 26],
    [42, 28],
    [32, 33],
    [24, 43],
    [30, 20],
  ),
};

/** A portrait in flat colours, recognisable at the size of a thumbnail. */
export function face(size: number, look: Look, margins?: Margins): Canvas {
  const hair = look.hairColor ?? '#2a2024';
  // A margin below of up to 66 is filled by the clothes, as the trunk ends at 106 + 60 = 166; a
  // larger one would show the background beneath it.
  const canvas = new Canvas(size, fade(look.back[0], look.back[1]), margins);
  canvas.fill(ellipse(50, 46, 41), '#ffffff', 0.28);

  // Has to come before trunk and head, which cover all of it but the rim. The bun reaches from 3
  // to 23, and the head, which starts at 18, hides its foot.
  const behind = BEHIND[look.hair];
  if (behind) canvas.fill(behind, hair);
  if (look.hair === 'bun') canvas.fill(ellipse(50, 13, 12, 10), hair);

  // Trunk, shoulders, neck and its shadow.
  canvas
    .fill(TRUNK, look.clothes)
    .fill(
      blob([50, 74], [70, 79], [88, 88], [96, 108], [50, 118], [4, 108], [12, 88], [30, 79]),
      look.clothes,
    )
    .fill(blob([40, 60], [60, 60], [61, 78], [50, 86], [39, 78]), look.skin)
    .fill(blob([40, 66], [60, 66], [60, 73], [50, 78], [40, 73]), '#5a2a1a', 0.18)
    .fill(stroke(3.4, [35, 77], [42, 85], [50, 89], [58, 85], [65, 77]), look.collar);
  // The rectangle reaches as far down as the trunk, so the apron goes on in a tall picture.
  if (look.extra === 'apron') {
    canvas
      .fill(blob([36, 91], [64, 91], [68, 110], [32, 110]), look.collar)
      .fill(rect(31, 106, 38, 60), look.collar)
      .fill(stroke(2.4, [30, 79], [34, 86], [37, 93]), look.collar)
      .fill(stroke(2.4, [70, 79], [66, 86], [63, 93]), look.collar);
  }
  if (look.extra === 'scarf') {
    canvas.fill(blob([28, 78], [40, 80], [74, 104], [58, 110], [30, 90]), look.collar);
    // Four diamonds in the colour of the clothes follow the scarf down, from 36, 83 to 60, 101.
    for (const step of [0, 1, 2, 3]) {
      const [x, y] = [36 + step * 8, 83 + step * 6];
      canvas.fill(
        [
          [x, y],
          [x + 3, y + 3],
          [x, y + 6],
          [x - 3, y + 3],
        ],
        look.clothes,
      );
    }
  }

  // Head.
  canvas
    .fill(ellipse(26, 48, 4.5, 6.5), look.skin)
    .fill(ellipse(74, 48, 4.5, 6.5), look.skin)
    .fill(
      blob(
        [50, 18],
        [66, 23],
        [73, 40],
        [71, 56],
        [62, 68],
        [50, 73],
        [38, 68],
        [29, 56],
        [27, 40],
        [34, 23],
      ),
      look.skin,
    )
    .fill(ellipse(35, 56, 6, 4), '#ef6a5a', 0.26)
    .fill(ellipse(65, 56, 6, 4), '#ef6a5a', 0.26);
  // Goes on before the mouth, which would otherwise vanish beneath it.
  if (look.extra === 'beard') {
    canvas.fill(
      blob(
        [29, 54],
        [35, 62],
        [43, 61],
        [50, 60],
        [57, 61],
        [65, 62],
        [71, 54],
        [67, 68],
        [50, 77],
        [33, 68],
      ),
      hair,
      0.9,
    );
  }

  // The brows mirror each other: `outward` puts the outer end at 41.5 and the inner one at 39.5.
  // The glint sits to the right in both eyes, as from a single light.
  for (const x of [39, 61]) {
    const outward = x < 50 ? -1 : 1;
    canvas
      .fill(ellipse(x, 47.5, 2.9, 3.6), INK)
      .fill(ellipse(x + 1, 46.2, 1), '#ffffff')
      .fill(stroke(1.7, [x - 5, 40.5 - outward], [x, 38.6], [x + 5, 40.5 + outward]), hair);
  }
  canvas.fill(stroke(1.5, [49.5, 51], [51.6, 55.4], [49, 56.2]), '#7a3b28', 0.6);

  // A laugh is a dark mouth with the teeth laid inside it; any value other than `laugh` and `calm`
  // gets the smile.
  if (look.mouth === 'laugh') {
    canvas
      .fill(
        blob([41.5, 60.5], [50, 61.6], [58.5, 60.5], [55.5, 66.3], [50, 68.2], [44.5, 66.3]),
        '#8c2f39',
      )
      .fill(
        blob([43.5, 61.1], [50, 62], [56.5, 61.1], [55, 63.3], [50, 64], [45, 63.3]),
        '#ffffff',
      );
  } else if (look.mouth === 'calm') {
    canvas.fill(stroke(2, [44, 63], [50, 64.4], [56, 62.8]), '#9a3b3b');
  } else {
    canvas.fill(stroke(2.2, [42, 61.4], [46, 64.6], [50, 65.6], [54, 64.6], [58, 61.4]), '#a83c3c');
  }

  // After the face, so that it covers the top of the head, and before glasses, flower and cap,
  // which lie over it.
  canvas.fill(FRINGE[look.hair], hair);
  if (look.extra === 'glasses') {
    // The glass is a tenth wider than the opening of its frame, 7.4 against 8.6 - 1.3 = 7.3, so no
    // skin shows between them.
    for (const x of [38.5, 61.5]) {
      canvas
        .fill(ring(x, 48, 8.6, 7.7, 1.3), '#3b3030')
        .fill(ellipse(x, 48, 7.4, 6.5), '#ffffff', 0.14);
    }
    // The frames end at 47.1 and 52.9, so the bridge overlaps both slightly.
    canvas.fill(stroke(1.4, [47, 47.4], [50, 46.2], [53, 47.4]), '#3b3030');
  }
  if (look.extra === 'flower') flower(canvas, 70, 26);
  if (look.extra === 'earrings') {
    // They start just above 54.5, where the ears end, and so seem to hang from them.
    for (const x of [25.5, 74.5]) canvas.fill(ellipse(x, 57, 1.7, 2.8), '#f5c542');
  }
  // Covers the upper part of the fringe, whatever the style.
  if (look.extra === 'cap') {
    canvas
      .fill(
        blob([50, 8], [70, 13], [79, 26], [76, 33], [50, 30], [24, 33], [21, 26], [30, 13]),
        look.clothes,
      )
      .fill(blob([24, 30], [50, 27], [76, 30], [78, 35], [50, 34], [22, 35]), '#2a1d22')
      .fill(ellipse(50, 19, 4.6), '#f5c542');
  }
  return canvas;
}

/** Dok champa, the flower of Laos. */
function flower(canvas: Canvas, x: number, y: number): void {
  // Five petals 72 degrees apart, the first pointing up. Each is centred 4.6 away and is 4.6 long
  // to either side, so they all meet in the middle.
  for (let petal = 0; petal < 5; petal++) {
    const angle = (petal / 5) * 2 * Math.PI - Math.PI / 2;
    const [cx, cy] = [x + Math.cos(angle) * 4.6, y + Math.sin(angle) * 4.6];
    canvas.fill(ellipse(cx, cy, 4.6, 2.9, angle), '#fffdf5');
  }
  // Hides the place where the petals meet.
  canvas.fill(ellipse(x, y, 3.2), '#f9c846');
}
