/*
 * Holds the Chinese and Lao wording for the date notifications, Chinese first in each pair. Fixed
 * labels and error messages are tables, while the unread line and the event text are picked by
 * functions from a count or an event type. Whole pairs are handed out, so choosing the language is
 * left to the caller.
 */
import type { TextPair } from '../../core/i18n/useText';
import type { NotificationsError } from './notificationList';

/**
 * `satisfies` checks each entry against TextPair while the keys stay literal, so a misspelt key
 * fails to compile.
 */
export const NOTIFICATION_COPY = {
  title: ['约会通知', 'ແຈ້ງເຕືອນນັດ'],
  back: ['返回我的约会', 'ກັບໄປນັດຂອງຂ້ອຍ'],
  countUnknown: ['未读数暂不可用', 'ຍັງບໍ່ມີຈຳນວນທີ່ຍັງບໍ່ອ່ານ'],
  note: [
    '这是历史通知，当前状态以约会详情为准。时间为老挝时间。',
    'ນີ້ແມ່ນແຈ້ງເຕືອນເກົ່າ; ສະຖານະປັດຈຸບັນຢູ່ໃນລາຍລະອຽດນັດ. ເວລາລາວ.',
  ],
  refresh: ['刷新通知', 'ໂຫຼດແຈ້ງເຕືອນໃໝ່'],
  busy: ['正在加载…', 'ກຳລັງໂຫຼດ…'],
  read: ['已读', 'ອ່ານແລ້ວ'],
  unread: ['未读', 'ຍັງບໍ່ອ່ານ'],
  deadlineThen: ['当时的确认截止：', 'ກຳນົດຢືນຢັນໃນຕອນນັ້ນ: '],
  notCounted: ['确认超时不记取消或爽约。', 'ໝົດເວລາຢືນຢັນບໍ່ນັບເປັນຍົກເລີກ ຫຼື ຜິດນັດ.'],
  open: ['查看当前约会', 'ເບິ່ງນັດປັດຈຸບັນ'],
  markRead: ['标记已读', 'ໝາຍວ່າອ່ານແລ້ວ'],
  empty: ['暂无约会通知', 'ຍັງບໍ່ມີແຈ້ງເຕືອນນັດ'],
  more: ['加载更多通知', 'ໂຫຼດແຈ້ງເຕືອນເພີ່ມ'],
  retryMore: ['重试加载更多', 'ລອງໂຫຼດເພີ່ມໃໝ່'],
} as const satisfies Record<string, TextPair>;

/**
 * Zero is a real count and gives "0 条未读通知"; only undefined means that the number is not known.
 */
export const unreadLine = (count: number | undefined): TextPair =>
  count === undefined
    ? NOTIFICATION_COPY.countUnknown
    : [`${count} 条未读通知`, `ແຈ້ງເຕືອນຍັງບໍ່ອ່ານ ${count}`];

const LOAD_FAILED: TextPair = ['通知暂时无法加载，已有记录仍保留。', 'ຍັງໂຫຼດແຈ້ງເຕືອນບໍ່ໄດ້ ບັນທຶກເດີມຍັງຢູ່.'];

/**
 * Keyed by the error union, so a new kind of failure does not compile until it has a text here.
 */
export const NOTIFICATION_ERRORS: Readonly<Record<NotificationsError, TextPair>> = {
  list: LOAD_FAILED,
  more: LOAD_FAILED,
  read: ['未确认已读结果，请在原通知上重试。', 'ຍັງຢືນຢັນຜົນອ່ານບໍ່ໄດ້ ກະລຸນາລອງໃໝ່ທີ່ແຈ້ງເຕືອນເດີມ.'],
  count: [
    '已标记已读，但未读总数刷新失败。请刷新列表。',
    'ໝາຍວ່າອ່ານແລ້ວ ແຕ່ໂຫຼດຈຳນວນໃໝ່ບໍ່ໄດ້. ກະລຸນາໂຫຼດລາຍການໃໝ່.',
  ],
  open: [
    '当前约会详情不可用，通知记录仍保留。可重试查看。',
    'ລາຍລະອຽດນັດຍັງບໍ່ພ້ອມ ແຕ່ແຈ້ງເຕືອນຍັງຢູ່. ລອງເບິ່ງໃໝ່ໄດ້.',
  ],
};

const EVENTS = new Map<string, TextPair>([
  ['accepted', ['申请已接受，等待最终确认', 'ຮັບຄຳຂໍແລ້ວ ລໍຢືນຢັນຂັ້ນສຸດທ້າຍ']],
  ['confirmed', ['双方已确认赴约', 'ທັງສອງຝ່າຍຢືນຢັນນັດແລ້ວ']],
  ['confirmation_declined', ['最终确认已谢绝', 'ປະຕິເສດການຢືນຢັນນັດແລ້ວ']],
  ['confirm_expired', ['最终确认已超时', 'ໝົດເວລາຢືນຢັນນັດແລ້ວ']],
  ['cancelled', ['约会已取消', 'ນັດຖືກຍົກເລີກແລ້ວ']],
]);

/**
 * An event type without an entry still gets a general line, so an unfamiliar type never leaves a
 * notification blank.
 */
export const eventText = (eventType: string): TextPair =>
  EVENTS.get(eventType) ?? ['约会状态更新', 'ອັບເດດສະຖານະນັດ'];
