import { useI18n } from '../../core/i18n/context';
import { useStore } from '../../core/state/useController';
import { AppText } from '../../design/typography/AppText';
import type { LoginMethodSummary, LoginProvider } from '../../startup/identity/schemas';
import { AppButton } from '../../ui/button/AppButton';
import { socialCredentials } from '../federated/socialCredentialsInstance';
import { CurrentPasswordInput } from '../kit/CurrentPasswordInput';
import { ProviderMark } from '../kit/ProviderMark';
import { PROVIDER_NAMES } from '../login/loginCopy';
import { type LoginMethods, type MethodOperation, waysToVerify } from './loginMethods';
import { loginMethodsCopy } from './loginMethodsCopy';

interface VerificationAreaProps {
  readonly methods: LoginMethods;
  readonly operation: MethodOperation;
  readonly summary: LoginMethodSummary;
}

/** Leads to the proof that the operation needs. */
export function VerificationArea({ methods, operation, summary }: VerificationAreaProps) {
  const { lang } = useI18n();
  const state = useStore(methods);
  const { busy, password } = state;
  const copy = loginMethodsCopy[lang];

  const providerButton = (
    provider: LoginProvider,
    verb: string,
    method: LoginProvider | null = null,
  ) => (
    <AppButton
      key={provider}
      variant="outlined"
      leadingIcon={<ProviderMark provider={provider} />}
      title={`${verb} ${PROVIDER_NAMES[provider]}`}
      disabled={busy || !socialCredentials.availability(provider).available}
      // No promise: a person may take long with the provider, and the button must not call that slow.
      onPress={() => void methods.prepare(method, lang)}
    />
  );

  const ways = waysToVerify(operation, state, summary);
  if (!ways) return providerButton(operation.provider, copy.goOn);
  return (
    <>
      <AppText m3Role="bodyLarge">
        {ways.password || ways.providers.length > 0 ? copy.verifyFirst : copy.nothingLeft}
      </AppText>
      {ways.providers.map((provider) => providerButton(provider, copy.verify, provider))}
      {ways.password ? (
        <>
          <CurrentPasswordInput
            value={password}
            editable={!busy}
            onChangeText={methods.typePassword}
          />
          <AppButton
            title={copy.verifyPassword}
            disabled={busy || !password}
            onPress={() => methods.prepare('password', lang)}
          />
        </>
      ) : null}
    </>
  );
}
