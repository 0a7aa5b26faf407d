import { EMOJI_SLICES, FONT_FILES } from './browserFontFiles';

interface Script {
  range: string;
  box: LineBox;
  files: Four;
}

/** Share of the font size above and below the baseline. */
type LineBox = readonly [ascent: number, descent: number];

// The fonts place the baseline differently, which would stretch mixed lines. Their line boxes are
// therefore set about one common middle: 0.342 em above the baseline. Lao keeps the height it needs
// for a vowel and a tone mark on top of each other.
export const LINE_BOX = { plain: [0.928, 0.244], lao: [1.1645, 0.4805] } as const;

// A browser chooses the weight first and then looks for the letter among the faces of that weight
// alone, so every script needs a face in each.
const WEIGHTS = [400, 500, 600, 700];

/** From regular to bold. */
type Four = readonly [string, string, string, string];

/** With the carons of pinyin, which this Roboto lacks. */
const chinese = (files: Four): Script => ({
  range:
    'U+1CD-1DC,U+1F8-1F9,U+304,U+30C,U+2190-27FF,U+2E80-9FFF,U+F900-FAFF,U+FE30-FE4F,U+FF00-FFEF,U+20000-3347F',
  box: LINE_BOX.plain,
  files,
});

// The browser tries the last first, and loads an earlier one only for a character that the later
// ones lack. The whole Chinese font is ten times as large as the everyday part, and that three
// times as large as the part with the app's own texts.
const SCRIPTS: Script[] = [
  chinese(FONT_FILES.wholeChinese),
  chinese(FONT_FILES.furtherChinese),
  chinese(FONT_FILES.commonChinese),
  chinese(FONT_FILES.ownChinese),
  ...EMOJI_SLICES.map(({ range, url }) => ({
    range,
    box: LINE_BOX.plain,
    files: [url, url, url, url] as const,
  })),
  {
    // The phonetic alphabet, which the phone's Roboto has and this one lacks.
    range: 'U+250-2FF',
    box: LINE_BOX.plain,
    files: FONT_FILES.phonetic,
  },
  {
    range:
      'U+0-1CC,U+1DD-513,U+1E00-1EFF,U+2000-218F,U+2202-2265,U+25A0,U+25CA-25CB,U+25CD-25CF,U+FB00-FB04,U+FFFD',
    box: LINE_BOX.plain,
    files: FONT_FILES.latin,
  },
  {
    // The dotted circle carries a Lao mark shown alone, so both must come from one font.
    range: 'U+E80-EFF,U+20AD,U+25CC',
    box: LINE_BOX.lao,
    files: FONT_FILES.lao,
  },
];

const percent = (share: number) => `${(share * 100).toFixed(2)}%`;

export const lineBoxOf = ([ascent, descent]: LineBox) => ({
  ascentOverride: percent(ascent),
  descentOverride: percent(descent),
  lineGapOverride: '0%',
});

// Never `local(…)`: the page stands still while the system is asked for each name, and that takes
// longer than fetching the file from this machine.
function addFaces(family: string, weight: number, declaredWeight = String(weight)): void {
  for (const { range, box, files } of SCRIPTS) {
    document.fonts.add(
      new FontFace(family, `url("${files[WEIGHTS.indexOf(weight)]}")`, {
        weight: declaredWeight,
        display: 'swap',
        unicodeRange: range,
        ...lineBoxOf(box),
      }),
    );
  }
}

/** The weight under which a font of a single file is named: the browser must not thicken it. */
export const ANY_WEIGHT = '1 1000';

/** Lets a family whose own face is added next fall back on these fonts, as it does on the phone. */
export const addFallbackFaces = (family: string): void => addFaces(family, 400, ANY_WEIGHT);

let named = false;

/** Names the fonts to the browser; it loads each one when a text needs it. */
export function loadBrowserFonts(): void {
  if (named) return;
  named = true;
  for (const weight of WEIGHTS) addFaces('Roboto', weight);
}
