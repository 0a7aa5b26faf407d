import { fmt } from '../../core/i18n/languageProfile';
import { authCopy } from './authCopy';

type Language = 'zh' | 'lo';
type Texts = Readonly<Record<Language, string>>;
export type CredentialSection = 'password' | 'email' | 'phone';

/** What a screen remembers of its last operation; it becomes a text only when it is shown. */
export type AuthFeedback =
  | Texts
  | { readonly cause: unknown; readonly section?: CredentialSection | undefined }
  | null
  | undefined;

interface Failure {
  readonly code?: unknown;
  readonly kind?: unknown;
  readonly retryAfterSeconds?: unknown;
}

const copied = (key: keyof typeof authCopy.zh): Texts => ({
  zh: authCopy.zh[key],
  lo: authCopy.lo[key],
});

const INVITATION_EXPIRED: Texts = {
  zh: '邀请来源已过期，请重新确认或移除',
  lo: 'ລະຫັດເຊີນໝົດອາຍຸແລ້ວ ກະລຸນາຢືນຢັນໃໝ່ ຫຼື ລຶບອອກ',
};

const BY_CODE: Readonly<Record<string, Texts>> = {
  OTP_INVALID: {
    zh: '验证码错误',
    lo: 'ລະຫັດບໍ່ຖືກຕ້ອງ',
  },
  OTP_EXPIRED: {
    zh: '验证码已过期，请重新获取',
    lo: 'ລະຫັດໝົດອາຍຸ ກະລຸນາຮັບໃໝ່',
  },
  OTP_LOCKED: {
    zh: '验证码已锁定，请重新获取',
    lo: 'ລະຫັດຖືກລັອກ ກະລຸນາຮັບໃໝ່',
  },
  OTP_ALREADY_USED: {
    zh: '验证码已使用或失效，请重新获取',
    lo: 'ລະຫັດໃຊ້ແລ້ວ ຫຼື ໝົດອາຍຸ ກະລຸນາຮັບໃໝ່',
  },
  OTP_RATE_LIMITED: {
    zh: '请求过于频繁，请稍后重试',
    lo: 'ຮ້ອງຂໍຖີ່ເກີນໄປ ກະລຸນາລໍຖ້າ',
  },
  PROVIDER_UNAVAILABLE: {
    zh: '登录服务暂不可用，请稍后重试',
    lo: 'ບໍລິການເຂົ້າລະບົບບໍ່ພ້ອມ ກະລຸນາລອງໃໝ່',
  },
  ACCOUNT_DISABLED: {
    zh: '账号已禁用',
    lo: 'ບັນຊີຖືກປິດໃຊ້',
  },
  ACCOUNT_CLOSED: {
    zh: '账号已关闭',
    lo: 'ບັນຊີຖືກປິດແລ້ວ',
  },
  LEARNING_DIRECTION_IMMUTABLE: {
    zh: '此账号的学习方向不可更改，请返回登录',
    lo: 'ບັນຊີນີ້ປ່ຽນພາສາຮຽນບໍ່ໄດ້ ກະລຸນາເຂົ້າໃໝ່',
  },
  DEVICE_OWNERSHIP_CONFLICT: {
    zh: '设备登记发生冲突，请重试登录',
    lo: 'ການລົງທະບຽນອຸປະກອນຂັດແຍ່ງ ກະລຸນາລອງເຂົ້າລະບົບໃໝ່',
  },
  INVALID_CREDENTIAL: {
    zh: '登录凭证已失效，请重新登录',
    lo: 'ຂໍ້ມູນເຂົ້າລະບົບໝົດອາຍຸ ກະລຸນາເຂົ້າໃໝ່',
  },
  REFERRAL_UNAVAILABLE: INVITATION_EXPIRED,
  REFERRAL_RECONFIRM_REQUIRED: INVITATION_EXPIRED,
  REFERRAL_CONFIRMATION_REQUIRED: {
    zh: '请先确认邀请来源，或选择不使用此邀请',
    lo: 'ກະລຸນາຢືນຢັນຄຳເຊີນ ຫຼື ເລືອກບໍ່ໃຊ້ຄຳເຊີນນີ້',
  },
  INVALID_PHONE: copied('phoneInvalid'),
  CREDENTIAL_STORAGE_FAILED: copied('storageError'),
  RATE_LIMITED: {
    zh: '登录尝试过于频繁，请稍后重试',
    lo: 'ພະຍາຍາມເຂົ້າລະບົບຖີ່ເກີນໄປ ກະລຸນາລໍຖ້າ',
  },
  IN_PROGRESS: {
    zh: '登录授权正在进行，请稍候',
    lo: 'ກຳລັງອະນຸຍາດເຂົ້າລະບົບ ກະລຸນາລໍຖ້າ',
  },
  ACCOUNT_NUMBER_ALLOCATION_FAILED: {
    zh: '暂时无法分配用户账号，请稍后重试注册',
    lo: 'ຍັງບໍ່ສາມາດຈັດສັນເບີບັນຊີ ກະລຸນາລົງທະບຽນໃໝ່ພາຍຫຼັງ',
  },
  PASSWORD_NOT_ELIGIBLE: {
    zh: '此账户暂不能开通密码登录',
    lo: 'ບັນຊີນີ້ຍັງບໍ່ສາມາດເປີດການເຂົ້າລະບົບດ້ວຍລະຫັດຜ່ານ',
  },
  EMAIL_UNAVAILABLE: {
    zh: '这个邮箱已绑定其他账号。请使用其他邮箱；如果原账号也属于你，可先登录原账号解绑，再回来验证。',
    lo: 'ອີເມວນີ້ຜູກກັບບັນຊີອື່ນແລ້ວ. ກະລຸນາໃຊ້ອີເມວອື່ນ. ຖ້າບັນຊີເດີມເປັນຂອງທ່ານ, ໃຫ້ເຂົ້າບັນຊີເດີມເພື່ອຍົກເລີກການຜູກອີເມວ ແລ້ວກັບມາຢືນຢັນ.',
  },
};

