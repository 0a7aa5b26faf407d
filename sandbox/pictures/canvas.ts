/*
 * Paints outlines into an RGB pixel buffer and writes it out as a PNG. The helpers at the end
 * build outlines as lists of points; `Canvas.fill` scales one to pixels, has `coverage` work out
 * how much of each pixel it covers, and blends the paint in by that share. Fills change the buffer
 * at once, so a later one lies over an earlier one. `png` then filters the rows, compresses them
 * and wraps them in checksummed chunks.
 */
import { deflateSync } from 'node:zlib';

// A small painter: filled outlines with smooth edges, on a square that measures 100 by 100 whatever
// its size in pixels. Enough for faces and landscapes, and quick without any native package.

export type Point = readonly [x: number, y: number];
export type Outline = Point[];
type Rgb = readonly [number, number, number];
export type Paint = string | ((x: number, y: number) => Rgb);

/**
 * Needs all six digits after the hash: `#f9a65a` gives 249, 166 and 90.
 */
export function rgb(hex: string): Rgb {
  const value = Number.parseInt(hex.slice(1), 16);
  return [(value >> 16) & 255, (value >> 8) & 255, value & 255];
}

/**
 * The share is held within 0 and 1, so a fade keeps its end colours above its top and below its
 * bottom.
 */
function mix(from: Rgb, to: Rgb, share: number): Rgb {
  const part = Math.min(1, Math.max(0, share));
  return [
    from[0] + (to[0] - from[0]) * part,
    from[1] + (to[1] - from[1]) * part,
    from[2] + (to[2] - from[2]) * part,
  ];
}

/** From one colour at the height `top` to another at `bottom`. */
export function fade(from: string, to: string, top = 0, bottom = 100): Paint {
  const [start, end] = [rgb(from), rgb(to)];
  return (_, y) => mix(start, end, (y - top) / (bottom - top));
}

/** What a picture that is taller than wide has beyond the square, in the square's measure. */
export interface Margins {
  readonly above: number;
  readonly below: number;
}

/**
 * Holds the pixels as three bytes each, row by row from the top. Callers speak in units of a
 * hundredth of the width; y runs downwards, and the margin above the square has negative y.
 */
export class Canvas {
  private readonly pixels: Uint8ClampedArray;
  private readonly scale: number;
  private readonly above: number;
  private readonly rows: number;

  constructor(
    readonly size: number,
    background: Paint,
    { above, below }: Margins = { above: 0, below: 0 },
  ) {
    // With a size of 200 and margins of 20 and 30, the height is 150 units, the scale 2 and the
    // picture 300 rows.
    const height = above + 100 + below;
    this.scale = size / 100;
    this.above = above;
    this.rows = Math.round(height * this.scale);
    this.pixels = new Uint8ClampedArray(size * this.rows * 3);
    this.fill(rect(0, -above, 100, height), background);
  }

  /**
   * Blends the paint over what is there and returns the canvas for chaining. An outline closes by
   * itself from its last point to its first, and parts outside the picture are cut off.
   */
  fill(outline: Outline, paint: Paint, opacity = 1): this {
    const { size, rows, scale, above, pixels } = this;
    const clamp = (value: number) => Math.min(size, Math.max(0, value));
    const ys = outline.map(([, y]) => Math.min(rows, Math.max(0, (y + above) * scale)));
    const xs = outline.map(([x]) => clamp(x * scale));
    const left = Math.floor(Math.min(...xs));
    const top = Math.floor(Math.min(...ys));
    // Two spare columns, because an edge at the far right still writes its share into the pixel
    // where it lies and the one after it.
    const width = Math.ceil(Math.max(...xs)) - left + 2;
    const height = Math.ceil(Math.max(...ys)) - top;
    // An outline wholly outside is squeezed to nothing by the clamping above and ends here.
    if (height <= 0 || width <= 2) return this;
    // An edge left of the picture must still count, or the running sum would miss it, so x is
    // clamped to the border. y is not: `coverage` cuts the rows itself and needs the true ends for
    // the slope.
    const cover = coverage(
      outline.map(([x, y]) => [clamp(x * scale) - left, (y + above) * scale - top] as const),
      width,
      height,
    );
    // A plain colour is parsed once here and not again for each pixel.
    const plain = typeof paint === 'string' ? rgb(paint) : null;
    const shade = typeof paint === 'string' ? () => rgb(paint) : paint;
    for (let row = 0; row < height; row++) {
      let sum = 0;
      for (let column = 0; column < width - 2; column++) {
        // The sum must take in each column before any is skipped, since it carries the coverage on
        // to the right.
        sum += cover[row * width + column] ?? 0;
        // The sign only tells which way round the outline runs, so it is dropped; where an outline
        // overlaps itself the sum may pass 1 and is capped.
        const alpha = Math.min(1, Math.abs(sum)) * opacity;
        // So faint a share moves a channel by about one step of 255 at most.
        if (alpha < 0.004) continue;
        const at = ((top + row) * size + left + column) * 3;
        const color = plain ?? shade((left + column) / scale, (top + row) / scale - above);
        const [red = 0, green = 0, blue = 0] = [pixels[at], pixels[at + 1], pixels[at + 2]];
        pixels[at] = red + (color[0] - red) * alpha;
        pixels[at + 1] = green + (color[1] - green) * alpha;
        pixels[at + 2] = blue + (color[2] - blue) * alpha;
      }
    }
    return this;
  }

