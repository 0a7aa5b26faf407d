/**
 * Holds the words for states and reads in two languages. `lo` has the type of `zh`, so a key
 * missing from either one fails to compile. `StateView` finds its headline by kind, so those keys
 * must stay equal to the `StateKind` names.
 */
const zh = {
  loading: '加载中…',
  empty: '暂无内容',
  'search-empty': '没有搜索结果',
  'filter-empty': '没有符合条件的内容',
  restricted: '暂时无法访问',
  error: '加载失败',
  pending: '结果待确认',
  success: '已完成',
  retry: '重试',
  offlineTitle: '网络连接不可用',
  offlineBody: '连接恢复后将自动加载',
  readLoading: '正在加载',
  contentLoading: '正在加载内容',
};

const lo: typeof zh = {
  loading: 'ກຳລັງໂຫຼດ…',
  empty: 'ຍັງບໍ່ມີເນື້ອຫາ',
  'search-empty': 'ບໍ່ພົບຜົນຄົ້ນຫາ',
  'filter-empty': 'ບໍ່ພົບເນື້ອຫາຕາມເງື່ອນໄຂ',
  restricted: 'ຍັງເຂົ້າເບິ່ງບໍ່ໄດ້',
  error: 'ໂຫຼດບໍ່ສຳເລັດ',
  pending: 'ລໍຖ້າຢືນຢັນຜົນ',
  success: 'ສຳເລັດແລ້ວ',
  retry: 'ລອງໃໝ່',
  offlineTitle: 'ເຄືອຂ່າຍບໍ່ພ້ອມໃຊ້ງານ',
  offlineBody: 'ຈະໂຫຼດອັດຕະໂນມັດເມື່ອເຊື່ອມຕໍ່ຄືນ',
  readLoading: 'ກຳລັງໂຫຼດ',
  contentLoading: 'ກຳລັງໂຫຼດເນື້ອຫາ',
};

export const STATE_COPY = { zh, lo };
