import ArgonLaoRegular from '@expo-google-fonts/noto-sans-lao/400Regular/NotoSansLao_400Regular.ttf';
import ArgonLaoMedium from '@expo-google-fonts/noto-sans-lao/500Medium/NotoSansLao_500Medium.ttf';
import ArgonLaoSemiBold from '@expo-google-fonts/noto-sans-lao/600SemiBold/NotoSansLao_600SemiBold.ttf';
import ArgonLaoBold from '@expo-google-fonts/noto-sans-lao/700Bold/NotoSansLao_700Bold.ttf';
import ArgonLaoExtraBold from '@expo-google-fonts/noto-sans-lao/800ExtraBold/NotoSansLao_800ExtraBold.ttf';
import ArgonLatinRegular from '@expo-google-fonts/plus-jakarta-sans/400Regular/PlusJakartaSans_400Regular.ttf';
import ArgonLatinMedium from '@expo-google-fonts/plus-jakarta-sans/500Medium/PlusJakartaSans_500Medium.ttf';
import ArgonLatinSemiBold from '@expo-google-fonts/plus-jakarta-sans/600SemiBold/PlusJakartaSans_600SemiBold.ttf';
import ArgonLatinBold from '@expo-google-fonts/plus-jakarta-sans/700Bold/PlusJakartaSans_700Bold.ttf';
import ArgonLatinExtraBold from '@expo-google-fonts/plus-jakarta-sans/800ExtraBold/PlusJakartaSans_800ExtraBold.ttf';
import ArgonChineseBold from './generated/NotoSansSC-Bold.ttf';
import ArgonChineseExtraBold from './generated/NotoSansSC-ExtraBold.ttf';
import ArgonChineseMedium from './generated/NotoSansSC-Medium.ttf';
import ArgonChineseRegular from './generated/NotoSansSC-Regular.ttf';
import ArgonChineseSemiBold from './generated/NotoSansSC-SemiBold.ttf';

/** The Chinese faces hold the everyday characters only; the system draws the rest, and emoji. */
export const ARGON_FONTS = {
  ArgonChineseExtraBold,
  ArgonChineseBold,
  ArgonChineseSemiBold,
  ArgonChineseMedium,
  ArgonChineseRegular,
  ArgonLaoExtraBold,
  ArgonLaoBold,
  ArgonLaoSemiBold,
  ArgonLaoMedium,
  ArgonLaoRegular,
  ArgonLatinExtraBold,
  ArgonLatinBold,
  ArgonLatinSemiBold,
  ArgonLatinMedium,
  ArgonLatinRegular,
};
