/**
 * Holds the feedback wording in two languages, under the same nine keys each, so code can switch
 * language without checking for gaps.
 */
export const feedbackCopy = {
  zh: {
    close: '关闭提示',
    cancel: '取消',
    confirm: '确认',
    slow: '正在处理，请稍候',
    error: '操作未完成，请重试',
    retry: '重试',
    warning: '请注意',
    success: '已完成',
    info: '提示',
  },
  lo: {
    close: 'ປິດແຈ້ງເຕືອນ',
    cancel: 'ຍົກເລີກ',
    confirm: 'ຢືນຢັນ',
    slow: 'ກຳລັງດຳເນີນ ກະລຸນາລໍຖ້າ',
    error: 'ບໍ່ສຳເລັດ ກະລຸນາລອງໃໝ່',
    retry: 'ລອງໃໝ່',
    warning: 'ຄຳເຕືອນ',
    success: 'ສຳເລັດ',
    info: 'ແຈ້ງເຕືອນ',
  },
} as const;
