import { StyleSheet, View } from 'react-native';
import { useI18n } from '../../core/i18n/context';
import { fmt } from '../../core/i18n/languageProfile';
import { AppText } from '../../design/typography/AppText';
import type { LoginProvider } from '../../startup/identity/schemas';
import type { FederatedState, PasswordProof } from '../federated/federatedLogin';
import { socialCredentials } from '../federated/socialCredentialsInstance';
import { FeedbackMessage } from '../kit/FeedbackMessage';
import { ProviderMark } from '../kit/ProviderMark';
import { SecurityButton } from '../kit/SecurityControls';
import { AccountSecurityLayout } from '../kit/SecurityLayout';
import { loginCopy, PROVIDER_NAMES } from './loginCopy';
import { PasswordLoginForm } from './PasswordLoginForm';

interface LinkChoiceViewProps {
  readonly choice: NonNullable<FederatedState['choice']>;
  readonly provider: LoginProvider;
  readonly busy: boolean;
  readonly error: string;
  readonly onCancel: () => void;
  readonly onHaveAccount: () => void;
  readonly onCreateAccount: () => void;
  /** Without a password the other provider is asked. */
  readonly onAuthenticate: (proof?: PasswordProof) => Promise<void>;
}

/** For somebody whose Google or Facebook no account knows: a new account, or one they have? */
export function LinkChoiceView({
  choice,
  provider,
  busy,
  error,
  onCancel,
  onHaveAccount,
  onCreateAccount,
  onAuthenticate,
}: LinkChoiceViewProps) {
  const { lang } = useI18n();
  const copy = loginCopy[lang];
  const name = PROVIDER_NAMES[provider];
  const other = provider === 'google' ? 'facebook' : 'google';
  const isNew = choice === 'choose';
  return (
    <AccountSecurityLayout title={isNew ? name : copy.existingTitle} onBack={onCancel}>
      <View style={styles.column}>
        <AppText m3Role="bodyLarge">
          {fmt(isNew ? copy.notLinked : copy.existingNote, { provider: name })}
        </AppText>
        {isNew ? (
          <>
            <SecurityButton title={copy.haveAccount} onPress={onHaveAccount} />
            <SecurityButton tone="outline" title={copy.createAccount} onPress={onCreateAccount} />
          </>
        ) : (
          <>
            <SecurityButton
              tone="outline"
              title={fmt(copy.signInWith, { provider: PROVIDER_NAMES[other] })}
              leadingIcon={<ProviderMark provider={other} />}
              disabled={busy || !socialCredentials.availability(other).available}
              onPress={() => void onAuthenticate()}
            />
            {/* It tells nobody that it submits: it may be gone before it could say that it is done. */}
            <PasswordLoginForm disabled={busy} onSubmit={onAuthenticate} />
          </>
        )}
        <FeedbackMessage message={error} />
      </View>
    </AccountSecurityLayout>
  );
}

const styles = StyleSheet.create({ column: { gap: 20 } });
