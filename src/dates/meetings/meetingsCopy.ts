import type { TextPair } from '../../core/i18n/useText';

export const MEETINGS_COPY = {
  signedOut: ['登录后浏览邀约', 'ເຂົ້າລະບົບເພື່ອເບິ່ງນັດ'],
  previewFailed: ['邀约暂不可用', 'ຍັງບໍ່ສາມາດສະແດງນັດພົບ'],
  previewEmpty: ['暂时没有合适的邀约', 'ຍັງບໍ່ມີນັດພົບທີ່ເໝາະສົມ'],
  rangeExpired: ['指定日期已过期，请修改日期。', 'ຊ່ວງວັນໝົດແລ້ວ ກະລຸນາປ່ຽນວັນ.'],
  stale: ['这是上次加载的结果，尚未确认符合当前条件。', 'ນີ້ແມ່ນຜົນກ່ອນໜ້າ ຍັງບໍ່ຢືນຢັນຕາມຕົວກອງປັດຈຸບັນ.'],
  noLocation: [
    '当前位置不可用。距离条件和排序已保留，可修改筛选条件。',
    'ຕຳແໜ່ງປັດຈຸບັນໃຊ້ບໍ່ໄດ້. ຮັກສາເງື່ອນໄຂໄລຍະຫ່າງແລະລຳດັບແລ້ວ ສາມາດປ່ຽນຕົວກອງ.',
  ],
  changeFilters: ['修改筛选', 'ປ່ຽນຕົວກອງ'],
  more: ['加载更多', 'ໂຫຼດຕື່ມ'],
  sortFailed: ['排序变更尚未确认，仍显示原排序。', 'ຍັງບໍ່ໄດ້ຢືນຢັນລຳດັບໃໝ່. ລຳດັບເດີມຍັງຄົງຢູ່.'],
  sortRetry: ['重试保存排序', 'ລອງບັນທຶກລຳດັບອີກຄັ້ງ'],
} as const satisfies Record<string, TextPair>;

export const SORT_LABELS = {
  recommended: ['推荐', 'ແນະນຳ'],
  nearest: ['离我最近', 'ໃກ້ຂ້ອຍທີ່ສຸດ'],
  newest: ['最新发布', 'ເຜີຍແຜ່ໃໝ່'],
  upcoming: ['即将开始', 'ໃກ້ເລີ່ມ'],
} as const satisfies Record<string, TextPair>;

export const CARD_COPY = {
  openLabel: ['查看约会详情：', 'ເບິ່ງລາຍລະອຽດ: '],
  map: ['地图', 'ແຜນທີ່'],
  mapLabel: ['查看地图：', 'ເບິ່ງແຜນທີ່: '],
  expects: ['期望：', 'ເງື່ອນໄຂ: '],
  details: ['查看详情 ›', 'ລາຍລະອຽດ ›'],
  detailsLabel: ['查看详情：', 'ເບິ່ງລາຍລະອຽດ: '],
  apply: ['报名应约', 'ສະໝັກເຂົ້າຮ່ວມ'],
  applied: ['查看申请', 'ເບິ່ງຄຳຂໍ'],
  applyLabel: ['查看约会并申请：', 'ເບິ່ງນັດແລະສະໝັກ: '],
} as const satisfies Record<string, TextPair>;

export const CARD_ACTIVITIES = {
  meal: { label: ['约饭探店', 'ກິນເຂົ້າ'], glyph: 'restaurant' },
  coffee: { label: ['咖啡下午茶', 'ກາເຟ'], glyph: 'local_cafe' },
  walk: { label: ['散步', 'ຍ່າງຫຼິ້ນ'], glyph: 'directions_walk' },
  movie: { label: ['看电影', 'ເບິ່ງໜັງ'], glyph: 'movie' },
  language_exploration: { label: ['语伴探店', 'ສຳຫຼວດຮ້ານ'], glyph: 'language' },
} as const;
