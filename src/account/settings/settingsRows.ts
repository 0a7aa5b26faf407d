/*
 * Turns what is known of the session, the account and the device into the sections of the settings
 * screen, as plain data with texts already in the interface language. The caller hands in the
 * facts and the actions; a row's destination is bound here, so whoever draws the row only has to
 * call its action. Without a signed-in session two rows ask for sign-in instead of opening, and
 * the logout row is left out.
 */
import type { LanguageCode } from '../../core/i18n/languageProfile';
import type { RootNavigation } from '../../navigation/entries/useSocialNavigation';
import type { SessionState } from '../../startup/session/sessionState';
import { directionCopy } from '../direction/directionCopy';

/**
 * What `choose` is told; the row with the key 'interface-language' passes 'language'.
 */
export type Preference = 'language' | 'theme';

export type SettingsRowKey =
  | 'game-learning-preferences'
  | 'learning-direction'
  | 'interface-language'
  | 'theme'
  | 'account-security'
  | 'social-management'
  | 'dictionary-history'
  | 'announcements'
  | 'help-appeals'
  | 'logout';

interface SettingsRow {
  readonly key: SettingsRowKey;
  readonly label: string;
  readonly value?: string;
  readonly hint?: string;
  readonly action: () => void;
}

export interface SettingsSection {
  readonly title: string;
  readonly rows: readonly SettingsRow[];
}

interface SettingsFacts {
  readonly lang: LanguageCode;
  readonly session: Pick<SessionState, 'status'>;
  /** What the account learns, as far as that is known. */
  readonly learns: LanguageCode | undefined;
  /** The device's, which counts until something is known of the account. */
  readonly learningLanguage: LanguageCode;
  readonly themeName: string;
}

interface SettingsActions {
  readonly navigate: RootNavigation['navigate'];
  /** Asked for by what only a signed-in person can open. */
  readonly signIn: () => void;
  readonly choose: (preference: Preference) => void;
  readonly askToSignOut: () => void;
}

export const preferenceTitles = {
  language: { zh: '界面语言', lo: 'ພາສາສະແດງຜົນ' },
  theme: { zh: '主题外观', lo: 'ຮູບແບບ' },
} as const;

/** What each interface language calls itself. */
export const languageNames = { zh: '中文', lo: 'ພາສາລາວ' } as const;

export function settingsSections(
  { lang, session, learns, learningLanguage, themeName }: SettingsFacts,
  { navigate, signIn, choose, askToSignOut }: SettingsActions,
): readonly SettingsSection[] {
  // A language other than 'lo' gets the Chinese text.
  const text = (zh: string, lo: string) => (lang === 'lo' ? lo : zh);
  // Only this exact status counts: 'retryable', for one, gets the rows of a person who is signed
  // out.
  const signedIn = session.status === 'authenticated';
  // What the account learns comes first, whatever the session. With nothing known of it, a
  // signed-in account gives undefined and the row reads '—', so the device's language is not
  // passed off as the account's; signed out, a device set to 'zh' gives 'zh'.
  const shown = learns ?? (signedIn ? undefined : learningLanguage);
  // Holds the row's title and, under the code of the learned language, the text of the direction:
  // lang 'zh' with shown 'lo' reads 学老挝语.
  const direction = directionCopy[lang];

  // The arrays and rows are new on each call, so comparing them by identity always shows a change.
  return [
    {
      title: text('偏好设置', 'ຄວາມມັກ'),
      rows: [
        {
          key: 'game-learning-preferences',
          label: text('游戏学习方式', 'ວິທີຮຽນດ້ວຍເກມ'),
          hint: text('认读、拼写、手写与听力', 'ອ່ານ · ພິມ · ຂຽນ · ຟັງ'),
          action: () => navigate('LearningGamePreferences'),
        },
        {
          key: 'learning-direction',
          label: direction.title,
          value: shown ? direction[shown] : '—',
          hint: text('注册时选定，不能修改', 'ເລືອກຕອນລົງທະບຽນ ປ່ຽນບໍ່ໄດ້'),
          action: () => navigate('LanguageSelect', { returnTo: 'settings' }),
        },
        {
          key: 'interface-language',
          label: preferenceTitles.language[lang],
          value: languageNames[lang],
          action: () => choose('language'),
        },
        {
          key: 'theme',
          label: preferenceTitles.theme[lang],
          value: themeName,
          action: () => choose('theme'),
        },
      ],
    },
    {
      title: text('账号', 'ບັນຊີ'),
      rows: [
        {
          key: 'account-security',
          label: text('账号与安全', 'ບັນຊີ ແລະ ຄວາມປອດໄພ'),
          action: signedIn ? () => navigate('AccountSecurity') : signIn,
        },
        {
          key: 'social-management',
          label: text('社交管理', 'ຈັດການສັງຄົມ'),
          action: () => navigate('SocialMe', { section: 'management' }),
        },
      ],
    },
    {
      title: text('更多服务', 'ບໍລິການອື່ນ'),
      rows: [
        {
          key: 'dictionary-history',
          label: text('查词历史', 'ປະຫວັດຄົ້ນຄຳສັບ'),
          action: signedIn ? () => navigate('DictionaryHistory') : signIn,
        },
        {
          key: 'announcements',
          label: text('公告', 'ປະກາດ'),
          action: () => navigate('AnnouncementList'),
        },
        {
          key: 'help-appeals',
          label: text('帮助与申诉', 'ຊ່ວຍເຫຼືອ & ອຸທອນ'),
          action: () => navigate('AppealHelp'),
        },
        ...(signedIn
          ? [
              {
                key: 'logout',
                label: text('退出登录', 'ອອກຈາກລະບົບ'),
                action: askToSignOut,
              } as const,
            ]
          : []),
      ],
    },
  ];
}
