import type { ComponentType } from 'react';
import type { WalletButtonProps } from './walletButtonTypes';

/**
 * The pay button of the phone's own wallet, which its maker's rules want drawn by the payment
 * package. Null where the package is missing. Asked for when drawn, so that nothing loads earlier.
 */
export function platformWalletButton(): ComponentType<WalletButtonProps> | null {
  try {
    return (require('@stripe/stripe-react-native') as typeof import('@stripe/stripe-react-native'))
      .PlatformPayButton;
  } catch {
    return null;
  }
}
