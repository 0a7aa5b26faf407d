import { StyleSheet } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { Button } from '../../social/kit/Button';
import type { AppButtonProps } from '../../ui/button/AppButton';

export function MySocialButton({
  variant = 'primary',
  style,
  labelStyle,
  ...button
}: AppButtonProps) {
  const { isLao } = useText();
  const { surfaceContainer } = useTheme().colors;
  return (
    <Button
      {...button}
      variant={variant}
      style={[
        styles.button,
        variant === 'secondary' && { backgroundColor: surfaceContainer },
        style,
      ]}
      labelStyle={[styles.label, isLao ? styles.lao : styles.chinese, labelStyle]}
    />
  );
}

const styles = StyleSheet.create({
  // The corners are the kit's to decide.
  button: { minHeight: 50, borderWidth: 0 },
  label: { fontWeight: '700', textAlign: 'center' },
  lao: { fontSize: 16, lineHeight: 26 },
  chinese: { fontSize: 14, lineHeight: 20 },
});
