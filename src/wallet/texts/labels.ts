import type { TextPair } from '../../core/i18n/useText';
import { EMPTY } from '../money/money';

export type Labels = Readonly<Record<string, TextPair>>;

export const statusCopy: Labels = {
  pending_payment: ['待支付', 'ລໍຈ່າຍ'],
  paid: ['已支付', 'ຈ່າຍແລ້ວ'],
  cancelled: ['已取消', 'ຍົກເລີກແລ້ວ'],
  expired: ['已过期', 'ໝົດອາຍຸ'],
  refunded: ['已退款', 'ຄືນເງິນແລ້ວ'],
  pending: ['等待处理', 'ລໍດຳເນີນ'],
  processing: ['处理中', 'ກຳລັງດຳເນີນ'],
  succeeded: ['已完成', 'ສຳເລັດ'],
  failed: ['确定失败', 'ບໍ່ສຳເລັດ'],
  pending_review: ['待审核', 'ລໍກວດ'],
  approved: ['已批准', 'ອະນຸມັດ'],
  rejected: ['已拒绝', 'ປະຕິເສດ'],
  unknown: ['结果待确认', 'ລໍຢືນຢັນຜົນ'],
  reversed: ['已冲正', 'ປັບກັບແລ້ວ'],
  available: ['可用', 'ໃຊ້ໄດ້'],
  held: ['异常冻结', 'ອາຍັດກວດສອບ'],
  settled: ['已结算', 'ຊຳລະແລ້ວ'],
};

export const businessCopy: Labels = {
  order_fulfillment: ['充值到账', 'ເຕີມຫຼຽນແລ້ວ'],
  gift_send: ['赠送礼物', 'ສົ່ງຂອງຂວັນ'],
  gift_income: ['收礼收益', 'ລາຍຮັບຂອງຂວັນ'],
  gift_sent: ['礼物已送出', 'ສົ່ງຂອງຂວັນແລ້ວ'],
  gift_received: ['收到礼物', 'ໄດ້ຮັບຂອງຂວັນ'],
  settlement: ['收益结算', 'ຊຳລະລາຍຮັບ'],
  exchange: ['余额购买金币', 'ແລກຫຼຽນດ້ວຍລາຍຮັບ'],
  earnings_exchange: ['余额购买金币到账', 'ຫຼຽນເຂົ້າແລ້ວ'],
  withdrawal_freeze: ['提现申请冻结', 'ອາຍັດຂໍຖອນ'],
  withdrawal_release: ['提现冻结释放', 'ປົດອາຍັດຖອນ'],
  withdrawal_payout: ['提现出款结清', 'ຖອນເງິນສຳເລັດ'],
  risk_hold: ['风险冻结', 'ອາຍັດກວດສອບ'],
  risk_release: ['风险冻结释放', 'ປົດອາຍັດກວດ'],
  gift_reversal: ['礼物收益冲正', 'ປັບກັບລາຍຮັບ'],
  refund_recovery: ['退款金币回收', 'ເອົາຫຼຽນຄືນ'],
  wallet_adjustment: ['关联账务调整', 'ປັບບັນຊີ'],
  adjustment: ['关联收益调整', 'ປັບລາຍຮັບ'],
  wallet_reversal: ['账务冲正', 'ປັບກັບບັນຊີ'],
  reward_delivery: ['奖励到账', 'ລາງວັນເຂົ້າແລ້ວ'],
};

/** In the order in which a record lists them. */
export const ledgerLabels = {
  amount: ['变动数量', 'ຈຳນວນປ່ຽນ'],
  pending_delta: ['待结算变动', 'ປ່ຽນລໍຊຳລະ'],
  available_delta: ['可用收益变动', 'ປ່ຽນລາຍຮັບທີ່ໃຊ້ໄດ້'],
  frozen_delta: ['提现冻结变动', 'ປ່ຽນອາຍັດຖອນ'],
  held_delta: ['异常冻结变动', 'ປ່ຽນອາຍັດກວດ'],
  balance_before: ['变动前', 'ກ່ອນປ່ຽນ'],
  balance_after: ['变动后', 'ຫຼັງປ່ຽນ'],
  pending_before: ['变动前待结算', 'ຍອດລໍຊຳລະກ່ອນ'],
  pending_after: ['变动后待结算', 'ຍອດລໍຊຳລະຫຼັງ'],
  available_before: ['变动前可用', 'ຍອດໃຊ້ໄດ້ກ່ອນ'],
  available_after: ['变动后可用', 'ຍອດໃຊ້ໄດ້ຫຼັງ'],
  frozen_before: ['变动前提现冻结', 'ອາຍັດຖອນກ່ອນ'],
  frozen_after: ['变动后提现冻结', 'ອາຍັດຖອນຫຼັງ'],
  held_before: ['变动前异常冻结', 'ອາຍັດກວດກ່ອນ'],
  held_after: ['变动后异常冻结', 'ອາຍັດກວດຫຼັງ'],
} as const satisfies Labels;

/** The label of a code that the server sent, if the table has one. */
export function labelOf(table: Labels, code: unknown, isLao: boolean): string | undefined {
  if (typeof code !== 'string' || !Object.hasOwn(table, code)) return undefined;
  return table[code]?.[isLao ? 1 : 0];
}

/** Of a state: a newer backend may know some that this app has no word for. */
export function statusLabel(table: Labels, status: unknown, isLao: boolean): string {
  if (!status) return EMPTY;
  return labelOf(table, status, isLao) ?? (isLao ? 'ສະຖານະອື່ນ' : '其他状态');
}
