import type { TextPair } from '../../core/i18n/useText';

/** The texts that more than one part of the composer shows. */
export const composerCopy = {
  whoSees: ['谁可以看到', 'ໃຜເບິ່ງໄດ້'],
  followers: ['关注我的人', 'ຜູ້ຕິດຕາມຂ້ອຍ'],
  public: ['公开', 'ສາທາລະນະ'],
  place: ['所在位置', 'ສະຖານທີ່'],
  addPlace: ['添加位置', 'ເພີ່ມສະຖານທີ່'],
  prompt: ['分享新鲜事', 'ແບ່ງປັນເລື່ອງໃໝ່'],
} satisfies Record<string, TextPair>;
