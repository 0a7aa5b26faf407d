/*
 * Draws the form for a first or a new password over a controller that holds both fields, the
 * running step and the outcome. Saving takes one of two ways: with the current password, or
 * through one of the login providers that the summary lists. An account without a password sees
 * neither the current field nor the plain save button, so the provider buttons are its only way.
 * Every field and button here closes while a save runs.
 */
import { useLayoutEffect, useRef } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';
import { useI18n } from '../../core/i18n/context';
import { fmt } from '../../core/i18n/languageProfile';
import { useController } from '../../core/state/useController';
import { useTheme } from '../../design/theme/ThemeProvider';
import { SPACING } from '../../design/tokens';
import { AppText } from '../../design/typography/AppText';
import { resolveAuthFeedback } from '../../startup/auth/authFeedback';
import { consumerCredentialApi } from '../../startup/identity/credentialApi';
import type { LoginProvider, PasswordCredentialSummary } from '../../startup/identity/schemas';
import { InlineFeedback } from '../../ui/states/InlineFeedback';
import { socialCredentials } from '../federated/socialCredentialsInstance';
import { CurrentPasswordInput } from '../kit/CurrentPasswordInput';
import { useAccountEditState } from '../kit/EditGuard';
import { isPassword, PASSWORD_MAX_LENGTH } from '../kit/inputRules';
import { ProviderMark } from '../kit/ProviderMark';
import { SecurityButton, SecurityInput } from '../kit/SecurityControls';
import { PROVIDER_NAMES } from '../login/loginCopy';
import { useInvalidateAccountReads } from '../reads/useAccountRead';
import { CheckLine, PanelCard, PasswordStatus, SectionLabel, StrengthMeter } from './PasswordParts';
import {
  createPasswordChange,
  mixesLettersAndDigits,
  type PasswordField,
  passwordFaults,
} from './passwordChange';
import { passwordCopy } from './passwordCopy';

interface PasswordPanelProps {
  readonly summary: PasswordCredentialSummary;
  readonly onForgotPassword: () => void;
}

/** Sets the first password or another one. */
export function PasswordPanel({ summary, onForgotPassword }: PasswordPanelProps) {
  const { lang } = useI18n();
  const invalidate = useInvalidateAccountReads();
  // One ref for all fields, filled by the callbacks below under the field's name. A field that
  // isn't mounted is null or absent, as 'current' is for an account without a password, and
  // focusing it does nothing.
  const inputs = useRef<Partial<Record<PasswordField, TextInput | null>>>({});
  const [state, form] = useController(
    () =>
      createPasswordChange({
        api: consumerCredentialApi,
        credentials: socialCredentials,
        invalidate,
        focus: (field) => inputs.current[field]?.focus(),
      }),
    [],
  );
  const { current, next, running } = state;

  const dirty = current !== '' || next !== '';
  const busy = running !== null;
  const setEditState = useAccountEditState();
  // Stands above the early return below, since React needs the same hooks in the same order on
  // every render.
  useLayoutEffect(() => setEditState({ dirty, busy }), [setEditState, dirty, busy]);

  const copy = passwordCopy[lang];
  const { has_password: hasPassword, reauth_providers: providers } = summary;
  // A dead end: no password to replace and no right to set one. An account that has a password
  // goes on to the form whatever `can_set_password` says.
  if (!hasPassword && !summary.can_set_password) {
    return (
      <View style={styles.blocks}>
        <PasswordStatus summary={summary} />
        <InlineFeedback tone="info" message={copy.impossible} />
      </View>
    );
  }

  // Worked out from the state on each render. A fault is a key of the copy and not a text, so its
  // message follows the language.
  const faults = passwordFaults(state);
  // `running` tells which way a save goes: 'current' for the plain button, otherwise the provider.
  // That one button shows the progress, while `busy` disables them all. The plain button passes
  // null to `save`, meaning that no provider takes part.
  return (
    <View style={styles.blocks}>
      <PasswordStatus summary={summary} />
      <PanelCard>
        {hasPassword ? (
          <>
            <SectionLabel symbol="verified_user" text={copy.identity} />
            <CurrentPasswordInput
              ref={(input) => {
                // The first `current` is React's, the second the name of the field. The braces
                // keep the callback from returning the input, as newer React takes a returned
                // value for a cleanup function.
                inputs.current.current = input;
              }}
              value={current}
              error={faults.current ? copy[faults.current] : undefined}
              editable={!busy}
              returnKeyType="next"
              submitBehavior="submit"
              onChangeText={(text) => form.type('current', text)}
              onSubmitEditing={() => inputs.current.next?.focus()}
            />
            <Divider />
          </>
        ) : null}
        <SectionLabel symbol="lock_reset" text={copy.choose}>
          {next ? <StrengthMeter password={next} /> : null}
        </SectionLabel>
        <SecurityInput
          ref={(input) => {
            // Also the target of the keyboard's "next" key in the field above, whose
            // `submitBehavior` keeps it from losing focus first, so the keyboard stays up.
            inputs.current.next = input;
          }}
          label={copy.next}
          helper={copy.nextHelper}
          value={next}
          error={faults.next ? copy[faults.next] : undefined}
          secureTextEntry
          autoComplete="new-password"
          autoCapitalize="none"
          autoCorrect={false}
          maxLength={PASSWORD_MAX_LENGTH}
          editable={!busy}
          returnKeyType="done"
          onChangeText={(text) => form.type('next', text)}
          onBlur={form.leaveNewPassword}
        />
        <View style={styles.lines}>
          <CheckLine met={isPassword(next)} text={copy.lengthRule} />
          <CheckLine met={mixesLettersAndDigits(next)} text={copy.mixRule} />
        </View>
        <InlineFeedback message={resolveAuthFeedback(state.error, lang)} />
        <InlineFeedback tone="info" message={resolveAuthFeedback(state.saved, lang)} />
        {hasPassword ? (
          <SecurityButton
            title={copy.save}
            loading={running === 'current'}
            disabled={busy}
            onPress={() => void form.save(null, lang)}
          />
        ) : null}
        <ProviderButtons
          providers={providers}
          isSecondary={hasPassword}
          running={running}
          onPress={(provider) => void form.save(provider, lang)}
        />
      </PanelCard>
      {hasPassword ? (
        <PanelCard>
          <SecurityButton
            tone="link"
            title={copy.forgot}
            disabled={busy}
            onPress={onForgotPassword}
            style={styles.forgot}
          />
        </PanelCard>
      ) : null}
    </View>
  );
}

