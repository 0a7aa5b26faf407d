import type { TextPair } from '../../core/i18n/useText';
import type { CheckInWindowState, MissingCode } from './checkInView';

export const CHECK_IN_COPY = {
  back: ['返回我的约会', 'ກັບໄປນັດຂອງຂ້ອຍ'],
  loading: ['正在加载签到状态', 'ກຳລັງໂຫຼດສະຖານະເຊັກອິນ'],
  loadFailed: ['签到状态加载失败', 'ໂຫຼດສະຖານະເຊັກອິນບໍ່ສຳເລັດ'],
  loadFailedBody: ['签到状态暂时无法读取。', 'ຍັງໂຫຼດສະຖານະເຊັກອິນບໍ່ໄດ້.'],
  noState: ['尚无签到状态', 'ຍັງບໍ່ມີສະຖານະເຊັກອິນ'],
  noStateBody: ['请刷新签到状态后再操作。', 'ກະລຸນາໂຫຼດສະຖານະເຊັກອິນໃໝ່ກ່ອນ.'],
  otherPerson: ['对方', 'ອີກຝ່າຍ'],
  ownQr: ['我的签到二维码', 'QR ເຊັກອິນ'],
  validUntil: ['动态码有效至 ', 'ລະຫັດໃຊ້ໄດ້ຮອດ '],
  ownCodeOnly: ['仅向你展示自己的动态码。', 'ສະແດງລະຫັດຂອງເຈົ້າໃຫ້ເຈົ້າເຫັນເທົ່ານັ້ນ.'],
  peerCode: ['输入对方的 6 位动态码', 'ໃສ່ລະຫັດ 6 ຕົວຂອງອີກຝ່າຍ'],
  scan: ['扫描对方签到码', 'ສະແກນລະຫັດຂອງອີກຝ່າຍ'],
  enter: ['输入对方动态码', 'ໃສ່ລະຫັດຂອງອີກຝ່າຍ'],
  verify: ['验证对方动态码', 'ຢືນຢັນລະຫັດຂອງອີກຝ່າຍ'],
  waiting: ['已验证 · 等待对方', 'ຢືນຢັນແລ້ວ · ລໍອີກຝ່າຍ'],
  arrive: ['我已到达', 'ຂ້ອຍມາຮອດແລ້ວ'],
  renewCode: ['刷新我的动态码', 'ໂຫຼດລະຫັດໃໝ່'],
  conditions: [
    '完成条件：动态码互签、双方 GPS 与签到时间窗口。',
    'ເງື່ອນໄຂສຳເລັດ: ຢືນຢັນລະຫັດກັນ, GPS ທັງສອງ ແລະ ເວລາເຊັກອິນ.',
  ],
  completed: ['已完成', 'ສຳເລັດ'],
  completedBody: ['双方互签已验证，这场 Date 已完成。', 'ທັງສອງຢືນຢັນກັນແລ້ວ ນັດນີ້ສຳເລັດແລ້ວ.'],

  window: ['签到窗口：', 'ເວລາເຊັກອິນ: '],
  ownGpsValid: ['你的 GPS 已通过', 'GPS ຂອງເຈົ້າຜ່ານແລ້ວ'],
  ownGpsPending: ['你的 GPS 待验证', 'GPS ຂອງເຈົ້າລໍກວດສອບ'],
  present: ['已就位', 'ມາຮອດແລ້ວ'],
  unchecked: ['待核验', 'ລໍກວດສອບ'],
  howTo: [
    '双方都在场后，互扫 QR 或输入 6 位动态码。',
    'ເມື່ອທັງສອງມາຮອດ ສະແກນ QR ຫຼື ໃສ່ລະຫັດ 6 ຕົວເພື່ອຢືນຢັນກັນ.',
  ],
} as const satisfies Record<string, TextPair>;

export const CHECK_IN_LINES = {
  opens: (time: string): TextPair => [`${time} 起`, `ເລີ່ມ ${time}`],
  closes: (time: string): TextPair => [`${time} 关闭`, `ປິດ ${time}`],
  otherGps: (name: string, valid: boolean): TextPair => [
    `${name} 的 GPS ${valid ? '已通过' : '待验证'}`,
    `${name} · GPS ${valid ? 'ຜ່ານແລ້ວ' : 'ລໍກວດສອບ'}`,
  ],
};

export const WINDOW_LABELS: Readonly<Record<CheckInWindowState, TextPair>> = {
  upcoming: ['签到尚未开放', 'ຍັງບໍ່ເປີດເຊັກອິນ'],
  open: ['签到开放中', 'ເປີດເຊັກອິນແລ້ວ'],
  closed: ['签到已关闭', 'ປິດເຊັກອິນແລ້ວ'],
  completed: ['签到已完成', 'ເຊັກອິນສຳເລັດແລ້ວ'],
};

export const MISSING_CODE_LABELS: Readonly<Record<MissingCode, TextPair>> = {
  expired: ['动态码已过期，请刷新', 'ລະຫັດໝົດອາຍຸ ກະລຸນາໂຫຼດໃໝ່'],
  unusable: ['当前动态码不可用，请刷新签到状态', 'ລະຫັດຕອນນີ້ໃຊ້ບໍ່ໄດ້ ກະລຸນາໂຫຼດສະຖານະເຊັກອິນໃໝ່'],
  none: ['先点击“我已到达”获取动态码', 'ກົດ “ຂ້ອຍມາຮອດແລ້ວ” ເພື່ອຮັບລະຫັດ'],
};
