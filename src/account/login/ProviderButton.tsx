import { StyleSheet } from 'react-native';
import { useI18n } from '../../core/i18n/context';
import { useTheme } from '../../design/theme/ThemeProvider';
import { authCopy } from '../../startup/auth/authCopy';
import type { LoginProvider } from '../../startup/identity/schemas';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { socialCredentials } from '../federated/socialCredentialsInstance';
import { ProviderMark } from '../kit/ProviderMark';

interface ProviderButtonProps {
  readonly provider: LoginProvider;
  readonly disabled: boolean;
  readonly onPress: (provider: LoginProvider) => void;
}

export function ProviderButton({ provider, disabled, onPress }: ProviderButtonProps) {
  const { lang } = useI18n();
  const { stitchLogin } = useTheme().colors.semantic;
  const { available, reason } = socialCredentials.availability(provider);
  const copy = authCopy[lang];
  const obstacle =
    reason === 'https_required' ? copy.providerHttpsRequired : copy.providerUnavailable;
  const inactive = disabled || !available;
  return (
    <AppPressable
      accessibilityRole="button"
      accessibilityLabel={available ? copy[provider] : `${copy[provider]} · ${obstacle}`}
      disabled={inactive}
      onPress={() => onPress(provider)}
      style={[
        styles.button,
        { borderColor: stitchLogin.divider, backgroundColor: stitchLogin.surface },
        inactive && styles.inactive,
      ]}
    >
      <ProviderMark provider={provider} size={20} />
    </AppPressable>
  );
}

const styles = StyleSheet.create({
  button: {
    width: 48,
    height: 48,
    borderRadius: 24,
    borderWidth: 1,
    alignItems: 'center',
    justifyContent: 'center',
  },
  inactive: { opacity: 0.45 },
});
