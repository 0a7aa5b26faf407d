import type { Screens } from '../navigation/routes/screenLoader';
import { WalletScreen } from './frame/WalletScreen';
import { ReferralsScreen } from './referrals/ReferralsScreen';

export const walletScreens: Screens<'Wallet' | 'Referrals'> = {
  Wallet: () => WalletScreen,
  Referrals: () => ReferralsScreen,
};