  /** With a height, only so many rows from the top. */
  png(height = this.rows): Uint8Array<ArrayBuffer> {
    const { size, pixels } = this;
    // One byte more than the pixels need: each row starts with the number of its filter.
    const row = size * 3 + 1;
    const raw = new Uint8Array(height * row);
    for (let y = 0; y < height; y++) {
      // Each byte as its difference from the pixel to the left: flat colours become zeros.
      raw[y * row] = 1;
      for (let x = 0; x < size * 3; x++) {
        const at = y * size * 3 + x;
        // Storing into bytes wraps below zero, as the PNG filter wants: 10 after 250 is kept as
        // 16. The first pixel has no neighbour and is kept whole.
        raw[y * row + 1 + x] = (pixels[at] ?? 0) - (x < 3 ? 0 : (pixels[at - 3] ?? 0));
      }
    }
    const header = Buffer.alloc(13);
    header.writeUInt32BE(size, 0);
    header.writeUInt32BE(height, 4);
    // 8 bits a channel, colour type RGB, then the standard compression and filtering, not
    // interlaced.
    header.set([8, 2, 0, 0, 0], 8);
    return new Uint8Array(
      Buffer.concat([
        Buffer.from([137, 80, 78, 71, 13, 10, 26, 10]),
        chunk('IHDR', header),
        chunk('IDAT', deflateSync(raw, { level: 5 })),
        chunk('IEND', Buffer.alloc(0)),
      ]),
    );
  }
}

/** How much each pixel is covered, as differences along its row: one pass over the edges. */
function coverage(outline: Outline, width: number, height: number): Float32Array {
  // Summing a row from the left gives the coverage: an edge going down adds its height from there
  // on, one going up takes it away again.
  const cover = new Float32Array(width * height);
  const add = (at: number, value: number) => {
    cover[at] = (cover[at] ?? 0) + value;
  };
  outline.forEach(([ax, ay], index) => {
    const [bx, by] = outline[(index + 1) % outline.length] ?? [ax, ay];
    // A level edge covers no height, and its slope would divide by zero.
    if (ay === by) return;
    const down = ay < by ? 1 : -1;
    const [x0, y0, x1, y1] = down === 1 ? [ax, ay, bx, by] : [bx, by, ax, ay];
    const slope = (x1 - x0) / (y1 - y0);
    for (let row = Math.max(0, Math.floor(y0)); row < Math.min(height, y1); row++) {
      const from = Math.max(row, y0);
      const to = Math.min(row + 1, y1);
      const amount = (to - from) * down;
      const [xa, xb] = [x0 + (from - y0) * slope, x0 + (to - y0) * slope];
      const [low, high] = xa < xb ? [xa, xb] : [xb, xa];
      const first = Math.floor(low);
      const last = Math.ceil(high);
      const start = row * width + first;
      // Within one pixel the edge's mean place shares the amount out. A full-height edge at 2.25
      // adds 0.75 to pixel 2 and 0.25 to pixel 3, so the sum is 0.75 and then 1.
      if (last <= first + 1) {
        const middle = (low + high) / 2 - first;
        add(start, amount * (1 - middle));
        add(start + 1, amount * middle);
        continue;
      }
      // The edge crosses several pixels of this row: share it out by the area on its right.
      let before = 0;
      for (let column = first; column < last; column++) {
        const [l, r] = [Math.max(low, column), Math.min(high, column + 1)];
        const crossed = (r - l) / (high - low);
        const done = (l - low) / (high - low);
        // What crossed further left covers this pixel fully, the part crossing here only up to its
        // right side. An edge from 0 to 2 over one row gives areas 0.25 and 0.75, and the pixel
        // after it gets the last 0.25.
        const area = done + crossed * (column + 1 - (l + r) / 2);
        add(row * width + column, amount * (area - before));
        before = area;
      }
      add(row * width + last, amount * (1 - before));
    }
  });
  return cover;
}

/**
 * The CRC-32 table, one entry for each byte value, from the reversed polynomial that PNG
 * prescribes.
 */
const TABLE = Uint32Array.from({ length: 256 }, (_, index) => {
  let value = index;
  for (let bit = 0; bit < 8; bit++) value = value & 1 ? 0xedb88320 ^ (value >>> 1) : value >>> 1;
  return value;
});

