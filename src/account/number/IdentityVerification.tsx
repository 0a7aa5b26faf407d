import { type RefObject, useSyncExternalStore } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';
import { useI18n } from '../../core/i18n/context';
import { formatShortDateTime } from '../../core/i18n/formatDate';
import { fmt } from '../../core/i18n/languageProfile';
import { SPACING } from '../../design/tokens';
import { AppText } from '../../design/typography/AppText';
import { socialCredentials } from '../federated/socialCredentialsInstance';
import { PASSWORD_MAX_LENGTH } from '../kit/inputRules';
import { SecurityButton, SecurityInput } from '../kit/SecurityControls';
import { PROVIDER_NAMES } from '../login/loginCopy';
import type { AccountNumberRecord } from '../reads/accountApi';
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
  const { attempted, busy, proof } = useSyncExternalStore(change.subscribe, change.getSnapshot);
  const copy = numberCopy[lang];
  const isLao = lang === 'lo';
  return (
    <View style={styles.fields}>
      <AppText role="heading" m3Role="titleMedium" bold isLao={isLao}>
        {proof ? copy.verified : copy.verify}
      </AppText>
      {proof ? (
        <>
          <AppText aria-live="polite" m3Role="bodyLarge" isLao={isLao}>
            {fmt(copy.confirm, {
              target,
              date: formatShortDateTime(Date.parse(proof.expires_at), lang),
            })}
          </AppText>
          {attempted ? (
            <AppText m3Role="bodyMedium" colorVariant="secondary" isLao={isLao}>
              {copy.unconfirmed}
            </AppText>
          ) : null}
          <SecurityButton
            title={attempted ? copy.saveAgain : copy.save}
            isLao={isLao}
            loading={busy}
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
  const { busy, isPasswordMissing, password } = useSyncExternalStore(
    change.subscribe,
    change.getSnapshot,
  );
  const copy = numberCopy[lang];
  const isLao = lang === 'lo';
  const hasPassword = methods.includes('password');
  const providers = methods.filter((method) => method !== 'password');
  const isAvailable = (provider: (typeof providers)[number]) =>
    socialCredentials.availability(provider).available;
  return (
    <>
      {hasPassword ? (
        <>
          <SecurityInput
            ref={passwordField}
            label={copy.password}
            value={password}
            error={isPasswordMissing ? copy.passwordMissing : undefined}
            secureTextEntry
            autoComplete="current-password"
            autoCapitalize="none"
            autoCorrect={false}
            maxLength={PASSWORD_MAX_LENGTH}
            editable={!busy}
            onChangeText={change.typePassword}
          />
          <SecurityButton
            title={copy.verifyPassword}
            isLao={isLao}
            loading={busy}
            onPress={() => void change.verify('password', lang)}
          />
        </>
      ) : null}
      {hasPassword && providers.length > 0 ? (
        <AppText center m3Role="bodyMedium" colorVariant="secondary" isLao={isLao}>
          {copy.orProvider}
        </AppText>
      ) : null}
      {providers.map((provider, index) => (
        <SecurityButton
          key={provider}
          tone={hasPassword || index > 0 ? 'outline' : 'primary'}
          title={fmt(copy.verifyProvider, { provider: PROVIDER_NAMES[provider] })}
          isLao={isLao}
          loading={busy}
          disabled={!isAvailable(provider)}
          onPress={() => void change.verify(provider, lang)}
        />
      ))}
      {providers.every(isAvailable) ? null : (
        <AppText m3Role="bodyMedium" colorVariant="secondary" isLao={isLao}>
          {copy.providerMissing}
        </AppText>
      )}
    </>
  );
}

const styles = StyleSheet.create({ fields: { gap: SPACING.lg } });
