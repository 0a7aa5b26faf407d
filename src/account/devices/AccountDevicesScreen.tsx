import { useI18n } from '../../core/i18n/context';
import { useFeedback } from '../../design/feedback/useFeedback';
import { AppText } from '../../design/typography/AppText';
import { useGoBack } from '../../navigation/back/useGoBack';
import { authCopy } from '../../startup/auth/authCopy';
import { SettingsListScreen, SettingsListSection } from '../../ui/settings/SettingsList';
import { SettingsListRow } from '../../ui/settings/SettingsListRow';
import { settingsListStyles } from '../../ui/settings/settingsListStyles';
import { InlineFeedback } from '../../ui/states/InlineFeedback';
import { SignedInOnly } from '../kit/SignedInOnly';
import { AccountSecurityDialog } from './AccountSecurityDialog';
import { DeviceRow } from './DeviceRow';
import { revocationQuestion } from './deviceRows';
import { useDevices } from './useDevices';

/** Where the account is signed in, with a way to end that. */
export function AccountDevicesScreen() {
  const { lang } = useI18n();
  const goBack = useGoBack('AccountSecurity');
  const copy = authCopy[lang];
  return (
    <SettingsListScreen title={copy.devices} onBack={goBack}>
      <SignedInOnly title={copy.title}>
        <DeviceList />
      </SignedInOnly>
    </SettingsListScreen>
  );
}

function DeviceList() {
  const { lang } = useI18n();
  const feedback = useFeedback();
  const { devices, current, busy, error, target, ask, confirm, dismiss } = useDevices();
  const copy = authCopy[lang];
  const note = devices ? (devices.length === 0 && !busy ? copy.empty : '') : copy.loading;
  return (
    <>
      <SettingsListSection first title={copy.devices} leadingWidth={0}>
        {note && !error ? (
          <AppText m3Role="bodyMedium" colorVariant="secondary" style={settingsListStyles.listNote}>
            {note}
          </AppText>
        ) : null}
        {devices?.map((device) => (
          <DeviceRow
            key={device.installation_id}
            device={device}
            current={current}
            busy={busy}
            onRevoke={() => ask(device.installation_id)}
          />
        ))}
      </SettingsListSection>
      <SettingsListSection leadingWidth={0}>
        <SettingsListRow
          label={copy.signOutAll}
          chevron={false}
          disabled={busy}
          onPress={() => ask('all')}
        />
      </SettingsListSection>
      <InlineFeedback message={target ? '' : error} />
      <AccountSecurityDialog
        {...revocationQuestion(target ?? '', devices ?? [], current, lang)}
        open={target !== null}
        cancelLabel={copy.cancel}
        busy={busy}
        error={error}
        onCancel={dismiss}
        onConfirm={async () => {
          if (await confirm()) feedback.success(copy.done);
        }}
      />
    </>
  );
}
