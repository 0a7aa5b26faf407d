import Languages from 'lucide-react-native/icons/languages';
import { StyleSheet, View } from 'react-native';
import { directionCopy } from '../../account/direction/directionCopy';
import { useI18n } from '../../core/i18n/context';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { useText } from '../../core/i18n/useText';
import { MainTabIcon } from '../../design/icons/MainTabIcon';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText, type AppTextProps } from '../../design/typography/AppText';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { MaterialSymbol } from '../../ui/symbols/MaterialSymbol';
import { useCardStyle, useHomeLayout, useTone } from './homeLook';

/** The bar holds up to three pills and a title, so their texts can hardly grow. */
function PillText({ color, ...rest }: AppTextProps & { readonly color: string }) {
  const maximum = useHomeLayout().width < 480 ? 1.1 : 1.5;
  return (
    <AppText
      bold
      numberOfLines={1}
      maxFontSizeMultiplier={maximum}
      {...rest}
      style={[styles.text, { color }]}
    />
  );
}

interface LearningLanguageSwitcherProps {
  readonly onPress?: (() => void) | undefined;
  readonly current?: LanguageCode;
}

export function LearningLanguageSwitcher({ onPress, current }: LearningLanguageSwitcherProps) {
  const { ink, body } = useTheme().colors.semantic.mainTabs;
  const { lang, learningLanguage } = useI18n();
  const { text } = useText();
  const card = useCardStyle();
  if (!onPress) return null;
  const label = directionCopy[lang][current ?? learningLanguage];
  return (
    <AppPressable
      role="button"
      aria-label={text('切换学习语言，当前', 'ປ່ຽນພາສາຮຽນ, ປັດຈຸບັນ ') + label}
      testID="learning-language-switcher"
      hitSlop={4}
      onPress={onPress}
      style={[card, styles.pill, styles.switcher]}
    >
      <PillText color={ink}>{label}</PillText>
      <MaterialSymbol name="expand_more" size={18} color={body} />
    </AppPressable>
  );
}

export function StreakChip({ days }: { readonly days: number }) {
  const { tint, ink } = useTone('amber');
  const { text } = useText();
  return (
    <View
      accessible
      role="img"
      aria-label={text(`连续学习 ${days} 天`, `ຮຽນຕໍ່ເນື່ອງ ${days} ມື້`)}
      testID="learning-streak"
      style={[styles.pill, { backgroundColor: tint }]}
    >
      <MainTabIcon name="flame" size={15} color={ink} />
      <PillText isNum color={ink}>
        {days}
      </PillText>
    </View>
  );
}

interface TranslationShortcutProps {
  readonly onPress: () => void;
  readonly appearance?: 'learningHome';
}

export function TranslationShortcut({ onPress }: TranslationShortcutProps) {
  const { tint, ink } = useTone('green');
  const { text, isLao } = useText();
  const { width, fontScale, narrow } = useHomeLayout();
  const label = text('翻译', 'ແປພາສາ');
  // Where its text would push the page's title out of the bar, the glyph speaks alone.
  const crowded = narrow || (fontScale > (isLao ? 1 : 1.15) && width < 600);
  return (
    <AppPressable
      role="button"
      aria-label={label}
      testID="learning-translation-shortcut"
      hitSlop={9}
      onPress={onPress}
      style={[styles.pill, { backgroundColor: tint }]}
    >
      <Languages size={14} color={ink} />
      {!crowded && <PillText color={ink}>{label}</PillText>}
    </AppPressable>
  );
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 3,
    justifyContent: 'center',
    minWidth: 32,
    minHeight: 32,
    paddingHorizontal: 7,
    borderRadius: 999,
  },
  switcher: { minHeight: 40, gap: 0, paddingLeft: 9, paddingRight: 2 },
  text: { fontSize: 11.5, lineHeight: 20, letterSpacing: 0 },
});
