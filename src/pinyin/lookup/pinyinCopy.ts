/*
 * Holds the wording of the pinyin page in both of its modes, each text as a Chinese and Lao pair
 * from which `pick` takes one.
 */
import type { TextPair } from '../../core/i18n/useText';

/**
 * `satisfies` checks the pairs but keeps the exact keys, so a misspelt key fails to compile.
 * `initial`, `final` and `tone` must match `GROUPS` in `LookupView`, which looks them up by name.
 */
export const pinyinCopy = {
  title: ['拼音与发音', 'ພິນອິນ ແລະ ການອອກສຽງ'],
  lookupTitle: ['拼音速查', 'ຄົ້ນຫາພິນອິນ'],
  lookup: ['速查', 'ຄົ້ນຫາ'],
  loading: ['正在加载', 'ກຳລັງໂຫຼດ'],
  retry: ['重试', 'ລອງໃໝ່'],

  introduction: ['听示范，辨声音，练习拼读。', 'ຟັງຕົວຢ່າງ ແລະ ຝຶກອອກສຽງ'],
  cover: ['课程封面', 'ຮູບໜ້າປົກຫຼັກສູດ'],
  resume: ['继续学习', 'ຮຽນຕໍ່'],
  start: ['开始学习', 'ເລີ່ມຮຽນ'],
  resumeFailed: ['学习进度暂时无法读取。', 'ຍັງໂຫຼດຄວາມຄືບໜ້າການຮຽນບໍ່ໄດ້'],
  coursesFailed: ['课程加载失败', 'ໂຫຼດບໍ່ສຳເລັດ'],
  lessonsDone: ['已完成课时', 'ບົດຮຽນສຳເລັດ'],
  noCourses: ['暂无已发布的拼音课程', 'ຍັງບໍ່ມີຫຼັກສູດພິນອິນ'],

  initial: ['声母', 'ພະຍັນຊະນະ'],
  final: ['韵母', 'ສະຫຼະ'],
  tone: ['声调', 'ວັນນະຍຸດ'],
  search: ['搜索拼音', 'ຄົ້ນຫາພິນອິນ'],
  lookupFailed: ['速查加载失败', 'ໂຫຼດບໍ່ສຳເລັດ'],
  noResults: ['没有匹配的已发布素材', 'ບໍ່ພົບຂໍ້ມູນ'],
  more: ['加载更多', 'ໂຫຼດເພີ່ມ'],
  refreshSounds: ['刷新音频', 'ໂຫຼດສຽງໃໝ່'],
} satisfies Record<string, TextPair>;