const SIGN_IN_BY_KIND: Readonly<Record<string, Texts>> = {
  network: {
    zh: '无法连接登录服务，请检查网络后重试',
    lo: 'ເຊື່ອມຕໍ່ບໍລິການເຂົ້າລະບົບບໍ່ໄດ້ ກະລຸນາກວດເຄືອຂ່າຍແລ້ວລອງໃໝ່',
  },
  timeout: {
    zh: '登录服务响应超时，请稍后重试',
    lo: 'ບໍລິການເຂົ້າລະບົບຕອບກັບຊ້າ ກະລຸນາລອງໃໝ່',
  },
};

const CREDENTIAL_BY_KIND: Readonly<Record<string, Texts>> = {
  network: {
    zh: '无法连接服务，请检查网络后重试',
    lo: 'ເຊື່ອມຕໍ່ບໍລິການບໍ່ໄດ້ ກະລຸນາກວດເຄືອຂ່າຍ',
  },
  timeout: {
    zh: '服务响应超时，请稍后重试',
    lo: 'ບໍລິການຕອບກັບຊ້າ ກະລຸນາລອງໃໝ່',
  },
};

const WAIT: Texts = {
  zh: '操作过于频繁，请稍后重试',
  lo: 'ຮ້ອງຂໍຖີ່ເກີນໄປ ກະລຸນາລໍຖ້າ',
};
const WAIT_SECONDS: Texts = {
  zh: '操作过于频繁，请 {seconds} 秒后重试',
  lo: 'ຮ້ອງຂໍຖີ່ເກີນໄປ ກະລຸນາລໍຖ້າ {seconds} ວິນາທີ',
};

const WRONG_CODE: Texts = {
  zh: '验证码不正确或已失效，请重新获取',
  lo: 'ລະຫັດບໍ່ຖືກຕ້ອງ ຫຼື ໝົດອາຍຸ ກະລຸນາຂໍໃໝ່',
};

