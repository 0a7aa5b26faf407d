import type { RefObject } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';
import { useI18n } from '../../core/i18n/context';
import { formatShortDateTime } from '../../core/i18n/formatDate';
import { fmt } from '../../core/i18n/languageProfile';
import { useStore } from '../../core/state/useController';
import { SPACING } from '../../design/tokens';
import { AppText } from '../../design/typography/AppText';
import { socialCredentials } from '../federated/socialCredentialsInstance';
import { CurrentPasswordInput } from '../kit/CurrentPasswordInput';
import { ProviderMark } from '../kit/ProviderMark';
import { SecurityButton } from '../kit/SecurityControls';
import { PROVIDER_NAMES } from '../login/loginCopy';
import type { AccountNumberRecord } from '../reads/accountApi';
import { Note } from './NumberTexts';
import type { NumberChange } from './numberChange';
import { numberCopy } from './numberCopy';

interface IdentityVerificationProps {
  readonly change: NumberChange;
  readonly target: string;
  readonly methods: AccountNumberRecord['verification_methods'];
  readonly passwordField: RefObject<TextInput | null>;
}

/** Asks who is there, and then whether the number shall really change. */
export function IdentityVerification({
  change,
  target,
  methods,
  passwordField,
}: IdentityVerificationProps) {
  const { lang } = useI18n();
  const { attempted, proof, running } = useStore(change);
  const copy = numberCopy[lang];
  return (
    <View style={styles.fields}>
      <AppText role="heading" m3Role="titleMedium" bold>
        {proof ? copy.verified : copy.verify}
      </AppText>
      {proof ? (
        <>
          <AppText aria-live="polite" m3Role="bodyLarge">
            {fmt(copy.confirm, {
              target,
              date: formatShortDateTime(Date.parse(proof.expires_at), lang),
            })}
          </AppText>
          {attempted ? <Note>{copy.unconfirmed}</Note> : null}
          <SecurityButton
            title={attempted ? copy.saveAgain : copy.save}
            loading={running !== null}
            onPress={() => void change.save()}
          />
        </>
      ) : (
        <Methods change={change} methods={methods} passwordField={passwordField} />
      )}
    </View>
  );
}

function Methods({ change, methods, passwordField }: Omit<IdentityVerificationProps, 'target'>) {
  const { lang } = useI18n();
  const { isPasswordMissing, password, running } = useStore(change);
  const copy = numberCopy[lang];
  const hasPassword = methods.includes('password');
  const providers = methods.filter((method) => method !== 'password');
  const isAvailable = (provider: (typeof providers)[number]) =>
    socialCredentials.availability(provider).available;
  return (
    <>
      {hasPassword ? (
        <>
          <CurrentPasswordInput
            ref={passwordField}
            value={password}
            error={isPasswordMissing ? copy.passwordMissing : undefined}
            editable={running === null}
            onChangeText={change.typePassword}
          />
          <SecurityButton
            title={copy.verifyPassword}
            loading={running === 'password'}
            disabled={running !== null}
            onPress={() => void change.verify('password', lang)}
          />
        </>
      ) : null}
      {hasPassword && providers.length > 0 ? (
        <AppText center m3Role="bodyMedium" colorVariant="secondary">
          {copy.orProvider}
        </AppText>
      ) : null}
      {providers.map((provider, index) => (
        <SecurityButton
          key={provider}
          tone={hasPassword || index > 0 ? 'outline' : 'primary'}
          leadingIcon={<ProviderMark provider={provider} />}
          title={fmt(copy.verifyProvider, { provider: PROVIDER_NAMES[provider] })}
          loading={running === provider}
          disabled={running !== null || !isAvailable(provider)}
          onPress={() => void change.verify(provider, lang)}
        />
      ))}
      {providers.every(isAvailable) ? null : <Note>{copy.providerMissing}</Note>}
    </>
  );
}

const styles = StyleSheet.create({ fields: { gap: SPACING.lg } });
