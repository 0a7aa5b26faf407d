import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { chineseFontPart } from './chineseFont';

const WEIGHTS = { Regular: 400, Medium: 500, SemiBold: 600, Bold: 700, ExtraBold: 800 };

/** Writes the five Chinese faces of the games into the folder. Whole, they would weigh 53 MB. */
export async function writeGameFonts(folder: string): Promise<string> {
  for (const [face, weight] of Object.entries(WEIGHTS)) {
    const whole = require.resolve(
      `@expo-google-fonts/noto-sans-sc/${weight}${face}/NotoSansSC_${weight}${face}.ttf`,
    );
    writeFileSync(join(folder, `NotoSansSC-${face}.ttf`), await chineseFontPart(whole, 'common'));
  }
  return '';
}
