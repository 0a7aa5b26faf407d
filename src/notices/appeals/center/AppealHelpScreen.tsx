/*
 * Shows a short introduction to appeals and a row that leads to the appeal center. It reads no
 * appeal data and keeps no state.
 */
import Headset from 'lucide-react-native/icons/headset';
import Info from 'lucide-react-native/icons/info';
import { useGoBack } from '../../../navigation/back/useGoBack';
import { useSocialNavigation } from '../../../navigation/entries/useSocialNavigation';
import { SettingsListScreen, SettingsListSection } from '../../../ui/settings/SettingsList';
import { SettingsListRow } from '../../../ui/settings/SettingsListRow';
import { useAppealCopy } from '../appealCopy';

export function AppealHelpScreen() {
  const copy = useAppealCopy();
  const navigation = useSocialNavigation();
  const goBack = useGoBack();
  // The first row has no onPress and only informs; the second is the way on. They sit in separate
  // sections, of which just the top one is marked first.
  return (
    <SettingsListScreen title={copy.help} onBack={goBack}>
      <SettingsListSection first>
        <SettingsListRow Icon={Info} label={copy.help} hint={copy.helpIntro} />
      </SettingsListSection>
      <SettingsListSection>
        <SettingsListRow
          Icon={Headset}
          label={copy.helpAction}
          testID="appeal-help-open"
          onPress={() => navigation.navigate('AppealCenter')}
        />
      </SettingsListSection>
    </SettingsListScreen>
  );
}
