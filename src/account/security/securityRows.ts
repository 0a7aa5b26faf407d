/*
 * Turns what has been read about an account into the sections and rows of its security page, in
 * Chinese or Lao. `securitySections` gets the reads, a navigate function and a sign-out function,
 * and returns plain data whose actions call those functions; it does no reading or drawing itself.
 * One read may fail or lag without affecting rows built from the others. The email and password
 * rows share the credentials read.
 */
import type { LanguageCode } from '../../core/i18n/languageProfile';
import type { RootNavigation } from '../../navigation/entries/useSocialNavigation';
import { authCopy } from '../../startup/auth/authCopy';
import { allowNewLoginLinks } from '../../startup/identity/loginMethodApi';
import type { PasswordCredentialSummary } from '../../startup/identity/schemas';
import type { AccountNumberRecord } from '../reads/accountApi';

/**
 * A read is in one of three states: failed, when `error` is set; still loading, when `data` is
 * null or undefined; or done. `data` may remain from an earlier read while `error` is set.
 */
interface Read<Data> {
  readonly data: Data | null | undefined;
  readonly error: Error | null;
}

export interface SecurityFacts {
  readonly lang: LanguageCode;
  readonly number: Read<Pick<AccountNumberRecord, 'account_number'>>;
  readonly contacts: Read<{ readonly phoneBound: boolean }>;
  readonly credentials: Read<
    Pick<
      PasswordCredentialSummary,
      'email' | 'email_verified' | 'has_password' | 'can_set_password'
    >
  >;
  readonly isSigningOut: boolean;
}

interface SecurityRow {
  readonly key: string;
  readonly label: string;
  readonly value?: string;
  readonly hint?: string | undefined;
  readonly action: () => void;
  readonly chevron?: boolean;
  readonly disabled?: boolean;
}

interface SecuritySection {
  readonly title: string;
  readonly rows: readonly SecurityRow[];
}

/** Enough of an address for its owner to know it again. */
export function maskedAddress(address: string): string {
  // Destructuring takes the first code point, so a character stored as a surrogate pair isn't cut
  // in half.
  const [first = ''] = address;
  return `${first}***${address.slice(address.lastIndexOf('@'))}`;
}

export function securitySections(
  { lang, number, contacts, credentials, isSigningOut }: SecurityFacts,
  navigate: RootNavigation['navigate'],
  signOut: () => void,
): readonly SecuritySection[] {
  const text = (zh: string, lo: string) => (lang === 'lo' ? lo : zh);
  const { devices, loading } = authCopy[lang];

  // An error wins over data, so an outdated value isn't shown as if it were current.
  function shown<Data>({ data, error }: Read<Data>, describe: (data: Data) => string): string {
    if (error) return text('暂时无法读取', 'ອ່ານບໍ່ໄດ້ຊົ່ວຄາວ');
    return data ? describe(data) : loading;
  }
  const bound = text('已绑定', 'ຜູກແລ້ວ');
  // The hint doesn't pass through `shown`, so a failed read has to drop the address here;
  // otherwise old data would still show a masked address beside the error text.
  const address = credentials.error ? null : credentials.data;
  // An unverified address counts as none: the row says it isn't bound and has no hint.
  const email = address?.email_verified ? address.email : null;

  return [
    {
      title: text('账号信息', 'ຂໍ້ມູນບັນຊີ'),
      rows: [
        {
          key: 'number',
          label: text('用户账号', 'ເບີບັນຊີຜູ້ໃຊ້'),
          value: shown(number, ({ account_number }) => account_number),
          action: () => navigate('AccountNumber'),
        },
        {
          key: 'phone',
          label: text('登录手机号', 'ເບີໂທເຂົ້າລະບົບ'),
          value: shown(contacts, ({ phoneBound }) =>
            phoneBound ? bound : text('尚未绑定', 'ຍັງບໍ່ຜູກ'),
          ),
          action: () => navigate('AccountCredential', { section: 'phone' }),
        },
        {
          key: 'email',
          label: text('登录及找回邮箱', 'ອີເມວເຂົ້າລະບົບ ແລະ ກູ້ຄືນ'),
          value: shown(credentials, () => (email ? bound : text('未绑定', 'ຍັງບໍ່ຜູກ'))),
          hint: email ? maskedAddress(email) : undefined,
          action: () => navigate('AccountCredential', { section: 'email' }),
        },
      ],
    },
    {
      title: text('安全管理', 'ຄວາມປອດໄພ'),
      rows: [
        ...(allowNewLoginLinks
          ? [
              {
                key: 'login-methods',
                label: text('登录方式', 'ວິທີເຂົ້າລະບົບ'),
                action: () => navigate('LoginMethods'),
              },
            ]
          : []),
        {
          key: 'password',
          label: text('登录密码', 'ລະຫັດຜ່ານ'),
          value: shown(credentials, ({ has_password, can_set_password }) => {
            // An existing password is reported first, so `can_set_password` matters only to an
            // account without one.
            if (has_password) return text('已设置', 'ຕັ້ງແລ້ວ');
            return can_set_password ? text('未设置', 'ຍັງບໍ່ຕັ້ງ') : text('暂不可设置', 'ຍັງຕັ້ງບໍ່ໄດ້');
          }),
          action: () => navigate('AccountCredential', { section: 'password' }),
        },
        { key: 'devices', label: devices, action: () => navigate('AccountDevices') },
      ],
    },
    {
      title: text('登录管理', 'ການເຂົ້າລະບົບ'),
      rows: [
        {
          key: 'sign-out',
          label: isSigningOut ? loading : text('退出当前账号', 'ອອກຈາກບັນຊີປັດຈຸບັນ'),
          action: signOut,
          chevron: false,
          disabled: isSigningOut,
        },
      ],
    },
  ];
}
