import type { Screens } from '../navigation/routes/screenLoader';

export const walletScreens: Screens<'Wallet' | 'Referrals'> = {
  Wallet: () =>
    (require('./frame/WalletScreen') as typeof import('./frame/WalletScreen')).WalletScreen,
  Referrals: () =>
    (require('./referrals/ReferralsScreen') as typeof import('./referrals/ReferralsScreen'))
      .ReferralsScreen,
};
