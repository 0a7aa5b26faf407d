import type { ComponentType } from 'react';
import type { WalletButtonProps } from './walletButtonTypes';

/** The payment package has no browser half, so the chooser draws its plain button. */
export const platformWalletButton = (): ComponentType<WalletButtonProps> | null => null;
