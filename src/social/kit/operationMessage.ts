import { toAppError } from '../../core/errors/appError';
import { failureReason } from '../../core/errors/outcome';
import type { TextChooser } from '../../core/i18n/useText';
import { isNetworkReadError } from '../../core/network/readErrors';
import { EARLIER_TEXT_SENT } from '../queries/socialOperation';

export const isCapabilityOff = (error: unknown) =>
  !isNetworkReadError(error) && failureReason(error) === 'capability_disabled';

/** What a person is told of a social write that failed. */
export function operationMessage(error: unknown, t: TextChooser): string {
  const { kind, code } = toAppError(error);
  if (isNetworkReadError(error)) {
    return t('网络连接不可用，请稍后再试。', 'ບໍ່ສາມາດເຊື່ອມຕໍ່ເຄືອຂ່າຍໄດ້ ກະລຸນາລອງພາຍຫຼັງ.');
  }
  if (isCapabilityOff(error)) {
    return t('此项功能暂未开放，请稍后再试。', 'ຟັງຊັນນີ້ຍັງບໍ່ເປີດ. ກະລຸນາລອງໃໝ່ພາຍຫຼັງ.');
  }
  if (code === 'PROVIDER_UNAVAILABLE') {
    return t(
      '服务渠道暂不可用，请稍后查看开放状态。',
      'ຊ່ອງທາງບໍລິການຍັງບໍ່ພ້ອມ. ກະລຸນາກັບມາເບິ່ງສະຖານະພາຍຫຼັງ.',
    );
  }
  if (code === EARLIER_TEXT_SENT) {
    return t(
      '先前提交的内容已经发出，修改后的内容没有发出。再次提交会另发一条。',
      'ຂໍ້ຄວາມທີ່ສົ່ງກ່ອນໜ້ານີ້ອອກໄປແລ້ວ, ສ່ວນທີ່ແກ້ໄຂຍັງບໍ່ໄດ້ສົ່ງ. ຖ້າສົ່ງອີກ ຈະເປັນອີກລາຍການໜຶ່ງ.',
    );
  }
  if (kind === 'conflict' || code?.includes('CONFLICT')) {
    return t(
      '内容已发生变化。请刷新后确认最新状态再操作。',
      'ຂໍ້ມູນປ່ຽນແລ້ວ. ໂຫຼດໃໝ່ ແລະ ກວດສະຖານະກ່ອນດຳເນີນການ.',
    );
  }
  switch (kind) {
    case 'not_found':
    case 'forbidden':
      return t(
        '内容已不可见，或当前账号无法进行此操作。',
        'ບໍ່ສາມາດເບິ່ງເນື້ອຫາ ຫຼື ບັນຊີນີ້ບໍ່ສາມາດດຳເນີນການໄດ້.',
      );
    case 'unauthorized':
      return t('登录已失效，请重新登录。', 'ການເຂົ້າລະບົບໝົດອາຍຸ. ກະລຸນາເຂົ້າລະບົບໃໝ່.');
    case 'validation':
      return t('请检查填写内容和资料要求。', 'ກະລຸນາກວດຂໍ້ມູນ ແລະ ເງື່ອນໄຂໂປຣໄຟລ໌.');
    default:
      return t('暂时无法完成，请检查网络后重试。', 'ບໍ່ສາມາດສຳເລັດໄດ້ໃນຂະນະນີ້. ກວດອິນເຕີເນັດ ແລ້ວລອງໃໝ່.');
  }
}
