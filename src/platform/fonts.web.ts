import { NotoSansLao_400Regular } from '@expo-google-fonts/noto-sans-lao/400Regular';
import { NotoSansLao_500Medium } from '@expo-google-fonts/noto-sans-lao/500Medium';
import { NotoSansLao_600SemiBold } from '@expo-google-fonts/noto-sans-lao/600SemiBold';
import { NotoSansLao_700Bold } from '@expo-google-fonts/noto-sans-lao/700Bold';
import { NotoSansSC_400Regular } from '@expo-google-fonts/noto-sans-sc/400Regular';
import { Roboto_400Regular } from '@expo-google-fonts/roboto/400Regular';
import { Roboto_500Medium } from '@expo-google-fonts/roboto/500Medium';
import { Roboto_600SemiBold } from '@expo-google-fonts/roboto/600SemiBold';
import { Roboto_700Bold } from '@expo-google-fonts/roboto/700Bold';
import { Asset } from 'expo-asset';
import commonChinese from './chineseFont/common.ttf';
import furtherChinese from './chineseFont/further.ttf';

interface Script {
  range: string;
  /** Share of the font size above and below the baseline. */
  ascent: number;
  descent: number;
  faces: { weight: number; local: string[]; file: number }[];
}

const CHINESE_SYSTEM_FONTS = [
  'Noto Sans SC',
  'NotoSansSC-Regular',
  'Noto Sans CJK SC',
  'NotoSansCJKsc-Regular',
  'Source Han Sans SC',
  'SourceHanSansSC-Regular',
  'PingFang SC',
  'PingFangSC-Regular',
  'Microsoft YaHei',
  'MicrosoftYaHei',
  'Hiragino Sans GB',
  'WenQuanYi Micro Hei',
  'Droid Sans Fallback',
];

// The three fonts place the baseline differently, which would stretch mixed lines. Their line
// boxes are therefore set about one common middle: 0.342 em above the baseline. Lao keeps the
// height it needs for a vowel and a tone mark on top of each other.
const SCRIPTS: Script[] = [
  {
    range:
      'U+0-1CC,U+1DD-513,U+1E00-1EFF,U+2000-218F,U+2202-2265,U+25A0,U+25CA-25CB,U+25CD-25CF,U+FB00-FB04,U+FFFD',
    ascent: 0.928,
    descent: 0.244,
    faces: [
      { weight: 400, local: ['Roboto Regular', 'Roboto-Regular'], file: Roboto_400Regular },
      { weight: 500, local: ['Roboto Medium', 'Roboto-Medium'], file: Roboto_500Medium },
      { weight: 600, local: ['Roboto SemiBold', 'Roboto-SemiBold'], file: Roboto_600SemiBold },
      { weight: 700, local: ['Roboto Bold', 'Roboto-Bold'], file: Roboto_700Bold },
    ],
  },
  {
    // The dotted circle carries a Lao mark shown alone, so both must come from one font.
    range: 'U+E80-EFF,U+25CC',
    ascent: 1.1645,
    descent: 0.4805,
    faces: [
      { weight: 400, local: ['NotoSansLao-Regular'], file: NotoSansLao_400Regular },
      { weight: 500, local: ['NotoSansLao-Medium'], file: NotoSansLao_500Medium },
      { weight: 600, local: ['NotoSansLao-SemiBold'], file: NotoSansLao_600SemiBold },
      { weight: 700, local: ['NotoSansLao-Bold'], file: NotoSansLao_700Bold },
    ],
  },
  ...[NotoSansSC_400Regular, furtherChinese, commonChinese].map((file) => ({
    // With the carons of pinyin, which this Roboto lacks. The browser tries the last face first
    // and loads the next, ten times as large, only for a character that the others lack. None is
    // loaded where the system has a Chinese font.
    range:
      'U+1CD-1DC,U+2190-2201,U+2460-259F,U+25A1-25C9,U+2E80-9FFF,U+F900-FAFF,U+FE30-FE4F,U+FF00-FFEF,U+20000-3347F',
    ascent: 0.928,
    descent: 0.244,
    faces: [{ weight: 400, local: CHINESE_SYSTEM_FONTS, file }],
  })),
];

const percent = (share: number) => `${(share * 100).toFixed(2)}%`;

function fontFaces(): string {
  return SCRIPTS.flatMap(({ range, ascent, descent, faces }) =>
    faces.map(({ weight, local, file }) => {
      const sources = [
        ...local.map((name) => `local("${name}")`),
        `url("${Asset.fromModule(file).uri}") format("truetype")`,
      ];
      return `@font-face{font-family:Roboto;font-weight:${weight};font-display:swap;src:${sources.join()};unicode-range:${range};ascent-override:${percent(ascent)};descent-override:${percent(descent)};line-gap-override:0%}`;
    }),
  ).join('\n');
}

/** Names the fonts to the browser; it loads each one when a text needs it. */
export function loadBrowserFonts(): void {
  const id = 'app-fonts';
  if (document.getElementById(id)) return;
  const sheet = document.createElement('style');
  sheet.id = id;
  sheet.textContent = fontFaces();
  document.head.append(sheet);
}
