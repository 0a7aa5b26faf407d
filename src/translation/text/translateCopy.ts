import { translationCopy } from '../common/translationCopy';

const { zh: sharedZh, lo: sharedLo } = translationCopy;

export const zh = {
  ...sharedZh,
  format: { languageNames: { zh: sharedZh.languageNames.zh, lao: sharedZh.languageNames.lo } },
  translate: {
    swapTitle: '交换翻译方向',
    inputPlaceholder: '输入{lang}…',
    translate: '翻译',
    translating: '翻译中…',
    resultLabel: '{lang}译文',
  },
  title: '专业翻译',
  inputLabel: '翻译原文',
  directionClosed: '当前方向的翻译语音尚未配置',
  signInFooter: '登录后可翻译并保存历史、收藏和语音。',
  speech: {
    play: '播放语音',
    playSource: '播放原文',
    tooLong: '译文已保留，但超过语音长度上限。',
    failed: '语音生成失败，可以重试。',
    unavailable: '语音不可用，译文已保留。',
    sourceTooLong: '原文超过语音上限，无法生成语音。',
  },
  history: {
    title: '历史翻译',
    loading: '正在加载历史翻译…',
    signIn: '登录后查看历史翻译',
    empty: '还没有翻译记录',
    sourceSpeech: '播放原文：',
    speech: '历史语音：',
    verbs: {
      cancel: '取消加载',
      pause: '暂停',
      resume: '继续播放',
      retry: '重试播放',
      play: '播放',
    },
  },
};

export type TranslateCopy = typeof zh;

export const lo: TranslateCopy = {
  ...sharedLo,
  format: { languageNames: { zh: sharedLo.languageNames.zh, lao: sharedLo.languageNames.lo } },
  translate: {
    swapTitle: 'ສະຫຼັບພາສາ',
    inputPlaceholder: 'ພິມ{lang}…',
    translate: 'ແປ',
    translating: 'ກຳລັງແປ…',
    resultLabel: 'ຄຳແປ{lang}',
  },
  title: 'ແປຂໍ້ຄວາມ',
  inputLabel: 'ຂໍ້ຄວາມແປ',
  directionClosed: 'ຍັງບໍ່ຕັ້ງຄ່າສຽງແປພາສາ',
  signInFooter: 'ເຂົ້າລະບົບເພື່ອແປ ແລະ ເກັບປະຫວັດ.',
  speech: {
    play: 'ຫຼິ້ນສຽງ',
    playSource: 'ຫຼິ້ນສຽງ',
    tooLong: 'ຄຳແປຖືກເກັບໄວ້ ແຕ່ຍາວເກີນສ້າງສຽງ.',
    failed: 'ສ້າງສຽງບໍ່ສຳເລັດ ລອງໃໝ່ໄດ້.',
    unavailable: 'ສຽງໃຊ້ບໍ່ໄດ້ ຄຳແປຖືກເກັບໄວ້.',
    sourceTooLong: 'ຕົ້ນສະບັບຍາວເກີນສ້າງສຽງ.',
  },
  history: {
    title: 'ປະຫວັດການແປ',
    loading: 'ກຳລັງໂຫຼດປະຫວັດ…',
    signIn: 'ເຂົ້າລະບົບເພື່ອເບິ່ງປະຫວັດ',
    empty: 'ຍັງບໍ່ມີປະຫວັດການແປ',
    sourceSpeech: 'ຟັງຕົ້ນສະບັບ: ',
    speech: 'ສຽງປະຫວັດ: ',
    verbs: {
      cancel: 'ຍົກເລີກການໂຫຼດ',
      pause: 'ຢຸດຊົ່ວຄາວ',
      resume: 'ຫຼິ້ນຕໍ່',
      retry: 'ລອງຫຼິ້ນໃໝ່',
      play: 'ຫຼິ້ນ',
    },
  },
};

export const translateCopy = { zh, lo };
