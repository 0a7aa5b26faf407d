/*
 * Holds the index of list examples as plain data: a key, a group, a title and a summary for each,
 * with wording in Chinese and Lao. Entries point to their heading by position, so LIST_GROUPS and
 * the group numbers have to change together.
 */
import type { TextPair } from '../../core/i18n/useText';

/**
 * A closed union, so a misspelt key in LIST_EXAMPLES fails to compile. It doesn't check that each
 * key has an entry or that none appears twice.
 */
export type ListExampleKey =
  | 'standard'
  | 'segmented'
  | 'sectioned'
  | 'cards'
  | 'rows'
  | 'leading'
  | 'interactions'
  | 'states'
  | 'scroll';

export interface ListExample {
  key: ListExampleKey;
  /** Its place in `LIST_GROUPS`. */
  group: 0 | 1 | 2;
  title: TextPair;
  summary: TextPair;
}

/**
 * Reordering these pairs moves the examples under other headings. A fourth heading also needs 3
 * added to the type of group, which isn't derived from this array.
 */
export const LIST_GROUPS: readonly TextPair[] = [
  ['列表类型', 'ປະເພດລາຍການ'],
  ['列表项', 'ແຖວລາຍການ'],
  ['状态与流程', 'ສະຖານະ ແລະ ຂັ້ນຕອນ'],
];

/**
 * Entries of one group stand together: four with group 0, three with 1 and two with 2.
 */
export const LIST_EXAMPLES: readonly ListExample[] = [
  {
    key: 'standard',
    group: 0,
    title: ['标准列表', 'ລາຍການມາດຕະຖານ'],
    summary: [
      '设置、资料与简单目录；有分隔线和无分隔线两种示例。',
      'ການຕັ້ງຄ່າ ແລະ ໂປຣໄຟລ໌; ມີ ແລະ ບໍ່ມີເສັ້ນແບ່ງ.',
    ],
  },
  {
    key: 'segmented',
    group: 0,
    title: ['分段列表', 'ລາຍການແບ່ງສ່ວນ'],
    summary: ['联系人与文件；每项有独立的浅色圆角背景。', 'ຜູ້ຕິດຕໍ່ ແລະ ໄຟລ໌; ແຕ່ລະແຖວມີພື້ນສີອ່ອນ ແລະ ມຸມມົນ.'],
  },
  {
    key: 'sectioned',
    group: 0,
    title: ['分组列表', 'ລາຍການແບ່ງກຸ່ມ'],
    summary: [
      '以标题和留白组织类别；组内可用标准或分段列表。',
      'ແບ່ງດ້ວຍຫົວຂໍ້; ໃນກຸ່ມໃຊ້ແບບມາດຕະຖານ ຫຼື ແບ່ງສ່ວນໄດ້.',
    ],
  },
  {
    key: 'cards',
    group: 0,
    title: ['内容卡片列表', 'ລາຍການບັດເນື້ອຫາ'],
    summary: [
      '适合复杂活动；每张卡片包含完整内容和独立操作。',
      'ໃຊ້ກັບກິດຈະກຳ; ແຕ່ລະບັດມີເນື້ອຫາ ແລະ ປຸ່ມຂອງຕົນ.',
    ],
  },
  {
    key: 'rows',
    group: 1,
    title: ['内容层级与尺寸', 'ເນື້ອຫາ ແລະ ຂະໜາດ'],
    summary: [
      '单行、双行、三行与紧凑行；字号增大时自然撑高。',
      'ໜຶ່ງ, ສອງ, ສາມແຖວ ແລະ ແບບກະທັດຮັດ; ຂະຫຍາຍຕາມຕົວອັກສອນ.',
    ],
  },
  {
    key: 'leading',
    group: 1,
    title: ['图标、头像与缩略图', 'ໄອຄອນ, ຮູບໂປຣໄຟລ໌ ແລະ ຮູບຫຍໍ້'],
    summary: ['前置元素帮助识别内容，同组标题保持对齐。', 'ຮູບຊ່ວຍຮັບຮູ້ເນື້ອຫາ; ຫົວຂໍ້ຢູ່ແນວດຽວກັນ.'],
  },
  {
    key: 'interactions',
    group: 1,
    title: ['交互与尾部控件', 'ການໂຕ້ຕອບ ແລະ ຕົວຄວບຄຸມ'],
    summary: [
      '导航、编辑、开关、选择、操作与只读信息。',
      'ນຳທາງ, ແກ້ໄຂ, ສະວິດ, ເລືອກ, ດຳເນີນການ ແລະ ອ່ານ.',
    ],
  },
  {
    key: 'states',
    group: 2,
    title: ['状态、长文字与撤销', 'ສະຖານະ, ຂໍ້ຄວາມຍາວ ແລະ ກູ້ຄືນ'],
    summary: ['禁用、加载、错误、中老英混排与删除撤销。', 'ປິດໃຊ້, ໂຫຼດ, ຜິດພາດ, ປະສົມພາສາ ແລະ ກູ້ຄືນ.'],
  },
  {
    key: 'scroll',
    group: 2,
    title: ['刷新、分页与详情返回', 'ຣີເຟຣຊ, ໂຫຼດເພີ່ມ ແລະ ກັບຄືນ'],
    summary: [
      '完整滚动列表；区分初载、空态和失败并保留浏览位置。',
      'ລາຍການເລື່ອນ; ແຍກສະຖານະ ແລະ ຮັກສາຈຸດເດີມ.',
    ],
  },
];
