import { LATIN_FONT_FAMILY, SYSTEM_FONT_FAMILY } from '../../platform/fontNames';
import { codePointTest, LATIN_AND_NUMBERS } from './unicodeRanges';

export type TextScript = 'lo' | 'zh' | 'latin';

export interface ScriptRun {
  text: string;
  script: TextScript;
}

export const SYSTEM_FONT = SYSTEM_FONT_FAMILY;
export const ROBOTO_FONT = LATIN_FONT_FAMILY;

export const FONT_FAMILIES = {
  zhRegular: SYSTEM_FONT,
  zhMedium: SYSTEM_FONT,
  zhSemibold: SYSTEM_FONT,
  laoRegular: SYSTEM_FONT,
  laoBold: SYSTEM_FONT,
  laoSemibold: SYSTEM_FONT,
  laoMedium: SYSTEM_FONT,
  zh: SYSTEM_FONT,
  system: SYSTEM_FONT,
  latinRegular: ROBOTO_FONT,
  latinMedium: ROBOTO_FONT,
  latinSemibold: ROBOTO_FONT,
  num: ROBOTO_FONT,
};

/** The system families hold every weight, so the weight plays no part yet. */
export function fontFamilyForScript(script: TextScript, _weight?: string | number): string {
  return script === 'latin' ? ROBOTO_FONT : SYSTEM_FONT;
}

export const hasLao = (text: string): boolean => /[\u0e80-\u0eff]/.test(text);
export const hasChinese = (text: string): boolean => /[\u4e00-\u9fff]/.test(text);

const isChinese = codePointTest(
  '2e80-2e99 2e9b-2ef3 2f00-2fd5 3000-303f 3400-4dbf 4e00-9fff f900-fa6d fa70-fad9 ff00-ffef ' +
    '16fe2-16fe3 16ff0-16ff6 20000-2a6df 2a700-2b81d 2b820-2cead 2ceb0-2ebe0 2ebf0-2ee5d ' +
    '2f800-2fa1d 30000-3134a 31350-33479',
);
const isLatinOrNumber = codePointTest(LATIN_AND_NUMBERS);

/** None for spaces, punctuation, emoji and marks: they go with the letters before them. */
function scriptOf(codePoint: number): TextScript | undefined {
  if (codePoint >= 0xe80 && codePoint <= 0xeff) return 'lo';
  if (codePoint >= 0x2e80 && isChinese(codePoint)) return 'zh';
  return isLatinOrNumber(codePoint) ? 'latin' : undefined;
}

/** Stands under a mark that is shown alone, and must be drawn in one piece with it. */
const DOTTED_CIRCLE = '\u25cc';

export function textScriptRuns(text: string): ScriptRun[] {
  const runs: ScriptRun[] = [];
  let run: ScriptRun | undefined;
  // What comes before the first letter waits for that letter's script.
  let leading = '';
  for (const character of text) {
    const script = scriptOf(character.codePointAt(0) ?? 0) ?? run?.script;
    if (script === undefined) {
      leading += character;
    } else if (run?.script === script) {
      run.text += character;
    } else {
      if (script === 'lo' && run?.text.endsWith(DOTTED_CIRCLE)) {
        run.text = run.text.slice(0, -1);
        leading = DOTTED_CIRCLE;
        if (!run.text) runs.pop();
      }
      run = { text: leading + character, script };
      leading = '';
      runs.push(run);
    }
  }
  if (leading) runs.push({ text: leading, script: 'latin' });
  return runs;
}
