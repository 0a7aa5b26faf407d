import { readFileSync } from 'node:fs';
import type { Font } from 'fontkit';
import type { TeachingGlyphShape } from '../../../../src/learning/content/lessonRecords';

const FONT_FILE = '@expo-google-fonts/noto-sans-lao/400Regular/NotoSansLao_400Regular.ttf';
/** Room for a mark that reaches beyond its letter, in font units. */
const MARGIN = 80;

let font: Font | undefined;

/** By Node's own loader, past a test runner's: fontkit is an ES module, and slow to load. */
function laoFont(): Font {
  const load = process.getBuiltinModule('node:module').createRequire(__filename);
  const { create } = load('fontkit') as typeof import('fontkit');
  font ??= create(readFileSync(load.resolve(FONT_FILE))) as Font;
  return font;
}

/** A text cut from the app's Lao font, with the glyphs of the taught characters marked. */
export function glyphsOf(text: string, taught: string): TeachingGlyphShape {
  const face = laoFont();
  const { ascent, descent, unitsPerEm } = face;
  const run = face.layout(text);
  let pen = MARGIN;
  const glyphs = run.glyphs.flatMap((glyph, index) => {
    const { xAdvance = 0, xOffset = 0, yOffset = 0 } = run.positions[index] ?? {};
    const x = pen + xOffset;
    pen += xAdvance;
    const path = glyph.path.toSVG();
    const highlighted = glyph.codePoints.some((point) =>
      taught.includes(String.fromCodePoint(point)),
    );
    return path ? [{ path, x, y: ascent - yOffset, highlighted }] : [];
  });
  return { width: pen + MARGIN, height: ascent - descent, unitsPerEm, glyphs };
}
