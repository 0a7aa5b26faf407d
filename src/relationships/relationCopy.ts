/*
 * Holds the texts of the questions and follow labels as pairs, Chinese first and Lao second. The
 * keys of the questions also define which actions are asked about, so a new question widens that
 * type.
 */
import type { TextPair } from '../core/i18n/useText';

interface Question {
  readonly title: TextPair;
  readonly body: TextPair;
}

/** What is asked before a tie is changed, in the lists and on a person's page alike. */
export const QUESTIONS = {
  unfollow: {
    title: ['取消关注', 'ຢຸດຕິດຕາມ'],
    body: [
      '取消关注不会改变已有聊天权限，聊天历史保留。',
      'ການຢຸດຕິດຕາມບໍ່ປ່ຽນສິດແຊັດທີ່ມີຢູ່. ປະຫວັດແຊັດຍັງຄົງຢູ່.',
    ],
  },
  block: {
    title: ['确定拉黑TA？', 'ຢືນຢັນບລັອກ?'],
    body: [
      '拉黑将移除双方关注并结束匹配，禁止新的互动；聊天历史保留。',
      'ບລັອກຈະລຶບການຕິດຕາມ ແລະ ສິ້ນສຸດການຈັບຄູ່; ປະຫວັດແຊັດຍັງຄົງຢູ່.',
    ],
  },
  unblock: {
    title: ['解除拉黑', 'ຍົກເລີກບລັອກ'],
    body: ['不会自动恢复关注或匹配。', 'ບໍ່ຟື້ນຟູການຕິດຕາມ ຫຼື ການຈັບຄູ່ອັດຕະໂນມັດ.'],
  },
} as const satisfies Record<string, Question>;

/**
 * The constant is checked with satisfies and not annotated, as an annotation would turn these keys
 * into plain string.
 */
export type AskedAction = keyof typeof QUESTIONS;

export const FOLLOWING: TextPair = ['已关注', 'ຕິດຕາມແລ້ວ'];
export const FOLLOW_BACK: TextPair = ['回关', 'ຕິດຕາມກັບ'];
