import { Fragment, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaInsetsContext, useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useAuth } from '../../startup/auth/AuthContext';
import { RestoreNotice } from '../../startup/auth/RestoreNotice';
import { useGameOwner } from '../api/useGameWrite';
import { LoginPrompt } from './LoginPrompt';

/**
 * Asks to sign in when nobody is. While a session is restored, its page stays with the input and the
 * unconfirmed write, and says why nothing can be sent.
 */
export function SignedInOnly({ children }: { readonly children: (account: string) => ReactNode }) {
  const { account } = useGameOwner();
  const interrupted = useAuth().session.status === 'retryable';
  const insets = useSafeAreaInsets();
  const { courseUi } = useTheme().colors.semantic;
  if (account === null) return <LoginPrompt />;
  return (
    <View style={styles.fill}>
      {interrupted && (
        <View
          style={[styles.notice, { paddingTop: insets.top + 8, backgroundColor: courseUi.canvas }]}
        >
          <RestoreNotice />
        </View>
      )}
      {/* The notice has kept clear of the status bar already. */}
      <SafeAreaInsetsContext value={interrupted ? { ...insets, top: 0 } : insets}>
        <Fragment key={account}>{children(account)}</Fragment>
      </SafeAreaInsetsContext>
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 }, notice: { paddingHorizontal: 16 } });
