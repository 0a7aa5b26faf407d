import { KeyboardAvoidingView, StyleSheet } from 'react-native';
import { socialApi } from '../../social/api/socialApi';
import { ErrorNotice } from '../../social/kit/ErrorNotice';
import { Busy } from '../../social/kit/listStates';
import { Shell } from '../../social/kit/Shell';
import { useSocialText } from '../../social/kit/useSocialText';
import { useSocialAccount } from '../../social/queries/useSocialAccount';
import { useSocialQuery } from '../../social/queries/useSocialQuery';
import { PreferencesForm } from './PreferencesForm';

export function PreferencesScreen() {
  const t = useSocialText();
  const account = useSocialAccount();
  const { data, error, isPending } = useSocialQuery(['preferences'], socialApi.preferences);
  return (
    // The window does not shrink for the keyboard.
    <KeyboardAvoidingView behavior="padding" style={styles.fill}>
      <Shell settingsBackground testID="social-preferences" title={t('发现偏好', 'ຕັ້ງຄ່າຄົ້ນພົບ')}>
        <ErrorNotice error={error} />
        {isPending && <Busy />}
        {data && <PreferencesForm key={`${account}:${data.version}`} preferences={data} />}
      </Shell>
    </KeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
