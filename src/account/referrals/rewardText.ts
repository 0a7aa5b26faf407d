import type { RewardSummary } from '../../startup/referral/referralSource';

/** An amount of minor units as plain decimal text, exact at any size. */
export function money(amount: string, scale = 2): string {
  const parts = /^(-?)0*(\d+)$/.exec(amount);
  if (!parts) throw new RangeError(`Not a whole number of minor units: ${amount}`);
  const [, sign = '', digits = ''] = parts;
  const padded = digits.padStart(scale + 1, '0');
  const whole = padded.length - scale;
  return `${sign}${padded.slice(0, whole)}${scale > 0 ? `.${padded.slice(whole)}` : ''}`;
}

/** What the invited person has to do, and gets for it. */
export function rewardDescription(summary: RewardSummary, isLao: boolean): string {
  const { required_lesson_count: lessons, required_day_count: days, invitee_days: gift } = summary;
  return isLao
    ? `ສຳເລັດ ${lessons} ບົດ ໃນ ${days} ມື້, ຮັບລາງວັນ ${gift} ມື້.`
    : `完成 ${lessons} 个课时、${days} 个学习日；可获得 ${gift} 天奖励。`;
}
