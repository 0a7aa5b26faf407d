import { failureReason } from '../../core/errors/outcome';
import type { TextChooser, TextPair } from '../../core/i18n/useText';
import { errorText } from '../../ui/member/errorText';

const GENERAL: TextPair = ['请求暂未完成，请重试。', 'ຍັງບໍ່ສຳເລັດ ກະລຸນາລອງໃໝ່'];

const REASONS = new Map<unknown, TextPair>([
  ['camera_permission', ['请允许相机访问，或从相册选择图片。', 'ກະລຸນາອະນຸຍາດກ້ອງ ຫຼື ເລືອກຮູບຈາກອັລບັມ']],
  ['library_permission', ['请允许访问相册后再选择图片。', 'ກະລຸນາອະນຸຍາດເຂົ້າເຖິງອັລບັມ ແລ້ວເລືອກຮູບ']],
  [
    'image_picker_unavailable',
    [
      '暂时无法选择图片，请重试；如仍失败，请重新启动应用。',
      'ຍັງເລືອກຮູບບໍ່ໄດ້ ກະລຸນາລອງໃໝ່ ຖ້າຍັງບໍ່ໄດ້ ໃຫ້ປິດແລ້ວເປີດແອັບໃໝ່',
    ],
  ],
  [
    'image_translation_disabled',
    ['图片翻译暂不可用，仍可查看历史。', 'ຍັງໃຊ້ການແປຮູບບໍ່ໄດ້ ແຕ່ເບິ່ງປະຫວັດໄດ້'],
  ],
  [
    'image_translation_not_configured',
    ['图片翻译暂未开放，请稍后再试。', 'ການແປຮູບຍັງບໍ່ເປີດໃຊ້ ກະລຸນາລອງພາຍຫຼັງ'],
  ],
  ['image_invalid', ['无法读取这张图片，请重新选择或拍摄。', 'ອ່ານຮູບນີ້ບໍ່ໄດ້ ເລືອກ ຫຼື ຖ່າຍໃໝ່']],
  ['image_too_large', ['图片文件过大，请选择较小的图片。', 'ໄຟລ໌ຮູບໃຫຍ່ເກີນໄປ ເລືອກຮູບທີ່ນ້ອຍກວ່າ']],
  ['image_dimensions_exceeded', ['图片尺寸过大，请重新选择图片。', 'ຂະໜາດຮູບໃຫຍ່ເກີນໄປ ເລືອກຮູບໃໝ່']],
  [
    'image_content_mismatch',
    ['图片格式不受支持，请选择允许的格式。', 'ບໍ່ຮອງຮັບຮູບແບບຮູບນີ້ ເລືອກຮູບແບບທີ່ຮອງຮັບ'],
  ],
  [
    'source_text_too_long',
    ['图片中文字过多，请拍摄文字较少的画面。', 'ຮູບມີຂໍ້ຄວາມຫຼາຍເກີນໄປ ຖ່າຍເນື້ອຫາທີ່ໜ້ອຍລົງ'],
  ],
  ['image_regions_exceeded', ['图片文字区域过多，请重新拍摄。', 'ຮູບມີເຂດຂໍ້ຄວາມຫຼາຍເກີນໄປ ກະລຸນາຖ່າຍໃໝ່']],
  ['no_text', ['未识别到文字，请拍摄清晰的中文或老挝语文字。', 'ບໍ່ພົບຂໍ້ຄວາມ ຖ່າຍຂໍ້ຄວາມຈີນ ຫຼື ລາວໃຫ້ຊັດເຈນ']],
  ['upload_expired', ['上传已超时，请重新选择图片。', 'ໝົດເວລາອັບໂຫຼດ ກະລຸນາເລືອກຮູບໃໝ່']],
  [
    'model_output_invalid',
    ['未能完整翻译图片，请重新拍摄清晰的文字。', 'ແປຮູບບໍ່ຄົບ ກະລຸນາຖ່າຍຂໍ້ຄວາມໃຫ້ຊັດເຈນ'],
  ],
  [
    'image_unreadable',
    ['部分文字无法辨认，请靠近拍摄，避免模糊或反光。', 'ອ່ານບາງຂໍ້ຄວາມບໍ່ໄດ້ ຖ່າຍໃກ້ຂຶ້ນ ແລະ ຫຼີກລ່ຽງແສງສະທ້ອນ'],
  ],
  [
    'image_translation_policy_unsupported',
    ['本次任务无法继续，请重新提交图片。', 'ວຽກນີ້ສືບຕໍ່ບໍ່ໄດ້ ກະລຸນາສົ່ງຮູບໃໝ່'],
  ],
  ['provider_unavailable', ['翻译服务暂时不可用，请稍后再试。', 'ບໍລິການແປບໍ່ພ້ອມ ກະລຸນາລອງພາຍຫຼັງ']],
  [
    'image_upload_in_progress',
    ['图片正在上传，请稍后查看当前任务。', 'ກຳລັງອັບໂຫຼດຮູບ ກະລຸນາເບິ່ງວຽກນີ້ພາຍຫຼັງ'],
  ],
  [
    'idempotency_payload_mismatch',
    ['这次提交内容已变化，请重新选择图片。', 'ເນື້ອຫາການສົ່ງປ່ຽນແລ້ວ ກະລຸນາເລືອກຮູບໃໝ່'],
  ],
  ['audio_not_retryable', ['当前语音无法重试，文字结果仍可阅读。', 'ລອງສຽງນີ້ໃໝ່ບໍ່ໄດ້ ຍັງອ່ານຂໍ້ຄວາມໄດ້']],
]);

export const imageErrorReason = failureReason;

export function imageErrorText(reason: string | null | undefined, text: TextChooser): string {
  return text(...(REASONS.get(reason) ?? GENERAL));
}

export function imageRequestError(error: unknown, text: TextChooser): string {
  const reason = imageErrorReason(error);
  return reason === null ? errorText(error, text) : imageErrorText(reason, text);
}
