import { formatMonthDayTime } from '../../core/i18n/formatDate';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { authCopy } from '../../startup/auth/authCopy';
import type { DeviceRecord } from '../../startup/identity/schemas';

/** What is to be signed out: one installation, or every device of the account. */
export type RevocationTarget = 'all' | (string & {});

const QUESTIONS = {
  zh: {
    one: '撤销该设备？',
    oneNote: '该设备会退出此账号，再次使用时需要重新登录。',
    all: '退出全部设备？',
    allNote: '包括本机在内的所有设备都会退出此账号，继续使用时需要重新登录。',
  },
  lo: {
    one: 'ຖອນອຸປະກອນນີ້?',
    oneNote: 'ອຸປະກອນນີ້ຈະອອກຈາກບັນຊີ ແລະ ຕ້ອງເຂົ້າລະບົບໃໝ່.',
    all: 'ອອກທຸກອຸປະກອນ?',
    allNote: 'ທຸກອຸປະກອນລວມທັງເຄື່ອງນີ້ຈະອອກຈາກບັນຊີ ແລະ ຕ້ອງເຂົ້າລະບົບໃໝ່.',
  },
} as const;

/**
 * Which installation counts as this phone: a reinstalled app has another installation id, but the
 * phone's own key stays.
 */
export function currentInstallation(
  devices: readonly DeviceRecord[],
  deviceKey: string,
  installationId: string,
): string {
  return (
    devices.find((device) => device.device_key === deviceKey)?.installation_id ?? installationId
  );
}

const PLATFORMS = new Map([
  ['android', 'Android'],
  ['ios', 'iOS'],
]);

const labelOf = (device: DeviceRecord | undefined, lang: LanguageCode): string =>
  device?.device_name || authCopy[lang].unknownDevice;

export function deviceRow(device: DeviceRecord, current: string, lang: LanguageCode) {
  const copy = authCopy[lang];
  const seen = Date.parse(device.last_seen_at ?? '');
  const time = Number.isNaN(seen) ? copy.never : formatMonthDayTime(seen, lang);
  const facts = [
    device.installation_id === current && copy.currentDevice,
    PLATFORMS.get(device.platform ?? ''),
    `${copy.lastSeen}: ${time}`,
  ];
  return { label: labelOf(device, lang), hint: facts.filter(Boolean).join(' · ') };
}

export function revocationQuestion(
  target: RevocationTarget,
  devices: readonly DeviceRecord[],
  current: string,
  lang: LanguageCode,
) {
  const copy = authCopy[lang];
  const questions = QUESTIONS[lang];
  if (target === 'all') {
    return {
      title: questions.all,
      description: questions.allNote,
      confirmLabel: copy.signOutAll,
    };
  }
  const device = devices.find(({ installation_id }) => installation_id === target);
  const mark = target === current ? ` (${copy.currentDevice})` : '';
  return {
    title: questions.one,
    description: `${labelOf(device, lang)}${mark}。${questions.oneNote}`,
    confirmLabel: copy.revoke,
  };
}
