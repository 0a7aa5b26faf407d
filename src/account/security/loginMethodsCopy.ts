/*
 * Holds the wording about sign-in methods in Chinese and Lao and builds messages from it. Code
 * that knows its language can read a table directly through `loginMethodsCopy`;
 * `loginMethodsMessage` takes a key, fills in the provider name and returns both languages at
 * once. The Chinese table fixes the set of keys that the Lao table and the function accept.
 */
import { fmt } from '../../core/i18n/languageProfile';
import type { LoginProvider } from '../../startup/identity/schemas';
import { PROVIDER_NAMES } from '../login/loginCopy';

const zh = {
  title: '登录方式',
  account: '当前账号',
  unreadable: '暂时无法读取登录方式',
  loading: '正在读取…',
  manage: '已绑定 · 管理',
  add: '绑定',
  link: '绑定',
  unlink: '解绑',
  googleNote:
    '此操作只添加登录方式。以后使用 Google 登录时，如果本账号还没有绑定邮箱，系统会尝试绑定 Google 已验证的邮箱。',
  confirm: '确认',
  cancel: '取消',
  verifyFirst: '请验证将继续使用的登录方式。',
  nothingLeft: '请先绑定另一种登录方式，或设置密码。',
  verify: '验证',
  verifyPassword: '验证密码',
  goOn: '继续使用',
  linked: '{provider} 已绑定，可用它登录此账号。',
  unlinked: '已解除 {provider} 绑定。',
  unknown: '未收到确认结果，请核对登录方式的当前状态。',
  authorizeAgain: '请重新授权要绑定的登录方式。',
  conflict: '此登录方式已绑定账号。请换一个身份，或使用原方式登录。',
};

/**
 * The type is taken from `zh`, so a key missing here, or one that `zh` lacks, fails the type
 * check.
 */
const lo: typeof zh = {
  title: 'ວິທີເຂົ້າລະບົບ',
  account: 'ບັນຊີປັດຈຸບັນ',
  unreadable: 'ອ່ານວິທີເຂົ້າລະບົບບໍ່ໄດ້',
  loading: 'ກຳລັງໂຫຼດ…',
  manage: 'ຜູກແລ້ວ · ຈັດການ',
  add: 'ຜູກບັນຊີ',
  link: 'ຜູກ',
  unlink: 'ຍົກເລີກຜູກ',
  googleNote:
    'ການຜູກຄັ້ງນີ້ເພີ່ມວິທີເຂົ້າລະບົບ. ເມື່ອເຂົ້າດ້ວຍ Google ຄັ້ງຕໍ່ໄປ ຖ້າບັນຊີຍັງບໍ່ມີອີເມວ ລະບົບຈະລອງຜູກອີເມວທີ່ Google ຢືນຢັນແລ້ວ',
  confirm: 'ຢືນຢັນ',
  cancel: 'ຍົກເລີກ',
  verifyFirst: 'ກະລຸນາຢືນຢັນວິທີທີ່ຈະໃຊ້ຕໍ່',
  nothingLeft: 'ກະລຸນາຜູກວິທີອື່ນ ຫຼື ຕັ້ງລະຫັດຜ່ານກ່ອນ',
  verify: 'ຢືນຢັນ',
  verifyPassword: 'ຢືນຢັນລະຫັດຜ່ານ',
  goOn: 'ສືບຕໍ່ດ້ວຍ',
  linked: 'ຜູກ {provider} ແລ້ວ',
  unlinked: 'ຍົກເລີກຜູກ {provider} ແລ້ວ',
  unknown: 'ບໍ່ໄດ້ຮັບຜົນຢືນຢັນ. ກະລຸນາກວດສະຖານະວິທີເຂົ້າລະບົບ',
  authorizeAgain: 'ກະລຸນາອະນຸຍາດວິທີທີ່ຈະຜູກອີກຄັ້ງ',
  conflict: 'ວິທີນີ້ຜູກບັນຊີແລ້ວ. ກະລຸນາເລືອກບັນຊີອື່ນ ຫຼື ເຂົ້າດ້ວຍວິທີເດີມ',
};

export const loginMethodsCopy = { zh, lo };

/** A message in both languages, for a form that doesn't know in which it will be read. */
export function loginMethodsMessage(key: keyof typeof zh, provider?: LoginProvider) {
  // Without a provider the value stays undefined, which suits the texts that have no `{provider}`;
  // `linked` and `unlinked` are the two that contain it.
  const values = { provider: provider && PROVIDER_NAMES[provider] };
  return { zh: fmt(zh[key], values), lo: fmt(lo[key], values) };
}
