/*
 * Holds the player's texts as pairs of Chinese and Lao, and derives the states a line can be in
 * from one of its tables. wordsFor chooses between two sets of run texts, one for dialogues and
 * one for lists of expressions.
 */
import type { TextPair } from '../../core/i18n/useText';

export const playerCopy = {
  title: ['情景对话', 'ບົດສົນທະນາ'],
  more: ['更多对话操作', 'ຕົວເລືອກເພີ່ມເຕີມ'],
  closeMore: ['关闭更多操作', 'ປິດຕົວເລືອກ'],
  choose: ['选择对话', 'ເລືອກບົດສົນທະນາ'],
  close: ['关闭', 'ປິດ'],
  items: ['项', 'ລາຍການ'],
  lines: ['句', 'ປະໂຫຍກ'],
  translation: ['译文', 'ຄຳແປ'],
  showTranslation: ['显示中文译文', 'ສະແດງຄຳແປພາສາຈີນ'],
  loading: ['正在加载对话…', 'ກຳລັງໂຫຼດບົດສົນທະນາ…'],
  noExpressions: ['暂无相关词句', 'ຍັງບໍ່ມີຄຳສັບເພີ່ມເຕີມ'],
  speaker: ['说话人', 'ຜູ້ເວົ້າ'],
  unsave: ['取消收藏', 'ຍົກເລີກບັນທຶກ'],
  save: ['收藏', 'ບັນທຶກ'],
  mute: ['此句暂无音频', 'ປະໂຫຍກນີ້ບໍ່ມີສຽງ'],
  expired: ['音频已过期，请重试', 'ສຽງໝົດອາຍຸ ກະລຸນາລອງໃໝ່'],
  failed: ['播放失败，请重试', 'ຫຼິ້ນບໍ່ສຳເລັດ ລອງໃໝ່'],
  retry: ['重试此句', 'ລອງອີກ'],
  skip: ['跳过此句', 'ຂ້າມປະໂຫຍກນີ້'],
} satisfies Record<string, TextPair>;

const dialogueWords = {
  end: ['本段对话已显示完毕', 'ສະແດງບົດສົນທະນາທັງໝົດແລ້ວ'],
  bar: ['对话播放', 'ຫຼິ້ນບົດສົນທະນາ'],
  resume: ['继续播放整篇', 'ຫຼິ້ນບົດສົນທະນາຕໍ່'],
  pause: ['暂停整篇播放', 'ຢຸດບົດສົນທະນາຊົ່ວຄາວ'],
  start: ['播放整篇对话', 'ຫຼິ້ນບົດສົນທະນາທັງໝົດ'],
} satisfies Record<string, TextPair>;

/**
 * Typed after the dialogue table, so both keep the same keys and a caller of wordsFor can read
 * them without knowing the mode.
 */
const expressionWords: typeof dialogueWords = {
  end: ['相关词句已显示完毕', 'ສະແດງຄຳສັບທັງໝົດແລ້ວ'],
  bar: ['表达播放', 'ຫຼິ້ນສຳນວນ'],
  resume: ['继续播放表达', 'ຫຼິ້ນສຳນວນຕໍ່'],
  pause: ['暂停连续播放', 'ຢຸດຫຼິ້ນຊົ່ວຄາວ'],
  start: ['连续播放表达', 'ຫຼິ້ນສຳນວນທັງໝົດ'],
};

export const wordsFor = (expressionMode: boolean) =>
  expressionMode ? expressionWords : dialogueWords;

/**
 * The playing entry names what a press does, which is to pause; that the line is playing is worded
 * in lineStatuses.
 */
export const lineActions = {
  idle: ['听发音', 'ຟັງສຽງ'],
  loading: ['加载中', 'ໂຫຼດ'],
  buffering: ['缓冲中', 'ໂຫຼດ'],
  playing: ['暂停', 'ຢຸດ'],
  paused: ['继续播放', 'ຫຼິ້ນຕໍ່'],
  error: ['重试播放', 'ລອງຫຼິ້ນອີກຄັ້ງ'],
  unavailable: ['暂无音频', 'ບໍ່ມີສຽງ'],
} satisfies Record<string, TextPair>;

/**
 * A new state starts as a key of lineActions, and the compiler then asks for its text pair.
 */
export type LineState = keyof typeof lineActions;

/**
 * Partial because idle and unavailable have no status text, so a reader must be ready for
 * undefined.
 */
export const lineStatuses: Partial<Record<LineState, TextPair>> = {
  loading: ['正在加载', 'ກຳລັງໂຫຼດ'],
  buffering: ['正在缓冲', 'ກຳລັງໂຫຼດ'],
  playing: ['正在播放', 'ກຳລັງຫຼິ້ນ'],
  paused: ['已暂停', 'ຢຸດຊົ່ວຄາວ'],
  error: ['播放失败', 'ຫຼິ້ນບໍ່ສຳເລັດ'],
};

export const cardCopy = {
  untranslated: ['暂无译文', 'ຍັງບໍ່ມີຄຳແປ'],
  decompose: ['拆解', 'ແຍກປະໂຫຍກ'],
  failed: ['播放失败，请点击重试。', 'ຫຼິ້ນບໍ່ສຳເລັດ ກະລຸນາລອງໃໝ່'],
  slow: ['加载时间较长，可切换句子或返回', 'ໂຫຼດດົນ ສາມາດເລືອກປະໂຫຍກອື່ນ ຫຼື ກັບຄືນ'],
} satisfies Record<string, TextPair>;
