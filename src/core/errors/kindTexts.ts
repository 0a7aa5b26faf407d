export type AppErrorKind =
  | 'network'
  | 'timeout'
  | 'unauthorized'
  | 'forbidden'
  | 'not_found'
  | 'validation'
  | 'conflict'
  | 'rate_limit'
  | 'server'
  | 'unknown';

interface KindTexts {
  /** What is said after a failed action. */
  readonly zh: string;
  readonly lo: string;
  /** What stands where content could not be read. */
  readonly readZh: string;
  readonly readLo: string;
}

export const KIND_TEXTS: Readonly<Record<AppErrorKind, KindTexts>> = {
  network: {
    zh: '网络连接不可用，请检查网络后重试。',
    lo: 'ເຊື່ອມຕໍ່ບໍ່ໄດ້ ກະລຸນາກວດເຄືອຂ່າຍ',
    readZh: '网络连接不可用',
    readLo: 'ເຄືອຂ່າຍບໍ່ພ້ອມໃຊ້ງານ',
  },
  timeout: {
    zh: '请求超时，请稍后重试。',
    lo: 'ບໍລິການຕອບກັບຊ້າ ຍັງຢືນຢັນຜົນບໍ່ໄດ້',
    readZh: '内容加载超时',
    readLo: 'ໂຫຼດເນື້ອຫາໝົດເວລາ',
  },
  unauthorized: {
    zh: '登录状态已失效，请重新登录。',
    lo: 'ການເຂົ້າລະບົບໝົດອາຍຸ ກະລຸນາເຂົ້າໃໝ່',
    readZh: '登录已失效，请重新登录',
    readLo: 'ການເຂົ້າລະບົບໝົດອາຍຸ ກະລຸນາເຂົ້າໃໝ່',
  },
  forbidden: {
    zh: '你没有权限执行此操作。',
    lo: 'ທ່ານບໍ່ມີສິດດຳເນີນການນີ້',
    readZh: '当前账号无权查看此内容',
    readLo: 'ບັນຊີນີ້ບໍ່ມີສິດເບິ່ງເນື້ອຫາ',
  },
  not_found: {
    zh: '请求的内容不存在。',
    lo: 'ບໍ່ພົບເນື້ອຫາ ກະລຸນາໂຫຼດໃໝ່',
    readZh: '内容暂不可用',
    readLo: 'ເນື້ອຫາຍັງບໍ່ພ້ອມ',
  },
  validation: {
    zh: '提交的内容有误，请检查后重试。',
    lo: 'ຂໍ້ມູນບໍ່ຖືກຕ້ອງ ກະລຸນາກວດຄືນ',
    readZh: '无法读取此内容',
    readLo: 'ບໍ່ສາມາດອ່ານເນື້ອຫານີ້',
  },
  conflict: {
    zh: '数据存在冲突，请刷新后重试。',
    lo: 'ຂໍ້ມູນມີການປ່ຽນແປງ ກະລຸນາໂຫຼດໃໝ່',
    readZh: '内容已发生变化',
    readLo: 'ເນື້ອຫາມີການປ່ຽນແປງ',
  },
  rate_limit: {
    zh: '操作过于频繁，请稍后再试。',
    lo: 'ດຳເນີນການຖີ່ເກີນໄປ ກະລຸນາລໍຖ້າ',
    readZh: '读取过于频繁',
    readLo: 'ອ່ານຂໍ້ມູນຖີ່ເກີນໄປ',
  },
  server: {
    zh: '服务暂时不可用，请稍后重试。',
    lo: 'ບໍລິການບໍ່ພ້ອມ ກະລຸນາລອງພາຍຫຼັງ',
    readZh: '服务暂时不可用',
    readLo: 'ບໍລິການຍັງບໍ່ພ້ອມ',
  },
  unknown: {
    zh: '发生未知错误，请稍后重试。',
    lo: 'ຍັງຢືນຢັນຜົນບໍ່ໄດ້ ກະລຸນາກວດສະຖານະກ່ອນລອງໃໝ່',
    readZh: '暂时无法读取内容',
    readLo: 'ຍັງອ່ານເນື້ອຫາບໍ່ໄດ້',
  },
};
