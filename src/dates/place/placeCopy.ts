import type { TextPair } from '../../core/i18n/useText';

export const placeCopy = {
  back: ['返回', 'ກັບຄືນ'],
  field: ['搜索公共地点', 'ຄົ້ນຫາສະຖານທີ່'],
  clear: ['清除搜索', 'ລ້າງການຄົ້ນຫາ'],
  search: ['搜索', 'ຄົ້ນຫາ'],
  myLocation: ['回到我的位置', 'ຕຳແໜ່ງປັດຈຸບັນ'],
  mapPoint: ['地图选点', 'ຈຸດໃນແຜນທີ່'],
  chosenBefore: ['当前已选地点', '当前已选地点'],

  sheet: ['地点列表', 'ລາຍການສະຖານທີ່'],
  closeSheet: ['关闭地点列表', 'ປິດລາຍການ'],
  expandSheet: ['展开地点列表', 'ຂະຫຍາຍລາຍການ'],
  sheetHeight: ['调整地点列表高度', 'ປັບຄວາມສູງລາຍການ'],
  expand: ['展开', 'ຂະຫຍາຍ'],
  collapse: ['收起', 'ຫຍໍ້'],
  searching: ['正在搜索…', 'ກຳລັງຄົ້ນຫາ…'],
  searchingNearby: ['正在搜索附近地点…', 'ກຳລັງຄົ້ນຫາສະຖານທີ່ໃກ້ຄຽງ…'],
  count: (n: number): TextPair => [`${n} 个地点`, `${n} ສະຖານທີ່`],
  found: (n: number): TextPair => [`找到 ${n} 个地点 · 点击结果可在地图上查看`, `ພົບ ${n} ສະຖານທີ່`],
  nothingFound: ['没有找到地点', 'ບໍ່ພົບສະຖານທີ່'],
  tryAnother: ['换个关键词，或直接点击地图选点。', 'ລອງຄຳຄົ້ນອື່ນ ຫຼື ແຕະໃນແຜນທີ່.'],
  usePoint: ['使用此定位点', 'ໃຊ້ຈຸດນີ້'],
  choose: (name: string): TextPair => [`选择此地点 · ${name}`, `ເລືອກສະຖານທີ່ນີ້ · ${name}`],

  mapLoading: ['正在加载 Google 地图。', 'ກຳລັງໂຫຼດແຜນທີ່ Google.'],
  mapFailed: ['地图暂时无法加载。', 'ຍັງໂຫຼດແຜນທີ່ບໍ່ໄດ້.'],
  notConfigured: [
    '地图暂不可用：当前应用尚未配置 Google Maps。',
    'ຍັງໃຊ້ແຜນທີ່ບໍ່ໄດ້: ແອັບຍັງບໍ່ໄດ້ຕັ້ງຄ່າ Google Maps.',
  ],

  meetingPoint: ['精确会面点', 'ຈຸດນັດພົບ'],
  coordinates: (point: string): TextPair => [`精确坐标：${point}`, `ພິກັດທີ່ຊັດເຈນ：${point}`],
  navigate: ['导航', 'ນຳທາງ'],
  venueTitle: ['会面地点', 'ສະຖານທີ່ນັດ'],
  noPoint: ['这场约会暂无地图定位点', 'ຍັງບໍ່ມີຈຸດແຜນທີ່'],

  close: ['关闭', 'ປິດ'],
  chooseApp: ['选择导航应用', 'ເລືອກແອັບນຳທາງ'],
  googleRoute: ['在 Google Maps 中规划路线', 'ວາງແຜນເສັ້ນທາງໃນ Google Maps'],
  otherApps: ['其他地图应用', 'ແອັບແຜນທີ່ອື່ນ'],
  otherAppsHint: ['由系统显示已安装的地图应用', 'ໃຫ້ລະບົບສະແດງແອັບແຜນທີ່ທີ່ຕິດຕັ້ງ'],
  mapApp: ['地图应用', 'ແອັບແຜນທີ່'],
  notOpened: (app: string): TextPair => [
    `无法打开地图。请确认已安装 ${app}，或选择其他地图应用。`,
    `ບໍ່ສາມາດເປີດແຜນທີ່。ກວດວ່າຕິດຕັ້ງ ${app} ແລ້ວ ຫຼື ເລືອກແອັບແຜນທີ່ອື່ນ.`,
  ],
} as const;

export const pickerFailures = {
  permission: [
    '定位权限未开启。允许定位后才能将地图移到附近。',
    'ຍັງບໍ່ໄດ້ອະນຸຍາດຕຳແໜ່ງ。ອະນຸຍາດຕຳແໜ່ງເພື່ອເລື່ອນແຜນທີ່ໄປໃກ້ທ່ານ.',
  ],
  position: [
    '无法取得当前位置。请检查定位服务后重试，也可以直接拖动地图选点。',
    'ບໍ່ສາມາດຮັບຕຳແໜ່ງໄດ້。ກວດບໍລິການຕຳແໜ່ງແລ້ວລອງໃໝ່ ຫຼື ເລືອກໃນແຜນທີ່.',
  ],
  noSearch: [
    '地点搜索不可用。请更新 Quorvelin 后再试。',
    'ຄົ້ນຫາສະຖານທີ່ບໍ່ໄດ້。ກະລຸນາອັບເດດ Quorvelin ແລ້ວລອງໃໝ່.',
  ],
  search: ['地点搜索未完成。请重试，或直接在地图上选点。', 'ຄົ້ນຫາສະຖານທີ່ບໍ່ສຳເລັດ。ລອງໃໝ່ ຫຼື ເລືອກໃນແຜນທີ່.'],
} as const satisfies Record<string, TextPair>;

/** The key is what is searched for. */
export const PLACE_CATEGORIES = [
  { key: 'restaurant', label: ['餐厅', 'ຮ້ານອາຫານ'] },
  { key: 'coffee', label: ['咖啡', 'ກາເຟ'] },
  { key: 'bar', label: ['酒吧', 'ບາ'] },
  { key: 'cinema', label: ['电影院', 'ໂຮງໜັງ'] },
] as const;
