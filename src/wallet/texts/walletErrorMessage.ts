import { isRecord } from '../../core/http/envelope';
import { feedbackCopy } from '../../design/feedback/feedbackCopy';
import { type Labels, labelOf } from './labels';
import { walletCopy } from './walletCopy';

const MESSAGES: Labels = {
  WALLET_INSUFFICIENT_FUNDS: ['可用余额不足，请核对所需资产。', 'ຍອດທີ່ໃຊ້ໄດ້ບໍ່ພໍ ກະລຸນາກວດຊັບສິນ.'],
  WALLET_RESTRICTED: ['当前钱包受限，暂时不能交易。', 'ກະເປົາຖືກຈຳກັດ ບໍ່ສາມາດເຮັດລາຍການ.'],
  GIFT_NOT_ELIGIBLE: [
    '当前关系或账号不符合赠礼资格，请刷新联系人。',
    'ຄວາມສຳພັນ ຫຼື ບັນຊີບໍ່ຜ່ານເງື່ອນໄຂ ໃຫ້ໂຫຼດຜູ້ຕິດຕໍ່ໃໝ່.',
  ],
  STALE_VERSION_CONFLICT: [
    '价格或规则已变化，请刷新并重新确认。',
    'ລາຄາ ຫຼື ກົດປ່ຽນແລ້ວ ໃຫ້ໂຫຼດໃໝ່ແລະຢືນຢັນອີກ.',
  ],
  REFUND_NOT_ELIGIBLE: [
    '原充值批次或期限不符合退款条件，请查看订单记录。',
    'ຊຸດຫຼຽນ ຫຼື ເວລາບໍ່ຜ່ານເງື່ອນໄຂຄືນເງິນ ໃຫ້ກວດຄຳສັ່ງ.',
  ],
  COMMERCE_SIMULATION_DISABLED: ['当前模拟渠道未启用。', 'ຍັງບໍ່ເປີດຊ່ອງທາງຈຳລອງ.'],
  COMMERCE_CONFIGURATION_REQUIRED: ['当前交易规则尚未配置。', 'ຍັງບໍ່ຕັ້ງກົດການຊື້ຂາຍ.'],
  VALIDATION_ERROR: [
    '输入不符合当前规则，请核对金额、数量或原因。',
    'ຂໍ້ມູນບໍ່ກົງກັບກົດ ກະລຸນາກວດຈຳນວນ ຫຼື ເຫດຜົນ.',
  ],
  CONFLICT: ['当前记录状态已变化，请查询原记录后再操作。', 'ສະຖານະປ່ຽນແລ້ວ ໃຫ້ກວດລາຍການເດີມກ່ອນ.'],
};

export const errorCode = (error: unknown): unknown => (isRecord(error) ? error.code : undefined);

export function walletErrorMessage(error: unknown, isLao: boolean): string {
  const known = labelOf(MESSAGES, errorCode(error), isLao);
  if (known) return known;
  const own = isRecord(error) && typeof error.message === 'string' ? error.message : '';
  if (!isLao) return own || walletCopy.zh.failed;
  // What the payment has to say stands in one text, the Lao after the Chinese.
  return own.split(' / ')[1] ?? feedbackCopy.lo.error;
}
