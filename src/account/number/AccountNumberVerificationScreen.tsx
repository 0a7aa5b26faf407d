import { useFocusEffect } from '@react-navigation/native';
import {
  type ReactNode,
  type RefObject,
  useCallback,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';
import { toReadMessage } from '../../core/errors/messages';
import { useI18n } from '../../core/i18n/context';
import { useStore } from '../../core/state/useController';
import { SPACING } from '../../design/tokens';
import { AppText } from '../../design/typography/AppText';
import { useGoBack } from '../../navigation/back/useGoBack';
import { useRouteParams, useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { randomUuid } from '../../platform/crypto';
import { useAuth } from '../../startup/auth/AuthContext';
import { resolveAuthFeedback } from '../../startup/auth/authFeedback';
import { AppButton } from '../../ui/button/AppButton';
import { DelayedActivityIndicator } from '../../ui/states/DelayedActivityIndicator';
import { InlineFeedback } from '../../ui/states/InlineFeedback';
import { socialCredentials } from '../federated/socialCredentialsInstance';
import { AccountEditGuard, useAccountEditState } from '../kit/EditGuard';
import { SecurityButton } from '../kit/SecurityControls';
import { AccountSecurityLayout } from '../kit/SecurityLayout';
import { SignedInOnly } from '../kit/SignedInOnly';
import {
  type AccountNumberChangeResult,
  accountApi,
  accountNumberPattern,
} from '../reads/accountApi';
import { notifyAccountChanged } from '../reads/accountChanges';
import { useAccountNumber } from '../reads/useAccountNumber';
import { IdentityVerification } from './IdentityVerification';
import { NextChangeNote, Note, NumberText } from './NumberTexts';
import { createNumberChange, type NumberChange } from './numberChange';
import { numberCopy } from './numberCopy';

export function AccountNumberVerificationScreen() {
  const { dispatch } = useSocialNavigation();
  const goBack = useGoBack('AccountSecurity');
  const { accountNumber = '' } = useRouteParams('AccountNumberVerification');
  const { lang } = useI18n();
  return (
    <AccountEditGuard dispatch={dispatch}>
      <AccountSecurityLayout
        title={numberCopy[lang].verification}
        onBack={goBack}
        contentStyle={styles.blocks}
      >
        <SignedInOnly>
          <AccountNumberVerificationPanel target={accountNumber} onBack={goBack} />
        </SignedInOnly>
      </AccountSecurityLayout>
    </AccountEditGuard>
  );
}

interface AccountNumberVerificationPanelProps {
  /** The number that the account is to get. */
  readonly target: string;
  readonly onBack: () => void;
}

function AccountNumberVerificationPanel({ target, onBack }: AccountNumberVerificationPanelProps) {
  const { lang } = useI18n();
  const { account, error, owner } = useAccountNumber();
  const passwordField = useRef<TextInput>(null);
  const isValid = useSameSession(owner) && accountNumberPattern.test(target);
  const change = useNumberChange(target, isValid, passwordField);
  const { message, proof, result, running } = useStore(change);
  const busy = running !== null;
  const setEditState = useAccountEditState();
  useLayoutEffect(() => setEditState({ dirty: false, busy }), [setEditState, busy]);

  if (isValid && result) return <Success result={result} onDone={onBack} />;

  const copy = numberCopy[lang];
  const isAllowed = account?.can_change && account.verification_methods.length > 0;
  let body: ReactNode = null;
  if (!isValid) body = <InlineFeedback message={copy.startAgain} />;
  else if (!account) body = error ? null : <DelayedActivityIndicator networkRead />;
  else if (!isAllowed && !proof) body = <InlineFeedback tone="info" message={copy.notNow} />;
  else {
    body = (
      <IdentityVerification
        change={change}
        target={target}
        methods={account.verification_methods}
        passwordField={passwordField}
      />
    );
  }
  return (
    <View style={styles.blocks}>
      <View style={styles.lines}>
        <Note>{copy.becomes}</Note>
        <NumberText>{target}</NumberText>
        <Note>{copy.twoSteps}</Note>
      </View>
      {body}
      <InlineFeedback
        message={resolveAuthFeedback(message, lang) || (error && toReadMessage(error, lang))}
      />
      <AppButton
        variant="text"
        title={copy.back}
        disabled={busy}
        onPress={() => {
          change.reset();
          onBack();
        }}
        style={styles.back}
      />
    </View>
  );
}

/** Whether the account and the session are those for which the panel was opened. */
function useSameSession(owner: string | null): boolean {
  const { service } = useAuth();
  const generation = service.getGeneration();
  const [opened] = useState({ owner, generation });
  return owner !== null && owner === opened.owner && generation === opened.generation;
}

function useNumberChange(
  target: string,
  isValid: boolean,
  passwordField: RefObject<TextInput | null>,
): NumberChange {
  const { service } = useAuth();
  const change = useMemo(
    () =>
      createNumberChange(target, {
        api: accountApi,
        credentials: socialCredentials,
        getGeneration: service.getGeneration,
        newKey: randomUuid,
        notifyChanged: notifyAccountChanged,
        focusPassword: () => passwordField.current?.focus(),
      }),
    [target, service, passwordField],
  );
  // Nothing that was typed or proved outlives the visit or the session.
  useFocusEffect(
    useCallback(() => {
      if (!isValid) return undefined;
      change.reset();
      return change.reset;
    }, [change, isValid]),
  );
  return change;
}

interface SuccessProps {
  readonly result: AccountNumberChangeResult;
  readonly onDone: () => void;
}

function Success({ result, onDone }: SuccessProps) {
  const { lang } = useI18n();
  const copy = numberCopy[lang];
  return (
    <View style={styles.blocks}>
      <View style={styles.lines}>
        <AppText aria-live="polite" m3Role="titleMedium" bold>
          {result.changed ? copy.succeeded : copy.notChanged}
        </AppText>
        <NumberText>{result.account_number}</NumberText>
        <NextChangeNote time={result.next_change_at} />
      </View>
      <SecurityButton title={copy.done} onPress={onDone} />
    </View>
  );
}

const styles = StyleSheet.create({
  blocks: { gap: SPACING.xl },
  lines: { gap: SPACING.xs },
  back: { alignSelf: 'center' },
});
