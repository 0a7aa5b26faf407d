const zh = {
  isBound: '已绑定手机号。验证新号码后才会更换。',
  isMissing: '尚未绑定手机号。请填写号码并完成短信验证。',
  phone: '手机号',
  newPhone: '新手机号',
  phoneHelper: '包含国家区号，如 +8562012345678',
  phoneInvalid: '请输入包含国家区号的手机号，如 +856…',
  sendAgainIn: '{seconds} 秒后可重新发送',
  sendAgain: '重新发送验证码',
  send: '发送短信验证码',
  sentTo: '验证码已发送至 {phone}',
  code: '短信验证码',
  codeInvalid: '请输入6位数字验证码',
  change: '确认更换手机号',
  bind: '验证并绑定',
  saved: '手机号已保存',
  perhapsSaved: '此手机号可能已经绑定。如需确认，请重新获取验证码后再提交。',
};

const lo: typeof zh = {
  isBound: 'ຜູກເບີໂທແລ້ວ. ຢືນຢັນເບີໃໝ່ກ່ອນປ່ຽນ.',
  isMissing: 'ຍັງບໍ່ຜູກເບີໂທ. ປ້ອນເບີ ແລະ ຢືນຢັນລະຫັດ SMS.',
  phone: 'ເບີໂທ',
  newPhone: 'ເບີໂທ',
  phoneHelper: 'ລວມລະຫັດປະເທດ ເຊັ່ນ +8562012345678',
  phoneInvalid: 'ປ້ອນເບີໂທພ້ອມລະຫັດປະເທດ ເຊັ່ນ +856…',
  sendAgainIn: 'ສົ່ງໃໝ່ໄດ້ໃນ {seconds} ວິນາທີ',
  sendAgain: 'ສົ່ງລະຫັດ SMS',
  send: 'ສົ່ງລະຫັດ SMS',
  sentTo: 'ສົ່ງລະຫັດໄປ {phone} ແລ້ວ',
  code: 'ລະຫັດ SMS',
  codeInvalid: 'ປ້ອນລະຫັດ 6 ຕົວ',
  change: 'ຢືນຢັນເບີໂທ',
  bind: 'ຢືນຢັນເບີໂທ',
  saved: 'ບັນທຶກເບີໂທແລ້ວ',
  perhapsSaved: 'ເບີນີ້ອາດຜູກແລ້ວ. ຖ້າຢາກໃຫ້ແນ່ໃຈ ໃຫ້ຂໍລະຫັດໃໝ່ ແລ້ວສົ່ງອີກ.',
};

export const phoneCopy = { zh, lo };
