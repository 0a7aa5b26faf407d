const zh = {
  learn: '学习',
  review: '复习',
  continueLearn: '继续学习',
  continueReview: '继续复习',
  allLearned: '本册已全部练过',
  learnFirst: '学习后可复习',
  early: '暂无到期内容 · 可复习已练内容',
  learnCompleted: '本轮学习完成',
  reviewCompleted: '本轮复习完成',
  learnEnded: '本轮学习已结束',
  reviewEnded: '本轮复习已结束',
  unlearned: (items: number, size: number) => `还有${items}项未练 · 本轮${size}项`,
  due: (items: number, size: number) => `${items}项待复习 · 本轮${size}项`,
  resume: (finished: number, size: number) => `本轮已完成${finished}/${size}项 · 点击继续`,
};

const lo: typeof zh = {
  learn: 'ຮຽນ',
  review: 'ທົບທວນ',
  continueLearn: 'ຮຽນຕໍ່',
  continueReview: 'ທົບທວນຕໍ່',
  allLearned: 'ຝຶກຄົບທຸກລາຍການແລ້ວ',
  learnFirst: 'ຮຽນກ່ອນຈຶ່ງທົບທວນ',
  early: 'ຍັງບໍ່ຄົບກຳນົດ · ທົບທວນທີ່ຝຶກແລ້ວໄດ້',
  learnCompleted: 'ຮຽນຮອບນີ້ສຳເລັດ',
  reviewCompleted: 'ທົບທວນຮອບນີ້ສຳເລັດ',
  learnEnded: 'ຈົບການຮຽນຮອບນີ້',
  reviewEnded: 'ຈົບການທົບທວນຮອບນີ້',
  unlearned: (items, size) => `ຍັງເຫຼືອ ${items} · ຮອບນີ້ ${size}`,
  due: (items, size) => `ລໍທົບທວນ ${items} · ຮອບນີ້ ${size}`,
  resume: (finished, size) => `ສຳເລັດ ${finished}/${size} · ແຕະເພື່ອຕໍ່`,
};

/** The two entries of a workbook, and the titles of a finished round. */
export const readingEntryCopy = { zh, lo } as const;
