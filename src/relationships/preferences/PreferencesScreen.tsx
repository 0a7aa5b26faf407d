/*
 * Reads the stored discovery preferences and hands them to a form inside a shell that is padded
 * away from the keyboard. The account is the key of the inner component, so a change of account
 * mounts it afresh and no form state passes from one account to the next. The form is mounted once
 * there are preferences to start from.
 */
import { KeyboardAvoidingView, StyleSheet } from 'react-native';
import { socialApi } from '../../social/api/socialApi';
import { ErrorNotice } from '../../social/kit/ErrorNotice';
import { Busy } from '../../social/kit/listStates';
import { Shell } from '../../social/kit/Shell';
import { useSocialText } from '../../social/kit/useSocialText';
import { useHeldData } from '../../social/queries/useHeldData';
import { useSocialAccount } from '../../social/queries/useSocialAccount';
import { useSocialQuery } from '../../social/queries/useSocialQuery';
import { PreferencesForm } from './PreferencesForm';

export function PreferencesScreen() {
  const t = useSocialText();
  const account = useSocialAccount();
  return (
    // The window does not shrink for the keyboard.
    <KeyboardAvoidingView behavior="padding" style={styles.fill}>
      <Shell settingsBackground testID="social-preferences" title={t('发现偏好', 'ຕັ້ງຄ່າຄົ້ນພົບ')}>
        <StoredPreferences key={account} />
      </Shell>
    </KeyboardAvoidingView>
  );
}

/**
 * Error and form do not exclude each other: a failed read with held data shows the notice above
 * the form.
 */
function StoredPreferences() {
  const read = useSocialQuery(['preferences'], socialApi.preferences);
  const stored = useHeldData(read);
  return (
    <>
      <ErrorNotice error={read.error} />
      {read.isPending && !stored && <Busy />}
      {stored && <PreferencesForm preferences={stored} />}
    </>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
