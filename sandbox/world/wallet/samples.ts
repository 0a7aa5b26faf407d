// Three months of commands, played in order, so that every sum holds.
import { randomUUID } from 'node:crypto';
import { accountOf } from '../../backend';
import { DAY } from './common';
import type { Wallet } from './Wallet';

const FRIENDS = ['yuhang', 'yuhan', 'hejing'];
const GRANT_NAMES = ['连续学习七天 · ຮຽນຕິດຕໍ່ກັນເຈັດມື້', '完成一个单元 · ຮຽນຈົບໜຶ່ງໜ່ວຍ'];
const UNDELIVERED = ['CANCELLED', 'VOIDED', 'FAILED', 'RETRY_WAIT', 'PROCESSING', 'PENDING'];

/**
 * Plays the history from the oldest day to the newest: twelve similar weeks, each with one special
 * event, then single steps over the last eight days. The commands go through the wallet's own
 * models, so balances come from postings and not from fixed totals. A new step must be put at its
 * place in time, because daysAgo moves the one clock that all the steps share.
 */
export function playSamples(wallet: Wallet, today: number): void {
  const { orders, gifts, withdrawals } = wallet;
  const idOf = (key: string) => accountOf(wallet, key).id;
  const [me, xiaoyu] = [idOf('manivanh'), idOf('xiaoyu')];
  const friend = (turn: number) => idOf(FRIENDS[turn % FRIENDS.length] ?? 'yuhang');
  const daysAgo = (days: number) => wallet.passUntil(today - Math.round(days * DAY));
  const order = (pack: string, owner = me) => orders.create(owner, pack, 1);
  const withdraw = (yuan: number, target?: string) =>
    withdrawals.request(me, BigInt(yuan * 100), target);
  const provider = `mock:${me}`;

  function buy(pack: string, owner = me) {
    const bought = order(pack, owner);
    orders.credit(owner, bought);
    return bought;
  }

  // The posting and the record share one id. Coins are posted for a delivered grant alone, and the
  // 5n must agree with the reward_amount of the record. VOIDED is a decision and not a delivery
  // state, so such a grant is stored with its delivery PENDING.
  function grant(state = 'SUCCEEDED'): void {
    const number = wallet.grants.of(me).length + 1;
    const [id, at] = [randomUUID(), wallet.time.iso()];
    const delivered = state === 'SUCCEEDED';
    if (delivered) wallet.post(id, { account: me, type: 'reward_delivery', coins: 5n });
    wallet.grants.add(me, {
      id,
      grant_no: `RG${100_000 + number}`,
      name: GRANT_NAMES[number % 2] ?? '',
      reward_amount: '5',
      granted_at: at,
      ...(delivered && { delivered_at: at }),
      delivery_status: state === 'VOIDED' ? 'PENDING' : state,
      decision_status: state === 'VOIDED' ? state : 'GRANTED',
    });
  }

  /** What happens once, by the week it happens in. */
  const events: Record<number, () => unknown> = {
    1: () => orders.cancel(me, order('large').id),
    2: () => withdraw(20, provider),
    3: () =>
      withdrawals.release(
        me,
        withdraw(12, provider).id,
        'rejected',
        '收款账户未实名 · ບັນຊີຍັງບໍ່ຢືນຢັນຊື່',
      ),
    // Set at once, before the first review timer is due. That timer then finds another status than
    // pending_review and stops, so the withdrawal stays unknown until somebody refreshes or
    // releases it.
    4: () => Object.assign(withdraw(15, provider), { status: 'unknown' }),
    5: () => wallet.exchange(me, 1000n, 1),
    6: () => withdraw(30),
    7: () => withdrawals.cancel(me, withdraw(25).id),
    8: () => withdrawals.release(me, withdraw(18).id, 'rejected', '姓名与账号不符 · ຊື່ບໍ່ກົງກັບບັນຊີ'),
    9: () => withdrawals.release(me, withdraw(16).id, 'failed', '银行退回 · ທະນາຄານສົ່ງຄືນ'),
    10: () => orders.cancel(me, order('kip').id),
    11: () => wallet.exchange(me, 2000n, 1),
  };

  wallet.settingsOf(me).channel = 'card';
  // The weeks start 91, 84 and so on down to 14 days ago. The last step of a week lies 5.1 days
  // after its start, so it comes before the next week: 85.9 days ago, then 84.
  for (let week = 0; week < 12; week += 1) {
    const start = 91 - week * 7;
    daysAgo(start);
    buy(week % 3 === 0 ? 'medium' : 'small');
    daysAgo(start - 0.9);
    gifts.give(me, friend(week), 'rose', 3);
    grant();
    daysAgo(start - 2.2);
    gifts.treat(friend(week), me, 'lantern', 3);
    daysAgo(start - 3.9);
    gifts.give(me, friend(week + 1), week % 2 ? 'lantern' : 'champa', 1);
    if (week % 4 === 0) order('small');
    if (week % 4 === 1) grant();
    daysAgo(start - 5.1);
    // Week 0 has no event, hence the optional call.
    events[week]?.();
  }

  daysAgo(8);
  for (const state of UNDELIVERED) grant(state);
  orders.refund(me, buy('small').id);
  // The ledger gets a posting for each delivered referral reward, under the reward's own id and
  // for the account that invited.
  for (const reward of wallet.world.referrals.rewards.filter(
    (each) => each.delivery_status === 'SUCCEEDED',
  )) {
    wallet.post(reward.id, {
      account: reward.inviterId,
      type: 'reward_delivery',
      earnings: { available: BigInt(reward.amount) },
    });
  }
  daysAgo(6.1);
  buy('small', xiaoyu);
  gifts.give(xiaoyu, me, 'rose', 1);
  daysAgo(5.2);
  gifts.give(xiaoyu, me, 'coffee', 1);
  gifts.reverse(gifts.treat(friend(0), me, 'lantern'));
  daysAgo(4.1);
  gifts.treat(friend(1), me, 'champa');
  // Moves 700 from available to held, so the sum of the two stays the same.
  wallet.post(randomUUID(), {
    account: me,
    type: 'risk_hold',
    earnings: { available: -700n, held: 700n },
  });
  daysAgo(2.1);
  buy('medium');

  daysAgo(1.2);
  withdraw(20);
  // In force for the steps from here to the reset at the end, thus not for the withdrawal just
  // above.
  wallet.holdUp = 4 * DAY;
  daysAgo(0.8);
  withdraw(10);
  daysAgo(0.3);
  orders.payNowCreditLater(me, order('small'));
  daysAgo(0.2);
  order('large');
  daysAgo(0.1);
  gifts.treat(friend(2), me, 'coffee', 2);
  wallet.holdUp = 0;
}
