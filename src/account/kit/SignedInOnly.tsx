import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useAuth } from '../../startup/auth/AuthContext';
import { SignInButton } from './SignInButton';

interface SignedInOnlyProps {
  readonly children?: ReactNode;
  readonly style?: StyleProp<ViewStyle>;
}

/** While the session is being restored a form is out of reach, but keeps all that was typed. */
export function SignedInOnly({ children, style }: SignedInOnlyProps) {
  const { isAuthenticated } = useAuth();
  const { text } = useText();
  return (
    <>
      <View style={[style, !isAuthenticated && styles.away]}>{children}</View>
      {isAuthenticated ? null : <SignInButton title={text('登录', 'ເຂົ້າລະບົບ')} />}
    </>
  );
}

const styles = StyleSheet.create({ away: { display: 'none' } });
