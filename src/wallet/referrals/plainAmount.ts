import { money } from '../../account/referrals/rewardText';
import { bigOf, isScale } from '../money/amounts';
import { EMPTY } from '../money/money';

/** Without currency or grouping, as the invitation pages write amounts. */
export const plainAmount = (amount: string, scale = 2): string =>
  bigOf(amount) !== null && isScale(scale) ? money(amount, scale) : EMPTY;
