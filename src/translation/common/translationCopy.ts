/**
 * Holds shared wording in Chinese and Lao; lo is typed after zh, so a key that one has and the
 * other lacks fails the type check.
 */
const zh = {
  tooLong: '原文超过当前方向上限',
  failed: '翻译失败，请重试',
  playFailed: '播放失败，请再次点击播放重试。',
  original: '原文',
  copyTranslation: '复制译文',
  languageNames: { zh: '中文', lo: '老挝语' },
};

const lo: typeof zh = {
  tooLong: 'ຂໍ້ຄວາມເກີນຂອບເຂດ',
  failed: 'ແປບໍ່ສຳເລັດ ລອງໃໝ່',
  playFailed: 'ຫຼິ້ນສຽງບໍ່ສຳເລັດ · ກົດຫຼິ້ນເພື່ອລອງອີກ',
  original: 'ຕົ້ນສະບັບ',
  copyTranslation: 'ຄັດລອກຄຳແປ',
  languageNames: { zh: 'ພາສາຈີນ', lo: 'ພາສາລາວ' },
};

/** What several of the translation screens say. */
export const translationCopy = { zh, lo };
