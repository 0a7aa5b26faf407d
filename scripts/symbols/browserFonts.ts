// The fonts of the browser build lie in the public folder. Imported, each of the two dozen files
// would be a module to run before the first screen.
import { createHash } from 'node:crypto';
import { mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { chineseFontPart, cutFont } from './chineseFont';

const STYLES = ['400Regular', '500Medium', '600SemiBold', '700Bold'];
const EMOJI = '@fontsource/noto-color-emoji';
const CHINESE = /[\u01cd-\u01dc\u2190-\u27ff\u3000-\u303f\u4e00-\u9fff\uff00-\uffef]/g;

/**
 * The Chinese letters and signs of the app's texts and of its sample data. A text that is written
 * later loses nothing: its letters come from the next larger part.
 */
function ownLetters(root: string): number[] {
  const letters = ['src', 'sandbox'].flatMap((folder) =>
    readdirSync(join(root, folder), { recursive: true, encoding: 'utf8' })
      .filter((file) => /\.tsx?$/.test(file) && !/\.test\.|generated/.test(file))
      .flatMap((file) => readFileSync(join(root, folder, file), 'utf8').match(CHINESE) ?? []),
  );
  return [...new Set(letters)].map((letter) => letter.charCodeAt(0)).sort((a, b) => a - b);
}

/** Writes the files, named by their content, and gives the module that says where they are. */
export async function writeBrowserFonts(root: string): Promise<string> {
  const folder = join(root, 'public/fonts');
  const written = new Set<string>();
  mkdirSync(folder, { recursive: true });

  const packaged = (path: string) => join(root, 'node_modules', path);
  const styled = (name: string, family: string, style: string) =>
    packaged(`@expo-google-fonts/${name}/${style}/${family}_${style}.ttf`);
  const chinese = (style: string) => styled('noto-sans-sc', 'NotoSansSC', style);

  function publish(name: string, content: Buffer, ending = 'ttf'): string {
    const file = `${name}.${createHash('sha256').update(content).digest('hex').slice(0, 12)}.${ending}`;
    writeFileSync(join(folder, file), content);
    written.add(file);
    return `/fonts/${file}`;
  }
  const whole = (name: string, paths: string[]) =>
    paths.map((path) => publish(name, readFileSync(path)));
  const own = ownLetters(root);
  async function part(name: 'own' | 'common' | 'further') {
    const cut = async (style: string) => {
      const file = chinese(style);
      const font = name === 'own' ? cutFont(file, own) : chineseFontPart(file, name);
      return publish(`chinese-${name}`, await font);
    };
    const bold = await cut('700Bold');
    return [await cut('400Regular'), await cut('500Medium'), bold, bold];
  }

  const [regular, bold] = whole('chinese', ['400Regular', '700Bold'].map(chinese));
  const files = {
    latin: whole(
      'latin',
      STYLES.map((style) => styled('roboto', 'Roboto', style)),
    ),
    lao: whole(
      'lao',
      STYLES.map((style) => styled('noto-sans-lao', 'NotoSansLao', style)),
    ),
    phonetic: [400, 500, 600, 700].map((weight) => {
      const path = `@fontsource/noto-sans/files/noto-sans-latin-ext-${weight}-normal.woff2`;
      return publish('phonetic', readFileSync(packaged(path)), 'woff2');
    }),
    ownChinese: await part('own'),
    commonChinese: await part('common'),
    furtherChinese: await part('further'),
    wholeChinese: [regular, regular, bold, bold],
  };

  const ranges: Record<string, string> = JSON.parse(
    readFileSync(packaged(`${EMOJI}/unicode.json`), 'utf8'),
  );
  const emoji = Object.entries(ranges).flatMap(([name, range]) => {
    const slice = /^\[(\d+)\]$/.exec(name)?.[1];
    if (!slice) return [];
    // The smaller ".woff2" slices have their pictures as SVG only, which Chromium leaves blank.
    const content = readFileSync(
      packaged(`${EMOJI}/files/noto-color-emoji-${slice}-400-normal.woff`),
    );
    return [{ range, url: publish('emoji', content, 'woff') }];
  });

  for (const file of readdirSync(folder)) if (!written.has(file)) rmSync(join(folder, file));
  return `
/** The addresses for the weights 400, 500, 600 and 700. */
export const FONT_FILES = ${JSON.stringify(files, null, 2)} as const;

export const EMOJI_SLICES = ${JSON.stringify(emoji, null, 2)} as const;
`;
}
