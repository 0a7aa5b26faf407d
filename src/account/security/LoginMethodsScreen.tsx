import { useFocusEffect } from '@react-navigation/native';
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useI18n } from '../../core/i18n/context';
import { useStore } from '../../core/state/useController';
import { SPACING } from '../../design/tokens';
import { AppText } from '../../design/typography/AppText';
import { useGoBack } from '../../navigation/back/useGoBack';
import { useAuth } from '../../startup/auth/AuthContext';
import { resolveAuthFeedback } from '../../startup/auth/authFeedback';
import { allowNewLoginLinks, loginMethodApi } from '../../startup/identity/loginMethodApi';
import type { LoginMethodSummary } from '../../startup/identity/schemas';
import { AppButton } from '../../ui/button/AppButton';
import { InlineFeedback } from '../../ui/states/InlineFeedback';
import { socialCredentials } from '../federated/socialCredentialsInstance';
import { ProviderMark } from '../kit/ProviderMark';
import { AccountSecurityLayout } from '../kit/SecurityLayout';
import { SignedInOnly } from '../kit/SignedInOnly';
import { PROVIDER_NAMES } from '../login/loginCopy';
import { useAccountRead, useInvalidateAccountReads } from '../reads/useAccountRead';
import { createLoginMethods, type LoginMethods } from './loginMethods';
import { loginMethodsCopy } from './loginMethodsCopy';
import { VerificationArea } from './VerificationArea';

const PROVIDERS = ['google', 'facebook'] as const;

/** Google and Facebook as ways into the account: add one, remove one. */
export function LoginMethodsScreen() {
  const goBack = useGoBack('MainTabs');
  const { lang } = useI18n();
  const { service } = useAuth();
  const { data, error } = useAccountRead('login-methods', loginMethodApi.read);
  const invalidate = useInvalidateAccountReads();
  const methods = useMemo(
    () =>
      createLoginMethods({
        api: loginMethodApi,
        credentials: socialCredentials,
        session: service,
        invalidate,
      }),
    [service, invalidate],
  );
  useFocusEffect(methods.enter);
  const { operation, proof, message, succeeded } = useStore(methods);

  const copy = loginMethodsCopy[lang];
  const accountNumber = proof?.account_number ?? data?.account_number;
  return (
    <AccountSecurityLayout title={copy.title} onBack={goBack} contentStyle={styles.blocks}>
      <AppText m3Role="bodyLarge">
        {accountNumber
          ? `${copy.account} · ${accountNumber}`
          : error
            ? copy.unreadable
            : copy.loading}
      </AppText>
      <SignedInOnly>
        {operation ? (
          <Operation methods={methods} summary={data} />
        ) : data ? (
          <ProviderList methods={methods} summary={data} />
        ) : null}
      </SignedInOnly>
      <InlineFeedback
        tone={succeeded ? 'success' : 'error'}
        message={resolveAuthFeedback(message, lang)}
      />
    </AccountSecurityLayout>
  );
}

interface ProviderListProps {
  readonly methods: LoginMethods;
  readonly summary: LoginMethodSummary;
}

function ProviderList({ methods, summary }: ProviderListProps) {
  const { lang } = useI18n();
  const copy = loginMethodsCopy[lang];
  return (
    <View style={styles.actions}>
      {PROVIDERS.map((provider) => {
        const isLinked = summary.providers.includes(provider);
        if (!isLinked && !allowNewLoginLinks) return null;
        return (
          <AppButton
            key={provider}
            variant="outlined"
            leadingIcon={<ProviderMark provider={provider} />}
            title={`${PROVIDER_NAMES[provider]} · ${isLinked ? copy.manage : copy.add}`}
            onPress={() => methods.choose({ kind: isLinked ? 'unlink' : 'link', provider })}
          />
        );
      })}
    </View>
  );
}

interface OperationProps {
  readonly methods: LoginMethods;
  readonly summary: LoginMethodSummary | undefined;
}

function Operation({ methods, summary }: OperationProps) {
  const { lang } = useI18n();
  const { operation, proof, busy } = useStore(methods);
  if (!operation) return null;
  const copy = loginMethodsCopy[lang];
  const { kind, provider } = operation;
  return (
    <View style={styles.actions}>
      <AppText role="heading" m3Role="titleMedium" bold>
        {`${copy[kind]} ${PROVIDER_NAMES[provider]}`}
      </AppText>
      {kind === 'link' && provider === 'google' ? (
        <AppText m3Role="bodyMedium" colorVariant="secondary">
          {copy.googleNote}
        </AppText>
      ) : null}
      {proof ? (
        <AppButton title={copy.confirm} disabled={busy} onPress={methods.confirm} />
      ) : summary ? (
        <VerificationArea methods={methods} operation={operation} summary={summary} />
      ) : null}
      <AppButton
        variant="text"
        title={copy.cancel}
        disabled={busy}
        onPress={methods.giveUp}
        style={styles.cancel}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  blocks: { gap: SPACING.xl },
  actions: { gap: SPACING.md },
  cancel: { alignSelf: 'center' },
});
