// The sandbox reads no text. It knows what stands on the three photos that it draws itself.
import type { ImageTextRegion } from '../../../src/explanation/image/imageRecords';
import type { Bytes } from '../../media/Media';
import { Canvas, ellipse, fade, rect } from '../../pictures/canvas';
import { lettering } from '../../pictures/lettering';
import { type Pixels, readPng } from '../../pictures/readPng';
import type { Learnable } from '../people';

/**
 * One line of writing on a photo. The box is given in fractions of the picture's width and height,
 * not in pixels, so it holds at any scale.
 */
export interface Line {
  readonly source: string;
  readonly translation: string;
  readonly box: ImageTextRegion['box'];
}

/**
 * Shared by the three samples. readPhoto tests it together with the height before it takes a
 * picture for a sample.
 */
const WIDTH = 960;
const LETTER = 4;

/** Each has a height of its own, by which a masked copy is known. Rows are [Chinese, Lao]. */
const SAMPLES = {
  menu: {
    language: 'lo',
    height: 540,
    colors: { wall: '#7A4A2B', board: '#FBF0D9', ink: '#4A2511', mark: '#D9582B' },
    rows: [
      ['湄公河餐馆', 'ຮ້ານອາຫານແມ່ນ້ຳຂອງ'],
      ['青木瓜沙拉 25,000 基普', 'ຕຳໝາກຫຸ່ງ 25,000 ກີບ'],
      ['烤鸡 60,000 基普', 'ປີ້ງໄກ່ 60,000 ກີບ'],
      ['糯米饭 10,000 基普', 'ເຂົ້າໜຽວ 10,000 ກີບ'],
    ],
  },
  station: {
    language: 'zh',
    height: 544,
    colors: { wall: '#9AA7B5', board: '#12408F', ink: '#FFF3C4', mark: '#FFC93C' },
    rows: [
      ['昆明南站', 'ສະຖານີຄຸນໝິງໃຕ້'],
      ['开往万象的列车', 'ລົດໄຟໄປວຽງຈັນ'],
      ['二号检票口', 'ປະຕູກວດປີ້ເລກສອງ'],
      ['请出示护照', 'ກະລຸນາສະແດງໜັງສືຜ່ານແດນ'],
    ],
  },
  medicine: {
    language: 'zh',
    height: 548,
    colors: { wall: '#B9C4BC', board: '#EAF7EE', ink: '#14502E', mark: '#2FA866' },
    rows: [
      ['感冒颗粒', 'ຢາແກ້ຫວັດ'],
      ['一日三次，一次一袋', 'ມື້ລະສາມເທື່ອ ເທື່ອລະໜຶ່ງຊອງ'],
      ['饭后服用', 'ກິນຫຼັງອາຫານ'],
      ['请放在儿童拿不到的地方', 'ເກັບໄວ້ໃຫ້ໄກຈາກມືເດັກນ້ອຍ'],
    ],
  },
} as const;

export type SampleName = keyof typeof SAMPLES;
/**
 * Object.keys is typed as string[], so the cast brings the names back.
 */
export const SAMPLE_NAMES = Object.keys(SAMPLES) as SampleName[];

/**
 * Stands in for the lines of a picture that is not one of the samples.
 */
const STOCK = [
  ['欢迎光临', 'ຍິນດີຕ້ອນຮັບ'],
  ['每天营业', 'ເປີດທຸກມື້'],
] as const;

/**
 * Turns a row into a line whose source is in the given language, whichever side of the row that
 * is.
 */
const said = ([zh, lo]: readonly [string, string], language: Learnable) =>
  language === 'zh' ? { source: zh, translation: lo } : { source: lo, translation: zh };

/**
 * The lines are laid out at once, but painting waits for the first call of png, so reading a
 * photo's lines does not paint it.
 */
function draw(name: SampleName) {
  const { language, height, colors, rows } = SAMPLES[name];
  // Drawing units are hundredths of the width in both directions. The height in them is 56.25 for
  // the menu: 100 * 540 / 960.
  const tall = (100 * height) / WIDTH;
  const written = rows.map((row, index) => {
    const baseline = 14 + index * 10.5;
    const texts = said(row, language);
    const { letters, width } = lettering(texts.source, language, LETTER, [16, baseline]);
    // The lettering starts at 16 units and the box at 8.5, and the added 9.5 lets it end 2 units
    // past the last letter. It reaches from 4.5 above the baseline to 1.5 below. Across, units are
    // divided by 100, and down by tall, because each side has its own fraction: the menu's first
    // row starts at 9.5 / 56.25, about 0.169.
    const box = {
      x: 0.085,
      y: (baseline - 4.5) / tall,
      width: (width + 9.5) / 100,
      height: 6 / tall,
    };
    return { letters, line: { ...texts, box } };
  });
  let png: Bytes | undefined;
  function paint(): Bytes {
    const canvas = new Canvas(WIDTH, fade(colors.wall, '#30302E', 0, 160))
      .fill(rect(7, 5, 88, tall - 8), '#000000', 0.25)
      .fill(rect(6, 4, 88, tall - 8), colors.board)
      .fill(rect(16, 17.5, 68, 0.4), colors.mark)
      .fill(ellipse(80, 36, 8), colors.mark)
      .fill(rect(75, 34.6, 10, 2.8), colors.board, name === 'menu' ? 0 : 1)
      .fill(
        name === 'menu' ? ellipse(80, 36, 5.5) : rect(78.6, 31, 2.8, 10),
        colors.board,
        name === 'station' ? 0 : 1,
      );
    // The letters come after the board, which would otherwise cover them.
    for (const letter of written.flatMap(({ letters }) => letters)) canvas.fill(letter, colors.ink);
    return canvas.png(height);
  }
  return {
    language,
    width: WIDTH,
    height,
    lines: written.map(({ line }): Line => line),
    png(): Bytes {
      // Painted once and kept. Callers share the same bytes and must not change them.
      png ??= paint();
      return png;
    },
  };
}