/** The same code means something else where somebody manages a password, an e-mail or a phone. */
const BY_SECTION: Readonly<Record<string, Readonly<Record<CredentialSection, Texts>>>> = {
  INVALID_CREDENTIAL: {
    password: {
      zh: '当前密码或第三方验证信息不正确，请重试',
      lo: 'ລະຫັດປັດຈຸບັນ ຫຼື ຂໍ້ມູນຢືນຢັນບໍ່ຖືກຕ້ອງ ກະລຸນາລອງໃໝ່',
    },
    email: WRONG_CODE,
    phone: WRONG_CODE,
  },
  VALIDATION_ERROR: {
    password: {
      zh: '密码需为 8–128 位字符，请检查后重试',
      lo: 'ລະຫັດຜ່ານຕ້ອງມີ 8–128 ຕົວ ກະລຸນາກວດຄືນ',
    },
    email: {
      zh: '请检查邮箱或验证码格式后重试',
      lo: 'ກະລຸນາກວດຮູບແບບອີເມວ ຫຼື ລະຫັດ',
    },
    phone: {
      zh: '请检查邮箱、手机号或验证码格式后重试',
      lo: 'ກະລຸນາກວດຮູບແບບອີເມວ, ເບີໂທ ຫຼື ລະຫັດ',
    },
  },
  PROVIDER_UNAVAILABLE: {
    password: {
      zh: '第三方验证暂不可用，请使用当前密码或稍后重试',
      lo: 'ການຢືນຢັນບັນຊີພາຍນອກບໍ່ພ້ອມ ໃຊ້ລະຫັດປັດຈຸບັນ ຫຼື ລອງພາຍຫຼັງ',
    },
    email: {
      zh: '邮件发送暂不可用，请稍后重试或联系人工客服',
      lo: 'ການສົ່ງອີເມວບໍ່ພ້ອມ ກະລຸນາລອງພາຍຫຼັງ ຫຼື ຕິດຕໍ່ຝ່າຍຊ່ວຍເຫຼືອ',
    },
    phone: {
      zh: '短信服务暂不可用，请稍后重试或使用已验证邮箱找回',
      lo: 'ບໍລິການ SMS ບໍ່ພ້ອມ ໃຊ້ອີເມວທີ່ຢືນຢັນແລ້ວ ຫຼື ລອງພາຍຫຼັງ',
    },
  },
};

/** The message for a failed sign-in or session operation. */
export function authError(error: unknown, language: Language): string {
  const { code, kind } = failureOf(error);
  const texts = entry(BY_CODE, code) ?? entry(SIGN_IN_BY_KIND, kind) ?? copied('genericError');
  return texts[language];
}

/** The message for a failure while managing a password, an e-mail address or a phone number. */
export function credentialError(
  error: unknown,
  language: Language,
  section: CredentialSection,
): string {
  const { code, kind, retryAfterSeconds } = failureOf(error);
  if (code === 'RATE_LIMITED' || code === 'OTP_RATE_LIMITED') {
    const seconds = Math.ceil(Number(retryAfterSeconds));
    return seconds > 0 ? fmt(WAIT_SECONDS[language], { seconds }) : WAIT[language];
  }
  const texts = entry(BY_SECTION, code)?.[section] ?? entry(CREDENTIAL_BY_KIND, kind);
  return texts?.[language] ?? authError(error, language);
}

export function resolveAuthFeedback(feedback: AuthFeedback, language: Language): string {
  if (!feedback) return '';
  if ('zh' in feedback) return feedback[language];
  const { cause, section } = feedback;
  return section ? credentialError(cause, language, section) : authError(cause, language);
}

function failureOf(error: unknown): Failure {
  return (error ?? {}) as Failure;
}

function entry<Entry>(table: Readonly<Record<string, Entry>>, key: unknown): Entry | undefined {
  return typeof key === 'string' && Object.hasOwn(table, key) ? table[key] : undefined;
}
