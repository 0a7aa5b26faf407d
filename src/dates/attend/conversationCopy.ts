import type { TextPair } from '../../core/i18n/useText';

export const CONVERSATION_COPY = {
  private: ['仅参与的两个账号可见', 'ເຫັນສະເພາະສອງຝ່າຍ'],
  heading: ['这份申请的独立会话', 'ການສົນທະນາສະເພາະຄຳຂໍນີ້'],
  applicationStatus: ['申请状态', 'ສະຖານະຄຳຂໍ'],
  dateStatus: ['约会状态', 'ສະຖານະນັດ'],
  noConversation: ['这份申请没有可打开的会话。', 'ຄຳຂໍນີ້ບໍ່ມີການສົນທະນາທີ່ເປີດໄດ້.'],
  cannotSend: ['当前无法在此发送消息', 'ຕອນນີ້ບໍ່ສາມາດສົ່ງຂໍ້ຄວາມຢູ່ນີ້ໄດ້'],
  cannotSendBody: [
    '没有会话可供查看或发送消息；你仍可返回查看约会记录。',
    'ບໍ່ມີການສົນທະນາໃຫ້ເບິ່ງ ຫຼື ສົ່ງຂໍ້ຄວາມ; ທ່ານຍັງກັບໄປເບິ່ງບັນທຶກນັດໄດ້.',
  ],
  back: ['返回约会', 'ກັບໄປໜ້ານັດ'],
} as const satisfies Record<string, TextPair>;

const AWAITING: TextPair = ['等待最终确认', 'ລໍຢືນຢັນສຸດທ້າຍ'];
const CONFIRMED: TextPair = ['已确认', 'ຢືນຢັນແລ້ວ'];
const UNKNOWN: TextPair = ['—', '—'];

const APPLICATION_STATUSES = new Map<unknown, TextPair>([
  ['applied', ['已申请', 'ສະໝັກແລ້ວ']],
  ['accepted', AWAITING],
  ['confirmed', CONFIRMED],
  ['declined', ['已谢绝', 'ປະຕິເສດແລ້ວ']],
  ['withdrawn', ['已撤回', 'ຖອນແລ້ວ']],
  ['confirm_expired', ['确认超时', 'ໝົດເວລາຢືນຢັນ']],
]);

const DATE_STATUSES = new Map<unknown, TextPair>([
  ['open', ['接收申请', 'ຮັບຄຳຂໍ']],
  ['awaiting_confirm', AWAITING],
  ['confirmed', CONFIRMED],
  ['cancelled', ['已取消', 'ຍົກເລີກແລ້ວ']],
  ['completed', ['已完成', 'ສຳເລັດ']],
  ['expired', ['已结束（未确认）', 'ສິ້ນສຸດແລ້ວ (ບໍ່ໄດ້ຢືນຢັນ)']],
]);

export const applicationStatusLabel = (status: string | undefined): TextPair =>
  APPLICATION_STATUSES.get(status) ?? UNKNOWN;

export const dateStatusLabel = (status: string | undefined): TextPair =>
  DATE_STATUSES.get(status) ?? UNKNOWN;