const drawn: Partial<Record<SampleName, ReturnType<typeof draw>>> = {};

export function samplePhoto(name: SampleName) {
  drawn[name] ??= draw(name);
  return drawn[name];
}

/** Of a grid of points over the box. */
function whiteShare(pixels: Pixels, { x, y, width, height }: ImageTextRegion['box']): number {
  let white = 0;
  // 1600 points make a grid of 40 by 40, and the added 0.5 puts each in the middle of its cell.
  // Point 41 is column 1 of row 1, so both fractions are 1.5 / 40 = 0.0375 of the box.
  for (let point = 0; point < 1600; point++) {
    const [across, down] = [((point % 40) + 0.5) / 40, (Math.floor(point / 40) + 0.5) / 40];
    if (pixels.isWhite((x + across * width) * pixels.width, (y + down * height) * pixels.height))
      white++;
  }
  return white / 1600;
}

/** Width and height from the header of a JPEG; upright when its EXIF mark turns it on its side. */
function jpegSize(file: Buffer): [number, number] | null {
  let turned = false;
  // Starts after the two bytes that open a JPEG. A segment's length counts itself but not the two
  // marker bytes before it, hence the extra 2. The bound keeps the reads up to at + 8 inside the
  // file.
  for (let at = 2; at + 9 < file.length; at += 2 + file.readUInt16BE(at + 2)) {
    const marker = file[at + 1] ?? 0;
    if (marker === 0xe1) {
      const exif = file.subarray(at, at + 2 + file.readUInt16BE(at + 2)).toString('hex');
      // Looks for the orientation tag 0x0112 in either byte order, with a value from 5 to 8, the
      // ones that swap the sides. Once found it stays set, even if another segment with the same
      // marker follows.
      turned ||= /0112000300000001000[5-8]|12010300010000000[5-8]00/.test(exif);
    }
    // 0xc0 to 0xc2 are the frame headers that carry the size; other segments are stepped over.
    if (marker < 0xc0 || marker > 0xc2) continue;
    // The frame header names the height before the width.
    const [height, width] = [file.readUInt16BE(at + 5), file.readUInt16BE(at + 7)];
    return turned ? [height, width] : [width, height];
  }
  return null;
}

function sizeOf(file: Buffer): [number, number] | null {
  // The furthest read below takes three bytes at 27, so it needs 30.
  if (file.length < 30) return null;
  if (file[0] === 0xff) return jpegSize(file);
  // In a PNG the size stands at fixed places in the first chunk.
  if (file[0] === 0x89) return [file.readUInt32BE(16), file.readUInt32BE(20)];
  // What is neither JPEG nor PNG is taken for WebP, whose first chunk name tells how the size is
  // stored.
  const kind = file.toString('latin1', 12, 16);
  // This kind stores each side less one, in three bytes.
  if (kind === 'VP8X') return [file.readUIntLE(24, 3) + 1, file.readUIntLE(27, 3) + 1];
  // The size takes the low 14 bits, and the two above them are for scaling.
  if (kind === 'VP8 ') return [file.readUInt16LE(26) & 0x3fff, file.readUInt16LE(28) & 0x3fff];
  // Both sides are packed into one number, each less one: 14 bits of width, then 14 of height.
  const bits = file.readUInt32LE(21);
  return [(bits & 0x3fff) + 1, ((bits >> 14) & 0x3fff) + 1];
}

export interface Reading {
  readonly width: number;
  readonly height: number;
  readonly lines: readonly Line[];
  /** The lines are made up. */
  readonly guessed: boolean;
}

/** What a photo says, less the lines that are painted white; null when it has no readable size. */
export function readPhoto(bytes: Bytes, language: Learnable): Reading | null {
  const size = sizeOf(Buffer.from(bytes));
  if (!size) return null;
  const [width, height] = size;
  // Null pixels rule out a sample, so another format of the same size is not mistaken for one. A
  // readable picture of 960 by 544 is taken for the station.
  const pixels = readPng(bytes);
  const name =
    pixels && SAMPLE_NAMES.find((each) => width === WIDTH && height === SAMPLES[each].height);
  const sample = name ? samplePhoto(name) : null;
  const turned = ({ source, translation, box }: Line) => ({
    source: translation,
    translation: source,
    box,
  });
  // A sample in the other language has its two texts swapped, while the box stays, since it
  // belongs to the picture.
  const lines = sample
    ? sample.lines.map((line) => (sample.language === language ? line : turned(line)))
    : STOCK.map((row, index) => ({
        ...said(row, language),
        box: { x: 0.15, y: 0.25 + index * 0.3, width: 0.7, height: 0.18 },
      }));
  // Another picture may well be mostly white by itself.
  const painted = sample ? 0.3 : 1;
  // Without pixels no line is dropped. A sample's line goes once 480 of its 1600 points are white,
  // a stock line when all are. Without a sample the language compared is undefined, so guessed is
  // true, as it is for a sample in the other language.
  return {
    width,
    height,
    lines: lines.filter(({ box }) => !pixels || whiteShare(pixels, box) < painted),
    guessed: sample?.language !== language,
  };
}
