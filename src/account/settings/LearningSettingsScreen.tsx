/*
 * Draws the main settings page and the two overlays that open from it. The outer component
 * supplies navigation callbacks that stay the same and holds back the first drawing if the page
 * isn't in focus; the memoized content gets its rows from `settingsSections` and gives them icons.
 * The actions it hands over navigate, ask for sign-in, open the preference sheet or open the
 * sign-out dialog. The content owns the open state of both overlays, while `useSignOut` tracks a
 * running or failed sign-out.
 */
import BookOpen from 'lucide-react-native/icons/book-open';
import GraduationCap from 'lucide-react-native/icons/graduation-cap';
import Headset from 'lucide-react-native/icons/headset';
import Languages from 'lucide-react-native/icons/languages';
import LogOut from 'lucide-react-native/icons/log-out';
import Megaphone from 'lucide-react-native/icons/megaphone';
import Palette from 'lucide-react-native/icons/palette';
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import ShieldUser from 'lucide-react-native/icons/shield-user';
import { memo, useDeferredValue, useMemo, useState } from 'react';
import { useI18n } from '../../core/i18n/context';
import { useLatest } from '../../core/state/useLatest';
import { useTheme } from '../../design/theme/ThemeProvider';
import {
  type RootNavigation,
  useSocialNavigation,
} from '../../navigation/entries/useSocialNavigation';
import { useAuth } from '../../startup/auth/AuthContext';
import { useLearntLanguage } from '../../startup/auth/useAccountScope';
import { useSignInRequest } from '../../startup/auth/useSignInRequest';
import { SettingsListScreen, SettingsListSection } from '../../ui/settings/SettingsList';
import { SettingsListRow, type SettingsListRowProps } from '../../ui/settings/SettingsListRow';
import { LogoutConfirmationDialog } from './LogoutConfirmationDialog';
import { SettingsPreferenceSheet } from './SettingsPreferenceSheet';
import { type Preference, type SettingsRowKey, settingsSections } from './settingsRows';
import { useSignOut } from './useSignOut';

/**
 * A key added to `SettingsRowKey` without an icon here fails the type check.
 */
const ICONS: Readonly<Record<SettingsRowKey, NonNullable<SettingsListRowProps['Icon']>>> = {
  'game-learning-preferences': GraduationCap,
  'learning-direction': GraduationCap,
  'interface-language': Languages,
  theme: Palette,
  'account-security': ShieldCheck,
  'social-management': ShieldUser,
  'dictionary-history': BookOpen,
  announcements: Megaphone,
  'help-appeals': Headset,
  logout: LogOut,
};

const SIGN_OUT_FAILED = { zh: '退出失败，请重试', lo: 'ບໍ່ສາມາດອອກໄດ້. ລອງໃໝ່.' } as const;

export function LearningSettingsScreen() {
  const navigation = useSocialNavigation();
  // The callbacks below read this at the time of a press, so they can stay the same objects and
  // still reach the latest navigation.
  const current = useLatest(navigation);
  // The list is large, and may be drawn before it is shown: no change of navigation redraws it.
  const callbacks = useMemo(
    () => ({
      navigate: ((...target: Parameters<RootNavigation['navigate']>) =>
        current.current.navigate(...target)) as RootNavigation['navigate'],
      goBack() {
        // With no page to go back to, the main tabs open instead, so the back button still leads
        // somewhere.
        if (current.current.canGoBack()) current.current.goBack();
        else current.current.navigate('MainTabs');
      },
    }),
    [],
  );
  // Mounted ahead of its use, it is drawn in slices that give way to the person.
  const isDrawn = useDeferredValue(true, navigation.isFocused());
  // The initial value counts for the first drawing alone: in focus it is true and the list appears
  // at once; otherwise null is returned until the deferred drawing.
  return isDrawn ? <LearningSettingsContent {...callbacks} /> : null;
}

interface LearningSettingsContentProps {
  readonly navigate: RootNavigation['navigate'];
  readonly goBack: () => void;
}

/**
 * `memo` skips a redraw when the parent draws again with equal props, which holds because
 * `useMemo` keeps both callbacks. A change in a context used inside still causes one.
 */
export const LearningSettingsContent = memo(function LearningSettingsContent({
  navigate,
  goBack,
}: LearningSettingsContentProps) {
  const { lang, learningLanguage } = useI18n();
  const { theme } = useTheme();
  const { session } = useAuth();
  const learns = useLearntLanguage();
  const [preference, setPreference] = useState<Preference>('language');
  // Kept apart from `preference`, so the sheet retains its title and options while it closes.
  const [isChoosing, setChoosing] = useState(false);
  const [isLeaving, setLeaving] = useState(false);
  const { busy, failed, forgetFailure, signOut } = useSignOut();
  const signIn = useSignInRequest();

  const sections = settingsSections(
    { lang, session, learns, learningLanguage, themeName: theme.name },
    {
      navigate,
      signIn,
      choose(wanted) {
        setPreference(wanted);
        setChoosing(true);
      },
      askToSignOut: () => setLeaving(true),
    },
  );
  return (
    <>
      <SettingsListScreen title={lang === 'lo' ? 'ການຕັ້ງຄ່າ' : '设置'} onBack={goBack}>
        {sections.map(({ title, rows }, index) => (
          // Not the title, which changes with the language: the row just pressed would lose the focus.
          <SettingsListSection key={rows[0]?.key} title={title} first={index === 0}>
            {rows.map(({ key, action, ...texts }) => (
              <SettingsListRow
                key={key}
                {...texts}
                Icon={ICONS[key]}
                pressBackground={key !== 'interface-language' && key !== 'theme'}
                onPress={action}
                testID={`settings-${key}`}
              />
            ))}
          </SettingsListSection>
        ))}
      </SettingsListScreen>
      <SettingsPreferenceSheet
        preference={preference}
        open={isChoosing}
        onClose={() => setChoosing(false)}
      />
      <LogoutConfirmationDialog
        open={isLeaving}
        busy={busy}
        error={failed ? SIGN_OUT_FAILED[lang] : ''}
        onCancel={() => {
          setLeaving(false);
          // Without this, the old failure text would greet the person when the dialog is next
          // opened.
          forgetFailure();
        }}
        onConfirm={async () => {
          // The dialog stays open unless the sign-out succeeds, so a failure can be shown in it.
          if (await signOut()) setLeaving(false);
        }}
      />
    </>
  );
});
