/*
 * Holds the texts and sizes that the typography page displays, and builds the caption of each
 * role. Captions and the list of roles are read from `TYPE_SCALE`, so they follow a change there,
 * whereas the weight samples carry sizes of their own.
 */
import type { TextPair } from '../../core/i18n/useText';
import { TYPE_SCALE, type TypeScaleKey } from '../../design/typography/typeScale';

/** "titleLarge" reads "Title Large · 22/28sp · 600". */
export function roleLabel(role: TypeScaleKey): string {
  const { fontSize, lineHeight, fontWeight } = TYPE_SCALE[role];
  // The first replacement makes "titleLarge" into "TitleLarge", the second puts a space before
  // capitals inside the word: "Title Large". `\B` keeps the first capital from getting a space
  // too.
  const words = role.replace(/^./, (first) => first.toUpperCase()).replace(/\B[A-Z]/g, ' $&');
  return `${words} · ${fontSize}/${lineHeight}sp · ${fontWeight}`;
}

/**
 * `Object.keys` is typed as plain strings, hence the cast. The order is that of the entries in
 * `TYPE_SCALE`, and the page shows the roles in it.
 */
export const TYPE_ROLES = Object.keys(TYPE_SCALE) as TypeScaleKey[];

/**
 * The record type demands a sample for each role, so a new key in the type scale fails to compile
 * until it has one here.
 */
export const ROLE_SAMPLES: Readonly<Record<TypeScaleKey, TextPair>> = {
  displaySmall: ['128', '128'],
  headlineMedium: ['完成今天的学习', 'ຮຽນສຳເລັດແລ້ວ'],
  headlineSmall: ['一起学习语言', 'ຮຽນພາສານຳກັນ'],
  titleLarge: ['页面标题', 'ຫົວຂໍ້ໜ້າ'],
  titleMedium: ['区域与卡片标题', 'ຫົວຂໍ້ພາກ'],
  titleSmall: ['次级分组标题', 'ຫົວຂໍ້ຍ່ອຍ'],
  bodyLarge: ['正文自然换行，完整表达内容。', 'ຂໍ້ຄວາມສະແດງຢ່າງຄົບຖ້ວນ.'],
  bodyMedium: ['列表描述与简短说明', 'ລາຍລະອຽດສັ້ນ'],
  bodySmall: ['今天 12:30 · 来源', 'ມື້ນີ້ 12:30'],
  labelLarge: ['保存更改', 'ບັນທຶກ'],
  labelMedium: ['已完成', 'ສຳເລັດ'],
};

export const WEIGHTS = ['400', '500', '600', '700'] as const;

interface WeightSample {
  id: string;
  label: TextPair;
  sample: string;
  fontSize: number;
  lineHeight: number;
}

/**
 * Sizes are repeated inside the labels as text, so a change of `fontSize` needs the label changed
 * in both languages. The Lao sample has a line height of 27 where the others of size 16 have 24.
 */
export const WEIGHT_SAMPLES: readonly WeightSample[] = [
  {
    id: 'dialog',
    label: ['弹窗标题 · 18sp', 'ຫົວຂໍ້ກ່ອງ · 18sp'],
    sample: '修改昵称',
    fontSize: 18,
    lineHeight: 26,
  },
  {
    id: 'card',
    label: ['卡片标题 · 16sp', 'ຫົວຂໍ້ບັດ · 16sp'],
    sample: '一起学习语言',
    fontSize: 16,
    lineHeight: 24,
  },
  {
    id: 'lao',
    label: ['老挝文 · 16sp', 'ພາສາລາວ · 16sp'],
    sample: 'ຜູ້ຮຽນ ເພື່ອນ ນ້ຳ',
    fontSize: 16,
    lineHeight: 27,
  },
  {
    id: 'latin',
    label: ['英文与数字 · 16sp', 'ອັງກິດ ແລະ ຕົວເລກ · 16sp'],
    sample: 'Quorvelin 2026',
    fontSize: 16,
    lineHeight: 24,
  },
];

/**
 * Appears whole in the card and cut in the summary, so it has to stay longer than two lines for
 * the expand button to make a difference.
 */
export const PARAGRAPH: TextPair = [
  '学习语言，从每天一次交流开始。正文会随着可用宽度自然换行；系统字体放大后，内容区域会增长，重要信息保持完整可读。中文、老挝文、英文与数字可以在同一段文字中自然混排。',
  'ການຮຽນພາສາເລີ່ມຈາກການສົນທະນາທຸກມື້. ຂໍ້ຄວາມປັບເຂົ້າກັບຄວາມກວ້າງຂອງໜ້າຈໍ ແລະ ຂະໜາດຕົວອັກສອນ. ຂໍ້ມູນສຳຄັນຕ້ອງສະແດງຢ່າງຄົບຖ້ວນ. ສາມາດໃຊ້ພາສາຈີນ, ພາສາລາວ, ພາສາອັງກິດ ແລະ ຕົວເລກນຳກັນໄດ້.',
];
