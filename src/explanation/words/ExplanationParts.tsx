// What an explanation and its input are built from: colours, cards, texts in either script, links.
import type { LucideIcon } from 'lucide-react-native';
import { StyleSheet, View, type ViewProps } from 'react-native';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { textsFor } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppPressable } from '../../ui';
import { InkText } from '../common/InkText';

/**
 * This is a hook, since it calls `useTheme`: call it on every render of a component, ahead of any
 * early return.
 */
export const usePalette = () => useTheme().colors.semantic.wordExplanation;

/**
 * Names `code` in the words of `language`: 'lo' for a Chinese interface gives 老挝语. Any code other
 * than 'lo' is named as Chinese.
 */
export function languageName(code: string, language: LanguageCode): string {
  const { text } = textsFor(language);
  return code === 'lo' ? text('老挝语', 'ລາວ') : text('中文', 'ຈີນ');
}

/**
 * The caller's style comes last in the list, so it can override the surface colour, padding or gap
 * set here.
 */
export function Card({ style, ...view }: ViewProps) {
  const { surface, outline } = usePalette();
  return (
    <View
      {...view}
      style={[styles.card, { backgroundColor: surface, borderColor: outline }, style]}
    />
  );
}

interface ReadableTextProps {
  readonly language: string;
  readonly large?: boolean;
  readonly children: string;
}

/**
 * The script follows the language of the text itself, not that of the interface, so Lao content is
 * set as Lao on a Chinese screen too.
 */
export function ReadableText({ language, large = false, children }: ReadableTextProps) {
  return (
    <InkText
      variant={large ? 'h1' : 'body'}
      bold={large}
      isLao={language === 'lo'}
      color={usePalette().text}
    >
      {children}
    </InkText>
  );
}

interface LinkProps {
  readonly Icon: LucideIcon;
  readonly label: string;
  readonly color: string;
  readonly testID: string;
  readonly onPress: () => void;
}

/**
 * `press` carries the test id and handler. Role and accessible label come after the spread.
 */
export function Link({ Icon, label, color, ...press }: LinkProps) {
  return (
    <AppPressable {...press} role="button" aria-label={label} style={styles.link}>
      <Icon size={16} color={color} />
      <InkText variant="bodySmall" medium color={color} style={styles.label}>
        {label}
      </InkText>
    </AppPressable>
  );
}

const styles = StyleSheet.create({
  card: { borderWidth: 1, borderRadius: 18, padding: 16, gap: 10 },
  link: {
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 48,
    maxWidth: '100%',
    paddingHorizontal: 10,
    borderRadius: 12,
  },
  label: { flexShrink: 1 },
});