interface ProviderButtonsProps {
  readonly providers: readonly LoginProvider[];
  /** Another button stands above and leads. */
  readonly isSecondary: boolean;
  /**
   * Wider than the list of providers, because it can also be 'current'. In that case no button
   * here shows progress, yet all are disabled.
   */
  readonly running: string | null;
  readonly onPress: (provider: LoginProvider) => void;
}

/**
 * At most one button leads the panel. Without a password, two providers give a primary button and
 * an outlined one. With a password both are outlined, as the save button above is the primary one.
 */
function ProviderButtons({ providers, isSecondary, running, onPress }: ProviderButtonsProps) {
  const { lang } = useI18n();
  const copy = passwordCopy[lang];
  // Asked on each render. A provider that isn't available keeps its button, disabled, and one note
  // below explains it for the whole list. An empty list gets no note, since `every` is true for
  // it.
  const isAvailable = (provider: LoginProvider) =>
    socialCredentials.availability(provider).available;
  return (
    <>
      {providers.map((provider, index) => (
        <SecurityButton
          key={provider}
          tone={isSecondary || index > 0 ? 'outline' : 'primary'}
          leadingIcon={<ProviderMark provider={provider} size={18} />}
          title={fmt(copy.saveWith, { provider: PROVIDER_NAMES[provider] })}
          loading={running === provider}
          disabled={running !== null || !isAvailable(provider)}
          onPress={() => onPress(provider)}
        />
      ))}
      {providers.every(isAvailable) ? null : (
        <AppText m3Role="bodySmall" colorVariant="secondary">
          {copy.providerMissing}
        </AppText>
      )}
    </>
  );
}

function Divider() {
  const { line } = useTheme().colors.semantic.mainTabs;
  // The colour depends on the theme, so it is set here and not in the static styles below.
  return <View style={[styles.divider, { backgroundColor: line }]} />;
}

const styles = StyleSheet.create({
  blocks: { gap: SPACING.lg },
  lines: { gap: SPACING.xs },
  divider: { height: 1 },
  forgot: { alignSelf: 'center' },
});
