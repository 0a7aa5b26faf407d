/*
 * Holds the alphabet table's messages as Chinese and Lao pairs, in that order; `satisfies` checks
 * the pairs but keeps the keys exact.
 */
import type { TextPair } from '../../core/i18n/useText';

export const tableCopy = {
  title: ['字母表', 'ແຜງອັກສອນ'],
  play: ['播放发音', 'ຟັງສຽງ'],
  playing: ['正在发音', 'ກຳລັງຫຼິ້ນສຽງ'],
  loading: ['正在加载发音', 'ກຳລັງໂຫຼດ'],
  unavailable: ['暂无发音', 'ຍັງບໍ່ມີສຽງ'],
  error: ['发音暂时无法播放', 'ບໍ່ສາມາດຫຼິ້ນສຽງໄດ້'],
  readFailed: ['字母暂时无法加载', 'ບໍ່ສາມາດໂຫຼດອັກສອນໄດ້'],
  empty: ['没有找到字母', 'ບໍ່ພົບອັກສອນ'],
} satisfies Record<string, TextPair>;
