import { useI18n } from '../../core/i18n/context';
import { useGoBack } from '../../navigation/back/useGoBack';
import { openConfiguredTab } from '../../navigation/entries/openTabs';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { authCopy } from '../../startup/auth/authCopy';
import { consumerCredentialApi, readContactMethods } from '../../startup/identity/credentialApi';
import { SettingsListScreen, SettingsListSection } from '../../ui/settings/SettingsList';
import { SettingsListRow } from '../../ui/settings/SettingsListRow';
import { InlineFeedback } from '../../ui/states/InlineFeedback';
import { SignedInOnly } from '../kit/SignedInOnly';
import { useAccountNumber } from '../reads/useAccountNumber';
import { useAccountRead } from '../reads/useAccountRead';
import { useSignOut } from '../settings/useSignOut';
import { securitySections } from './securityRows';

/** Everything that keeps an account safe, each behind a row. */
export function AccountSecurityScreen() {
  const { lang } = useI18n();
  const copy = authCopy[lang];
  const goBack = useGoBack((navigation) => openConfiguredTab(navigation, 'profile'));
  return (
    <SettingsListScreen title={copy.security} onBack={goBack}>
      <SignedInOnly title={copy.title}>
        <SecurityList />
      </SignedInOnly>
    </SettingsListScreen>
  );
}

function SecurityList() {
  const { navigate } = useSocialNavigation();
  const { lang } = useI18n();
  const { account, error } = useAccountNumber();
  const credentials = useAccountRead('credentials', consumerCredentialApi.summary);
  const contacts = useAccountRead('contacts', readContactMethods);
  const { busy, failed, signOut } = useSignOut();

  const sections = securitySections(
    { lang, number: { data: account, error }, credentials, contacts, isSigningOut: busy },
    navigate,
    () => void signOut(),
  );
  return (
    <>
      {sections.map(({ title, rows }, index) => (
        <SettingsListSection key={title} title={title} first={index === 0} leadingWidth={0}>
          {rows.map(({ key, action, ...row }) => (
            <SettingsListRow key={key} {...row} onPress={action} testID={`security-${key}`} />
          ))}
        </SettingsListSection>
      ))}
      <InlineFeedback message={failed ? authCopy[lang].genericError : ''} />
    </>
  );
}
