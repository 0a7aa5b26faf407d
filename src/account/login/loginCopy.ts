const zh = {
  tag: '中老跨文化连接',
  switchLanguage: '切换界面语言',
  title: '登录',
  subtitle: '使用账号或邮箱登录',
  busy: '登录中…',

  identifier: '用户账号或邮箱',
  identifierHint: '用户账号 / 邮箱',
  password: '密码',
  passwordHint: '请输入密码',
  forgotPassword: '忘记密码？',
  showPassword: '显示密码',
  hidePassword: '隐藏密码',
  missingIdentifier: '请输入用户账号或邮箱',
  missingPassword: '请输入密码',
  wrongPassword: '账号或密码不正确，请重试',
  wrongNumber: '账号或密码不正确。用手机号登录时，请加上国家区号，如 +86… 或 +85620…',

  noAccount: '还没有账号？',
  register: '注册',
  methods: '登录方式',

  legalBefore: '查看',
  terms: '用户服务协议',
  and: '和',
  privacy: '隐私保护政策',
  legalAfter: '（草案）',

  notLinked: '此 {provider} 尚未关联 Quorvelin 账号。',
  haveAccount: '我已有 Quorvelin 账号',
  createAccount: '创建新账号',
  existingTitle: '登录已有账号',
  existingNote: '请用原登录方式验证，再确认绑定 {provider}。',
  signInWith: '使用 {provider} 登录',
};

const lo: Record<keyof typeof zh, string> = {
  tag: 'ສື່ເຊື່ອມວັດທະນະທຳຈີນ-ລາວ',
  switchLanguage: 'ປ່ຽນພາສາສະແດງຜົນ',
  title: 'ເຂົ້າລະບົບ',
  subtitle: 'ໃຊ້ເບີບັນຊີ ຫຼື ອີເມວ',
  busy: 'ກຳລັງເຂົ້າລະບົບ…',

  identifier: 'ເບີບັນຊີ ຫຼື ອີເມວ',
  identifierHint: 'ເບີບັນຊີ / ອີເມວ',
  password: 'ລະຫັດຜ່ານ',
  passwordHint: 'ປ້ອນລະຫັດຜ່ານ',
  forgotPassword: 'ລືມລະຫັດຜ່ານ?',
  showPassword: 'ສະແດງລະຫັດຜ່ານ',
  hidePassword: 'ເຊື່ອງລະຫັດຜ່ານ',
  missingIdentifier: 'ປ້ອນເບີບັນຊີ ຫຼື ອີເມວ',
  missingPassword: 'ປ້ອນລະຫັດຜ່ານ',
  wrongPassword: 'ຊື່ຜູ້ໃຊ້ ຫຼື ລະຫັດຜ່ານບໍ່ຖືກຕ້ອງ',
  wrongNumber: 'ຊື່ຜູ້ໃຊ້ ຫຼື ລະຫັດຜ່ານບໍ່ຖືກຕ້ອງ. ຖ້າໃຊ້ເບີໂທ ໃຫ້ໃສ່ລະຫັດປະເທດນຳ ເຊັ່ນ +85620… ຫຼື +86…',

  noAccount: 'ຍັງບໍ່ມີບັນຊີ?',
  register: 'ລົງທະບຽນ',
  methods: 'ວິທີເຂົ້າລະບົບ',

  legalBefore: 'ອ່ານ',
  terms: 'ຂໍ້ຕົກລົງບໍລິການ',
  and: 'ແລະ',
  privacy: 'ນະໂຍບາຍຄວາມເປັນສ່ວນຕົວ',
  legalAfter: '(ຮ່າງ)',

  notLinked: '{provider} ນີ້ຍັງບໍ່ໄດ້ຜູກກັບ Quorvelin',
  haveAccount: 'ຂ້ອຍມີບັນຊີ Quorvelin ແລ້ວ',
  createAccount: 'ສ້າງບັນຊີໃໝ່',
  existingTitle: 'ເຂົ້າບັນຊີເດີມ',
  existingNote: 'ໃຊ້ວິທີເດີມເພື່ອຢືນຢັນ ແລ້ວຜູກ {provider}',
  signInWith: 'ເຂົ້າດ້ວຍ {provider}',
};

export const loginCopy: Readonly<Record<'zh' | 'lo', Readonly<typeof zh>>> = { zh, lo };

export const PROVIDER_NAMES = { google: 'Google', facebook: 'Facebook' } as const;
