import { notBuilt, type Screens } from '../navigation/routes/screenLoader';

export const walletScreens: Screens<'Wallet' | 'Referrals'> = {
  Wallet: notBuilt('Wallet'),
  Referrals: notBuilt('Referrals'),
};
