import type { ComponentType } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface WalletButtonProps {
  onPress: () => void;
  disabled: boolean;
  testID: string;
  style: StyleProp<ViewStyle>;
}

/**
 * The pay button of the phone's own wallet, which its maker's rules want drawn by the payment
 * package. Null where the package is missing. Asked for when drawn, so that nothing loads earlier.
 */
export function platformWalletButton(): ComponentType<WalletButtonProps> | null {
  return null;
}
