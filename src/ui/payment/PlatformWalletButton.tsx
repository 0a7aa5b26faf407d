import { StyleSheet } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { platformWalletButton } from '../../platform/walletButton';
import { WireControl } from './wire';

interface PlatformWalletButtonProps {
  onPress: () => void;
  disabled: boolean;
}

/** The button of the phone's wallet, or a plain one in its place. */
export function PlatformWalletButton({ onPress, disabled }: PlatformWalletButtonProps) {
  const { stitchWallet: pay } = useTheme().colors.semantic;
  const button = { onPress, disabled, testID: 'payment-choice-wallet' };
  const PayButton = platformWalletButton();
  if (PayButton) return <PayButton {...button} style={styles.button} />;
  return (
    <WireControl
      {...button}
      role="button"
      style={[styles.plain, { backgroundColor: pay.ink, borderColor: pay.ink }]}
    >
      <AppText center m3Role="titleMedium" style={{ color: pay.heroText }}>
        Google Pay
      </AppText>
    </WireControl>
  );
}

const styles = StyleSheet.create({
  button: { width: '100%', height: 48 },
  // Grows with large text, which the wallet's own button does by itself.
  plain: { width: '100%', minHeight: 48, paddingVertical: 8 },
});
