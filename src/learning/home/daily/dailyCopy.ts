const zh = {
  heading: '每日一句',
  label: '每日一句 · Daily Sentence',
  empty: '今日暂无可用句子',
  failed: '每日一句加载失败',
  playbackFailed: '播放失败，请重新加载后重试',
  reload: '重新加载',
  signInToSave: '登录后收藏',
  decompose: '句子详解',
  decomposeHint: '双击或长按拆解',
};

const lo: typeof zh = {
  heading: 'ປະໂຫຍກປະຈຳວັນ',
  label: 'ປະໂຫຍກປະຈຳວັນ',
  empty: 'ມື້ນີ້ຍັງບໍ່ມີປະໂຫຍກ',
  failed: 'ໂຫຼດປະໂຫຍກບໍ່ສຳເລັດ',
  playbackFailed: 'ຫຼິ້ນສຽງບໍ່ສຳເລັດ ກະລຸນາໂຫຼດໃໝ່',
  reload: 'ໂຫຼດໃໝ່',
  signInToSave: 'ເຂົ້າລະບົບເພື່ອບັນທຶກ',
  decompose: 'ແຍກປະໂຫຍກ',
  decomposeHint: 'ແຕະສອງຄັ້ງ ຫຼື ກົດຄ້າງເພື່ອແຍກ',
};

export const dailyCopy = { zh, lo };
