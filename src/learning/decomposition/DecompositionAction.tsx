import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { useFontScale } from '../../design/typography/useFontScale';
import { AppPressable, type AppPressableProps } from '../../ui/pressable/AppPressable';

interface DecompositionActionProps extends Omit<AppPressableProps, 'style' | 'children'> {
  readonly icon: ReactNode;
  readonly label: string;
  readonly language: LanguageCode;
}

/** The pill that opens the next level. */
export function DecompositionAction({ icon, label, language, ...rest }: DecompositionActionProps) {
  const { ink, fill } = useTheme().colors.semantic.decomposition;
  const minHeight = 36 * Math.max(1, useFontScale());
  return (
    <AppPressable
      role="button"
      hitSlop={4}
      {...rest}
      style={[styles.pill, { minHeight, backgroundColor: fill }, rest.disabled && styles.off]}
    >
      {icon}
      <AppText bold isLao={language === 'lo'} style={[styles.label, { color: ink }]}>
        {label}
      </AppText>
    </AppPressable>
  );
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 12,
    borderRadius: 999,
  },
  label: { fontSize: 13.5, lineHeight: 20 },
  off: { opacity: 0.5 },
});
