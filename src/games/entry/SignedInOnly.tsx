import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ReadVisibilityProvider } from '../../core/query';
import { useAccount } from '../../startup/auth/useAccountScope';
import { useGameOwner } from '../api/useGameWrite';
import { LoginPrompt } from './LoginPrompt';

/**
 * Asks to sign in while nobody is. What was open before a token's renewal failed waits unseen, with
 * its input and its unconfirmed write; another account gets its own.
 */
export function SignedInOnly({ children }: { readonly children: (account: string) => ReactNode }) {
  const { account: signedIn } = useGameOwner();
  const account = useAccount();
  const [openedBy, setOpenedBy] = useState(signedIn);
  if (signedIn && signedIn !== openedBy) setOpenedBy(signedIn);
  return (
    <>
      {account && account === openedBy && (
        <View key={account} style={signedIn ? styles.shown : styles.waiting}>
          <ReadVisibilityProvider enabled={signedIn !== null}>
            {children(account)}
          </ReadVisibilityProvider>
        </View>
      )}
      {!signedIn && <LoginPrompt />}
    </>
  );
}

const styles = StyleSheet.create({ shown: { flex: 1 }, waiting: { display: 'none' } });
