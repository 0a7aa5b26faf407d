import { StyleSheet } from 'react-native';
import type { LanguageCode } from '../../../core/i18n/languageProfile';
import { useTheme } from '../../../design/theme/ThemeProvider';
import { AppText } from '../../../design/typography/AppText';
import { AppPressable } from '../../../ui/pressable/AppPressable';

export function Line({
  language,
  text,
  failure,
}: {
  language: LanguageCode;
  text: string;
  failure?: boolean;
}) {
  return (
    <AppText
      variant="caption"
      isLao={language === 'lo'}
      colorVariant={failure ? 'error' : 'secondary'}
    >
      {text}
    </AppText>
  );
}

interface RetryProps {
  readonly language: LanguageCode;
  readonly title: string;
  readonly label: string;
  readonly busy?: boolean;
  readonly onPress: () => void;
}

export function Retry({ language, title, label, busy = false, onPress }: RetryProps) {
  const palette = useTheme().colors.semantic.stitchConversation;
  return (
    <AppPressable
      role="button"
      aria-label={label}
      aria-busy={busy}
      disabled={busy}
      onPress={onPress}
      style={[styles.retry, { backgroundColor: palette.targetBadge, opacity: busy ? 0.5 : 1 }]}
    >
      <AppText
        variant="bodySmall"
        medium
        isLao={language === 'lo'}
        style={{ color: palette.primary }}
      >
        {title}
      </AppText>
    </AppPressable>
  );
}

const styles = StyleSheet.create({
  retry: { minHeight: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 12 },
});
