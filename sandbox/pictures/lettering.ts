import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Font } from 'fontkit';
import type { Outline, Point } from './canvas';

const FONT_FILES = {
  lo: 'noto-sans-lao/700Bold/NotoSansLao_700Bold.ttf',
  zh: 'noto-sans-sc/700Bold/NotoSansSC_700Bold.ttf',
};
type Script = keyof typeof FONT_FILES;

const CURVE_STEPS = [0.2, 0.4, 0.6, 0.8, 1];
const fonts: Partial<Record<Script, Font>> = {};

function fontOf(script: Script): Font {
  // On first use, and by Node's own loader: that of the unit tests cannot read this package.
  const load = process.getBuiltinModule('node:module').createRequire(__filename);
  const { create } = load('fontkit') as typeof import('fontkit');
  const folder = join(__dirname, '../../node_modules/@expo-google-fonts');
  fonts[script] ??= create(readFileSync(join(folder, FONT_FILES[script]))) as Font;
  return fonts[script];
}

/** A line of text as one outline for each letter, from its baseline's left end. */
export function lettering(text: string, script: Script, size: number, [left, baseline]: Point) {
  const font = fontOf(script);
  const scale = size / font.unitsPerEm;
  const { glyphs, positions } = font.layout(text);
  let pen = 0;
  const letters = glyphs.map((glyph, index) => {
    const { xAdvance = 0, xOffset = 0, yOffset = 0 } = positions[index] ?? {};
    const place = (x = 0, y = 0): Point => [
      left + (pen + xOffset + x) * scale,
      baseline - (yOffset + y) * scale,
    ];
    const outline: Outline = [];
    let start: Point = [0, 0];
    for (const { command, args } of glyph.path.commands) {
      const to = place(args[0], args[1]);
      if (command === 'moveTo') start = to;
      if (command === 'closePath') {
        // Every contour returns to the first, so that the ways between them cancel out.
        outline.push(start, outline[0] ?? start);
      } else if (command === 'quadraticCurveTo') {
        const [from, end] = [outline.at(-1) ?? start, place(args[2], args[3])];
        const at = (t: number, axis: 0 | 1) =>
          (1 - t) ** 2 * from[axis] + 2 * t * (1 - t) * to[axis] + t ** 2 * end[axis];
        outline.push(...CURVE_STEPS.map((t): Point => [at(t, 0), at(t, 1)]));
      } else outline.push(to);
    }
    pen += xAdvance;
    return outline;
  });
  return { letters: letters.filter(({ length }) => length > 0), width: pen * scale };
}
