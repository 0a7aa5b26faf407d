import type { TextChooser, TextPair } from '../../core/i18n/useText';
import type { LocationIssue } from '../../social/location/locationSnapshot';

const ISSUES: Readonly<Record<LocationIssue, TextPair>> = {
  'pending-disable': ['定位授权正在同步…', 'ກຳລັງຊິງສິດຕຳແໜ່ງ…'],
  permission: ['请允许定位后继续。', 'ກະລຸນາອະນຸຍາດຕຳແໜ່ງເພື່ອດຳເນີນຕໍ່.'],
  location: ['暂时无法获取位置。', 'ຍັງຮັບຕຳແໜ່ງບໍ່ໄດ້.'],
  'location-timeout': ['获取位置超时。', 'ຮັບຕຳແໜ່ງເກີນເວລາ.'],
  accuracy: ['位置精度不足，暂不可用。', 'ຕຳແໜ່ງບໍ່ແມ່ນຍຳພໍ, ຍັງໃຊ້ບໍ່ໄດ້.'],
  services: ['请开启手机定位服务。', 'ກະລຸນາເປີດບໍລິການຕຳແໜ່ງໂທລະສັບ.'],
  network: ['定位暂不可用，联网后自动更新。', 'ຕຳແໜ່ງຍັງໃຊ້ບໍ່ໄດ້; ຈະອັບເດດເມື່ອມີເຄືອຂ່າຍ.'],
  storage: ['定位状态暂不可用，将自动恢复。', 'ສະຖານະຕຳແໜ່ງຍັງໃຊ້ບໍ່ໄດ້; ຈະຟື້ນຟູອັດຕະໂນມັດ.'],
  authorization: ['定位授权已变更。', 'ສິດຕຳແໜ່ງໄດ້ປ່ຽນແລ້ວ.'],
  eligibility: ['请先完善社交资料，再开启定位。', 'ກະລຸນາຕື່ມໂປຣໄຟລ໌ໃຫ້ຄົບ ແລ້ວເປີດຕຳແໜ່ງ.'],
  unavailable: ['定位暂不可用。', 'ຕຳແໜ່ງຍັງໃຊ້ບໍ່ໄດ້.'],
};

export function locationIssueCopy(
  issue: LocationIssue | null | undefined,
  t: TextChooser,
): string | null {
  const pair = issue && ISSUES[issue];
  return pair ? t(...pair) : null;
}
