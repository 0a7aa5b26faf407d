/*
 * Holds the wording of the stroke views as pairs, Chinese first and Lao second, from which the
 * reader's language is picked.
 */
import type { TextPair } from '../../core/i18n/useText';

export const STROKE_CREDIT = 'Hanzi Writer · Arphic / Make Me a Hanzi';

/**
 * The satisfies check demands a pair under every key and still keeps the exact keys for lookups.
 */
export const strokeCopy = {
  demonstration: ['笔顺演示', 'ລຳດັບການຂຽນ'],
  play: ['播放笔顺', 'ຫຼິ້ນລຳດັບຂີດ'],
  pause: ['暂停', 'ຢຸດຊົ່ວຄາວ'],
  resume: ['继续播放', 'ຫຼິ້ນຕໍ່'],
  retry: ['重试笔顺', 'ລອງອີກ'],
  failed: ['笔顺暂时无法加载', 'ຍັງໂຫຼດລຳດັບຂຽນບໍ່ໄດ້'],
  normal: ['常速', 'ປົກກະຕິ'],
  slow: ['慢速', 'ຊ້າ'],
  single: ['单笔查看', 'ເບິ່ງເທື່ອລະຂີດ'],
  none: ['暂缺笔顺', 'ຍັງບໍ່ມີລຳດັບການຂຽນ'],
  steps: ['逐笔', 'ແຕ່ລະຂີດ'],
  stepsHint: ['点击查看单笔笔势', 'ແຕະເພື່ອເບິ່ງແຕ່ລະຂີດ'],
} as const satisfies Record<string, TextPair>;

export const strokeNumber = (number: number): TextPair => [`第 ${number} 笔`, `ຂີດ ${number}`];

/**
 * With 5 strokes, current 2 gives "2/5 笔" and current 0 gives "共 5 笔".
 */
export const strokeCounter = (current: number, count: number): TextPair =>
  current > 0
    ? [`${current}/${count} 笔`, `${current}/${count} ຂີດ`]
    : [`共 ${count} 笔`, `${count} ຂີດ`];
