import type { TextPair } from '../../../core/i18n/useText';
import type { ScanFailure } from './qrScanner';

export const SCANNER_COPY = {
  title: ['扫描对方签到码', 'ສະແກນລະຫັດຂອງອີກຝ່າຍ'],
  serverDecides: [
    '扫描后仍需服务端验证，不会仅凭二维码判定完成。',
    'ສະແກນແລ້ວລະບົບຍັງຕ້ອງກວດສອບ ບໍ່ຖືວ່າສຳເລັດທັນທີ.',
  ],
  hint: ['仅扫描时使用相机；也可以手动输入动态码。', 'ໃຊ້ກ້ອງເມື່ອສະແກນເທົ່ານັ້ນ ຫຼື ໃສ່ລະຫັດເອງໄດ້.'],
  allow: ['允许使用相机', 'ອະນຸຍາດກ້ອງ'],
  openSettings: ['打开系统设置', 'ເປີດການຕັ້ງຄ່າ'],
  rescan: ['重新扫描', 'ສະແກນໃໝ່'],
  typeInstead: ['返回手动输入', 'ກັບໄປໃສ່ລະຫັດເອງ'],
} as const satisfies Record<string, TextPair>;

export const SCAN_FAILURES: Readonly<Record<ScanFailure, TextPair>> = {
  unavailable: ['此版本相机不可用，请使用手动输入动态码。', 'ກ້ອງໃຊ້ບໍ່ໄດ້ ກະລຸນາໃສ່ລະຫັດເອງ.'],
  invalid: ['不是有效的约会签到码。', 'ບໍ່ແມ່ນລະຫັດເຊັກອິນນັດທີ່ຖືກຕ້ອງ.'],
  'different-date': ['这是另一场约会的签到码。', 'ລະຫັດນີ້ເປັນຂອງນັດອື່ນ.'],
  expired: ['动态码已过期，请对方刷新。', 'ລະຫັດໝົດອາຍຸ ຂໍໃຫ້ອີກຝ່າຍໂຫຼດໃໝ່.'],
  window: ['签到窗口已关闭。', 'ໝົດເວລາເຊັກອິນແລ້ວ.'],
};
