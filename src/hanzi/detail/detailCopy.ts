import type { TextPair } from '../../core/i18n/useText';

export const detailCopy = {
  title: ['汉字详情', 'ຂໍ້ມູນອັກສອນ'],
  bookmark: ['收藏到生词本', 'ບັນທຶກ'],
  noBookmark: ['此字只有词典参考身份，暂不支持加入教学收藏。', 'ຕົວນີ້ເປັນຂໍ້ມູນອ້າງອີງ ຍັງບັນທຶກເຂົ້າບົດຮຽນບໍ່ໄດ້.'],
  signInTitle: ['收藏', 'ບັນທຶກ'],
  signIn: ['登录后收藏', 'ເຂົ້າລະບົບບັນທຶກ'],
  share: ['分享卡片', 'ແບ່ງປັນ'],
  more: ['更多操作', 'ເພີ່ມເຕີມ'],
  loading: ['正在查字…', 'ກຳລັງຄົ້ນຫາ…'],
  reselect: ['重新选字', 'ເລືອກຕົວອື່ນ'],
  practice: ['练写此字', 'ຝຶກຂຽນ'],

  chooseReading: ['请选择读音', 'ເລືອກສຽງ'],
  noReading: ['暂缺读音', 'ບໍ່ມີສຽງອ່ານ'],
  playSound: ['播放发音', 'ຫຼິ້ນສຽງ'],
  noSound: ['暂缺正式音频', 'ຍັງບໍ່ມີສຽງທີ່ເຜີຍແຜ່'],
  soundFailed: ['音频暂时无法播放，请再次点击读音重试。', 'ຍັງຫຼິ້ນສຽງບໍ່ໄດ້ ກະລຸນາແຕະອີກຄັ້ງ.'],

  radical: ['部首', 'ຮາກ'],
  strokes: ['笔画', 'ຂີດ'],
  strokeUnit: ['画', ''],
  meanings: ['老挝语释义', 'ຄວາມໝາຍລາວ'],
  copy: ['复制', 'ສຳເນົາ'],
  copied: ['已复制', 'ສຳເນົາແລ້ວ'],
  english: ['原始释义（英语）', 'ຄວາມໝາຍຕົ້ນສະບັບ (ອັງກິດ)'],
  references: ['词典参考资料与字形拆分', 'ແຫຼ່ງຂໍ້ມູນ ແລະ ສ່ວນປະກອບ'],
  traditional: ['繁体对照', 'ຕົວເຕັມ'],
  notRecorded: ['查询记录暂未保存', 'ຍັງບໍ່ໄດ້ບັນທຶກປະຫວັດ'],

  practiceHint: ['参照字形自由临摹', 'ຂຽນຕາມຮູບຕົວອັກສອນ'],
  practicePad: ['临摹画布', 'ບ່ອນຝຶກຂຽນ'],
  undo: ['撤销一笔', 'ຍ້ອນຂີດ'],
  clear: ['清空', 'ລຶບ'],

  source: ['资料来源: Make Me a Hanzi', 'ແຫຼ່ງຂໍ້ມູນ: Make Me a Hanzi'],
  referenceReadings: ['参考读音', 'ສຽງອ້າງອີງ'],
  referenceSilent: ['暂无对应音频', 'ຍັງບໍ່ມີສຽງ'],
  decomposition: ['字形拆分', 'ສ່ວນປະກອບ'],
  licence: ['版本与许可', 'ລຸ້ນ & ອະນຸຍາດ'],
  openSource: ['查看来源', 'ເບິ່ງແຫຼ່ງຂໍ້ມູນ'],
  noBrowser: ['无法打开来源网页，请检查是否已安装浏览器。', 'ເປີດໜ້າແຫຼ່ງຂໍ້ມູນບໍ່ໄດ້ ກະລຸນາກວດວ່າມີບຣາວເຊີ.'],
  noLink: ['这份资料暂无可打开的来源链接。', 'ຂໍ້ມູນນີ້ຍັງບໍ່ມີລິ້ງແຫຼ່ງຂໍ້ມູນ.'],
} as const satisfies Record<string, TextPair>;

export const DETAIL_FAILURES = {
  missing: ['暂未收录这个汉字', 'ຍັງບໍ່ມີຕົວອັກສອນນີ້'],
  invalid: ['请选择一个汉字', 'ກະລຸນາເລືອກໜຶ່ງຕົວ'],
  network: ['暂时无法查询，已保留汉字。', 'ຍັງຄົ້ນຫາບໍ່ໄດ້. ຕົວອັກສອນຍັງຢູ່.'],
  copy: ['复制失败，请重试', 'ສຳເນົາບໍ່ໄດ້ ລອງອີກ'],
  share: ['分享失败，请重试', 'ແບ່ງປັນບໍ່ໄດ້ ລອງອີກ'],
} as const satisfies Record<string, TextPair>;

export const TONE_NAMES: Readonly<Record<number, TextPair>> = {
  1: ['第一声 · 阴平', 'ສຽງ 1'],
  2: ['第二声 · 阳平', 'ສຽງ 2'],
  3: ['第三声 · 上声', 'ສຽງ 3'],
  4: ['第四声 · 去声', 'ສຽງ 4'],
  5: ['轻声', 'ສຽງເບົາ'],
};

export const practiceTitle = (character: string): TextPair => [
  `练写「${character}」`,
  `ຝຶກຂຽນ「${character}」`,
];