/**
 * A PNG chunk: length, type, data, checksum. The length counts the data alone, while the checksum
 * covers the type as well.
 */
export function chunk(type: string, data: Buffer): Buffer {
  const body = Buffer.concat([Buffer.from(type, 'latin1'), data]);
  let sum = 0xffffffff;
  for (const byte of body) sum = (TABLE[(sum ^ byte) & 255] ?? 0) ^ (sum >>> 8);
  const length = Buffer.alloc(4);
  length.writeUInt32BE(data.length);
  const check = Buffer.alloc(4);
  // The shift makes the number unsigned; XOR can give a negative one, which the write would
  // refuse.
  check.writeUInt32BE((sum ^ 0xffffffff) >>> 0);
  return Buffer.concat([length, body, check]);
}

// Outlines

export const rect = (x: number, y: number, width: number, height: number): Outline => [
  [x, y],
  [x + width, y],
  [x + width, y + height],
  [x, y + height],
];

/**
 * 64 points round the centre; `turn` is in radians and, as y runs down, turns clockwise.
 */
export function ellipse(x: number, y: number, rx: number, ry = rx, turn = 0): Outline {
  const [cos, sin] = [Math.cos(turn), Math.sin(turn)];
  return Array.from({ length: 64 }, (_, index) => {
    const angle = (index / 32) * Math.PI;
    const [dx, dy] = [Math.cos(angle) * rx, Math.sin(angle) * ry];
    return [x + dx * cos - dy * sin, y + dx * sin + dy * cos] as const;
  });
}

/** A ring: the inner edge runs the other way, so that the middle stays open. */
export function ring(x: number, y: number, rx: number, ry: number, width: number): Outline {
  const outer = ellipse(x, y, rx, ry);
  const inner = ellipse(x, y, rx - width, ry - width).reverse();
  // A bridge leads from the outer edge to the inner and back along the same line, so its two ways
  // cancel out.
  return [...outer, ...outer.slice(0, 1), ...inner.slice(-1), ...inner];
}

/** A soft closed curve through the points. */
export function blob(...points: Outline): Outline {
  return curve(points, true);
}

/**
 * A Catmull-Rom spline: it passes through each given point, in ten steps from one to the next.
 * Four points give 40 when closed and 31 when open.
 */
function curve(points: Outline, closed: boolean): Outline {
  // The curve looks one point back and two ahead: a closed one wraps round, an open one repeats
  // its end points.
  const at = (index: number): Point => {
    const wanted = closed
      ? (index + points.length) % points.length
      : Math.min(points.length - 1, Math.max(0, index));
    return points[wanted] ?? [0, 0];
  };
  const result: Point[] = [];
  for (let index = 0; index < points.length - (closed ? 0 : 1); index++) {
    const [a, b, c, d] = [at(index - 1), at(index), at(index + 1), at(index + 2)];
    for (let step = 0; step < 10; step++) {
      const t = step / 10;
      const through = (axis: 0 | 1) =>
        0.5 *
        (2 * b[axis] +
          (c[axis] - a[axis]) * t +
          (2 * a[axis] - 5 * b[axis] + 4 * c[axis] - d[axis]) * t * t +
          (3 * b[axis] - a[axis] - 3 * c[axis] + d[axis]) * t * t * t);
      result.push([through(0), through(1)]);
    }
  }
  // The steps stop at 0.9 of the way, so the last point of an open line has to be added.
  if (!closed) result.push(at(points.length - 1));
  return result;
}

/** A soft line through the points, thinner towards its ends. */
export function stroke(width: number, ...points: Outline): Outline {
  const line = curve(points, false);
  const side = (sign: number) =>
    line.map(([x, y], index): Point => {
      const [ax, ay] = line[Math.max(0, index - 1)] ?? [x, y];
      const [bx, by] = line[Math.min(line.length - 1, index + 1)] ?? [x, y];
      // Where both neighbours coincide there is no direction, and the 1 avoids dividing by zero.
      const length = Math.hypot(bx - ax, by - ay) || 1;
      const share = index / (line.length - 1);
      // The width is 35% at either end and full from about 16% of the way in. `sign` picks the
      // side.
      const half = (width / 2) * Math.min(1, 0.35 + 4 * Math.min(share, 1 - share)) * sign;
      return [x - ((by - ay) / length) * half, y + ((bx - ax) / length) * half];
    });
  // One side runs forwards and the other back, so that together they go round the line.
  return [...side(1), ...side(-1).reverse()];
}

/** Land below a soft line that runs through these heights, evenly spaced from left to right. */
export function hills(...heights: number[]): Outline {
  // Needs two heights or more; seven stand 16.7 apart.
  const gap = 100 / (heights.length - 1);
  const ridge = curve(
    heights.map((height, index) => [index * gap, height] as const),
    false,
  );
  // The corners lie just below the square, so that its lowest row is fully covered.
  return [...ridge, [100, 101], [0, 101]];
}
