// Icon outlines belong to their makers, so they stay in their packages; this writes the part that
// the app draws into files that git ignores. It runs after an install and whenever an icon is new.
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join, resolve } from 'node:path';
import { ICON_SUBSET } from './iconSubset';
import { lineIconInk, usedLineIcons } from './lineIcons';

const root = resolve(__dirname, '../..');
const modules = join(root, 'node_modules');

/** One line that changes with the generator, the packages it reads and what it is asked for. */
function stamp(packageName: string, request: unknown): string {
  // The request goes in as JSON, so a changed list or a changed source text handed over here gives
  // another stamp.
  const hash = createHash('sha256').update(JSON.stringify(request));
  hash.update(readFileSync(join(modules, packageName, 'package.json')));
  // Every file of this folder counts, so an edit to any of them renews all the outputs. Sorting
  // keeps the hash independent of the order in which the folder is listed.
  for (const file of readdirSync(__dirname).sort())
    hash.update(readFileSync(join(__dirname, file)));
  return `// Made by scripts/symbols from ${packageName}: ${hash.digest('hex').slice(0, 16)}\n`;
}

/**
 * Only the first line decides whether a file is up to date; what stands below it is not compared.
 * The maker is not called when the line matches.
 */
async function write(file: string, firstLine: string, make: () => string | Promise<string>) {
  const path = join(root, file);
  if (existsSync(path) && readFileSync(path, 'utf8').startsWith(firstLine)) return;
  // Comes before the maker, since some makers put files of their own into this folder.
  mkdirSync(dirname(path), { recursive: true });
  const content = await make();
  // The stamp is written last. If the maker throws, the old first line stays and the next run
  // tries again.
  writeFileSync(path, firstLine + content);
  console.log(`${file} written`);
}

async function symbolData(): Promise<string> {
  // Loaded here, since most runs find everything up to date and need no font tools.
  const { openSymbolFont } = await import('./symbolFont');
  const draw = await openSymbolFont(
    join(modules, 'material-symbols/material-symbols-outlined.woff2'),
  );
  const paths: string[] = [];
  const ink: string[] = [];
  const positions = new Map<string, number>();
  // Gives the index of an outline in paths and adds it only if no earlier icon had the same one.
  // Ink is added in the same branch, so both lists keep the same order and one index serves for
  // both.
  const position = (name: string, variant: string, fill: boolean) => {
    // Parts left out of a variant take the defaults: "500" means weight 500, grade 0 and optical
    // size 24.
    const [weight = 400, grade = 0, opticalSize = 24] = variant.split('/').map(Number);
    const outline = draw(name, { fill, weight, grade, opticalSize });
    let place = positions.get(outline.path);
    if (place === undefined) {
      // push returns the new length, so the index is one less: the first outline gets 0.
      place = paths.push(outline.path) - 1;
      positions.set(outline.path, place);
      ink.push(`[${outline.ink}]`);
    }
    return place;
  };
  // Each variant becomes a pair of indexes, outlined then filled. An icon that looks the same both
  // ways has the same index twice.
  const icons = ICON_SUBSET.map(([name, variants]) => {
    const pairs = variants.map(
      (variant) =>
        `'${variant}': [${position(name, variant, false)}, ${position(name, variant, true)}]`,
    );
    return `  ${name}: { ${pairs.join(', ')} },`;
  });
  return `
export type MaterialSymbolName =
${ICON_SUBSET.map(([name]) => `  | '${name}'`).join('\n')};

export const viewBox = '0 0 960 960';

export const paths: readonly string[] = [
${paths.map((path) => `  '${path}',`).join('\n')}
];

export const icons: Readonly<
  Record<MaterialSymbolName, Readonly<Record<string, readonly [outline: number, filled: number]>>>
> = {
${icons.join('\n')}
};

export const material: readonly (readonly [left: number, right: number])[] = [
  ${ink.join(', ')},
];
`;
}

const FONT_PACKAGES = [
  '@expo-google-fonts/roboto',
  '@expo-google-fonts/noto-sans-lao',
  '@fontsource/noto-color-emoji',
  '@fontsource/noto-sans',
];

async function browserFonts() {
  // A file carries one stamp only, so those of the other packages go into its request, and an
  // update of any of them renews the fonts. The app's own texts are not part of it: new letters
  // alone rebuild nothing.
  const others = FONT_PACKAGES.map((name) => stamp(name, null));
  await write(
    'src/platform/browserFontFiles.ts',
    stamp('@expo-google-fonts/noto-sans-sc', others),
    async () => (await import('./browserFonts')).writeBrowserFonts(root),
  );
}

async function characterDictionary() {
  const strokes = 'src/hanzi/strokes/generated';
  const recogniser = 'src/platform/recogniser/generated';
  const makers = () => import('./hanziFiles');
  // The text of these sources goes into the stamp, so an edit to one of them makes its output
  // afresh.
  const sources = (...files: string[]) =>
    files.map((file) => readFileSync(join(root, file), 'utf8'));
  await write(
    `${strokes}/strokeRecords.ts`,
    stamp('hanzi-writer-data', sources('src/hanzi/strokes/characters.ts')),
    async () => (await makers()).strokeRecords(),
  );
  await write(`${strokes}/engineSource.ts`, stamp('hanzi-writer', null), async () =>
    (await makers()).engineSource(),
  );
  await write(
    `${strokes}/HanziCourseSerif.stamp`,
    stamp('@expo-google-fonts/noto-serif-sc', null),
    async () => (await makers()).serifFont(join(root, strokes)),
  );
  await write(
    `${recogniser}/modelFile.ts`,
    stamp(
      'hanzi-writer-data',
      sources('src/platform/recogniser/inkShape.ts', 'src/platform/recogniser/inkModel.ts'),
    ),
    async () => (await makers()).handwritingModel(join(root, recogniser)),
  );
  await write(
    'sandbox/world/hanzi/generated/characterTable.ts',
    stamp(
      'hanzi',
      ['hanzi-writer-data', 'pinyin-pro', 'cnchar-radical'].map((name) => stamp(name, null)),
    ),
    async () => (await import('./characterTable')).characterTable(),
  );
}

async function main() {
  // Looked up on every run, because the list is part of the stamp of lucideInk.ts and shows when
  // an icon is new.
  const lineIcons = usedLineIcons(join(root, 'src'));
  // Needs no request: the list of icons lies in this folder, which the stamp covers already.
  await write('src/ui/symbols/symbolData.ts', stamp('material-symbols', null), symbolData);
  await write('src/ui/edge/lucideInk.ts', stamp('lucide-react-native', lineIcons), () => {
    const ink = lineIconInk(join(modules, 'lucide-react-native'), lineIcons);
    return `
export const lucide: Readonly<Record<string, readonly [left: number, right: number]>> = {
${ink.map(([name, extent]) => `  ${name}: [${extent.join(', ')}],`).join('\n')}
};
`;
  });
  await browserFonts();
  // The maker writes the fonts itself and returns an empty text, so this file holds nothing but
  // its stamp.
  await write(
    'src/games/kit/generated/fonts.stamp',
    stamp('@expo-google-fonts/noto-sans-sc', null),
    async () => (await import('./gameFonts')).writeGameFonts(join(root, 'src/games/kit/generated')),
  );
  await characterDictionary();
}

// A rejection is not caught here, so Node ends with a failing status and run.mjs does not go on to
// the task.
void main();
