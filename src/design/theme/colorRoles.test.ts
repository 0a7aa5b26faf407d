/*
 * Guards the colour roles as a whole: the way values are written, unique palette names, colours
 * derived from a name, and enough contrast between text and background. Most checks collect the
 * offenders and expect an empty list, so a failure names them.
 */
import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { COLOR_ROLES } from './colorRoles';
import { contrastRatio } from './contrast';
import { namedColors } from './palettes/named';

/**
 * Walks nested groups and returns pairs of path and value, with paths such as
 * `roles.semantic.learningHome.greenInk`.
 */
function colorsIn(group: object, path: string): [string, string][] {
  return Object.entries(group).flatMap(([name, value]) =>
    typeof value === 'string' ? [[`${path}.${name}`, value]] : colorsIn(value, `${path}.${name}`),
  );
}

test('every colour is written as "#RRGGBB" or "rgba(r, g, b, a)"', () => {
  // Hex digits must be capitals, and rgba needs one space after each comma.
  const form = /^(#[0-9A-F]{6}|rgba\(\d{1,3}, \d{1,3}, \d{1,3}, [01]?\.?\d{1,3}\))$/;
  expect(colorsIn(COLOR_ROLES, 'roles').filter(([, color]) => !form.test(color))).toEqual([]);
});

test('no two features bring a palette of the same name', () => {
  const folder = join(__dirname, 'palettes');
  // Reads the folder itself, so a new palette file is checked without being listed here. The
  // helper for named colours and the tests hold no palettes.
  const files = readdirSync(folder).filter((file) => !/named|\.test/.test(file));
  const names = files.flatMap((file) =>
    Object.values<object>(require(join(folder, file))).flatMap((family) => Object.keys(family)),
  );
  // Keeps each name that has already stood earlier in the list: a, b, a would leave one a.
  expect(names.filter((name, index) => names.indexOf(name) !== index)).toEqual([]);
  // Every palette found in the folder must also be joined into the semantic roles, which may hold
  // others besides.
  expect(Object.keys(COLOR_ROLES.semantic)).toEqual(expect.arrayContaining(names));
});

// A name is a palette key or 'source' with six hex digits, and may end in an alpha in percent:
// 'primaryAlpha20' takes #1EB875 as 30, 184, 117 with an alpha of 0.2.
test('a colour can be named by its value', () => {
  const palette = { primary: '#1EB875' };
  expect(
    namedColors(palette, [
      'sourceFED7AA',
      'source000000Alpha0',
      'source18274BAlpha6',
      'primaryAlpha20',
    ]),
  ).toEqual({
    sourceFED7AA: '#FED7AA',
    source000000Alpha0: 'rgba(0, 0, 0, 0.0)',
    source18274BAlpha6: 'rgba(24, 39, 75, 0.06)',
    primaryAlpha20: 'rgba(30, 184, 117, 0.2)',
  });
  // Five digits are no colour, and the error must name the culprit.
  expect(() => namedColors(palette, ['sourceFED7A'])).toThrow('sourceFED7A');
});

const { semantic } = COLOR_ROLES;
/**
 * Each entry has a name for the test title, the palette, and the pairs of text and background that
 * are drawn together. Some roles serve on both sides, as `surface` does when it is the text on
 * `primary`.
 */
const textPairs: [string, Record<string, string>, [text: string, background: string][]][] = [
  [
    'startupUpgrade',
    semantic.startupUpgrade,
    [
      ['heading', 'surface'],
      ['body', 'surface'],
      ['muted', 'strip'],
      ['primaryPressed', 'strip'],
      ['surface', 'primary'],
      ['surface', 'primaryPressed'],
    ],
  ],
  [
    'sessionRecovery',
    semantic.sessionRecovery,
    [
      ['secondary', 'surface'],
      ['icon', 'surface'],
      ['badgeText', 'badgeSurface'],
    ],
  ],
  [
    'stitchLogin',
    semantic.stitchLogin,
    [
      ['label', 'surface'],
      ['secondary', 'surface'],
      ['placeholder', 'surface'],
      ['activeLanguage', 'surface'],
      ['badgeText', 'badgeSurface'],
      ['onPrimary', 'primary'],
    ],
  ],
  [
    'languageSelection',
    semantic.languageSelection,
    [
      ['secondary', 'background'],
      ['muted', 'background'],
      ['secondary', 'selected'],
      ['selectedInk', 'selected'],
      ['onPrimary', 'primary'],
      ['onDisabled', 'disabled'],
    ],
  ],
  ['learningHome', semantic.learningHome, [['greenInk', 'greenPill']]],
  [
    'stitchWallet',
    semantic.stitchWallet,
    [
      ['secondary', 'surface'],
      ['activeInk', 'activeSurface'],
      ['onPrimary', 'primary'],
    ],
  ],
  ['stitchCourseDirectory', semantic.stitchCourseDirectory, [['secondary', 'background']]],
];

test.each(textPairs)('text in %s can be read', (_name, palette, pairs) => {
  // Keeps the pairs below 4.5, the least contrast that WCAG level AA asks for text of normal size;
  // exactly 4.5 passes.
  const faint = pairs
    .map(([text, background]) => {
      const ratio = contrastRatio(palette[text] ?? '', palette[background] ?? '');
      // The names travel with the ratio, so a failure shows which pair is too faint and by how
      // much.
      return { text, background, ratio };
    })
    .filter(({ ratio }) => ratio < 4.5);
  expect(faint).toEqual([]);
});
