/*
 * Draws the e-mail form over a controller that holds the typed address, the code, the running step
 * and any error. While `pending` is empty, the address can be typed. Once it holds an address,
 * that field closes and the code field opens, with a way back through `editAddress`. Sending,
 * verifying and removing share one cooldown, which the panel passes to the controller. The removal
 * dialog reads the same controller, so both show one state.
 */
import { useLayoutEffect, useRef } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';
import { useI18n } from '../../core/i18n/context';
import { fmt } from '../../core/i18n/languageProfile';
import { useController, useStore } from '../../core/state/useController';
import { SPACING } from '../../design/tokens';
import { AppText } from '../../design/typography/AppText';
import { openUrl } from '../../platform/links';
import { resolveAuthFeedback } from '../../startup/auth/authFeedback';
import { consumerCredentialApi } from '../../startup/identity/credentialApi';
import type { PasswordCredentialSummary } from '../../startup/identity/schemas';
import { AppButton } from '../../ui/button/AppButton';
import { ConfirmDialog } from '../../ui/overlays/ConfirmDialog';
import { InlineFeedback } from '../../ui/states/InlineFeedback';
import { supportEmail } from '../kit/buildValues';
import { useAccountEditState } from '../kit/EditGuard';
import { EMAIL_MAX_LENGTH } from '../kit/inputRules';
import { SecurityButton, SecurityInput } from '../kit/SecurityControls';
import { useVerificationCooldown, type VerificationCooldown } from '../kit/useVerificationCooldown';
import {
  createEmailCredential,
  type EmailCredential,
  removalNote,
  savedAddress,
} from './emailCredential';
import { emailCredentialCopy } from './emailCredentialCopy';

interface EmailCredentialPanelProps {
  readonly initial: PasswordCredentialSummary;
  readonly onChanged?: (() => void) | undefined;
}

/** Binds an e-mail address, puts another in its place, or unbinds it. */
export function EmailCredentialPanel({ initial, onChanged }: EmailCredentialPanelProps) {
  const { lang } = useI18n();
  const addressField = useRef<TextInput>(null);
  const codeField = useRef<TextInput>(null);
  // `initial` serves to create the form. From then on the saved address comes from
  // `state.summary`, so a change made here shows without new props.
  const [state, form] = useController(
    () =>
      createEmailCredential(initial, {
        api: consumerCredentialApi,
        // Wrapped so that the controller can call it at any time, though the prop is optional.
        onChanged: () => onChanged?.(),
        // The refs are read at the moment of the call, not when the form is made. The code field
        // is mounted only while an address is pending; before that its ref is null and the call
        // does nothing.
        focus: (field) => (field === 'code' ? codeField : addressField).current?.focus(),
      }),
    [],
  );
  const { entry, code, running, pending, unresolved } = state;
  const cooldown = useVerificationCooldown('email');

  // A pending address alone doesn't count: with both fields empty, there is nothing typed to lose.
  const dirty = entry !== '' || code !== '';
  const busy = running !== null;
  const setEditState = useAccountEditState();
  // A layout effect runs before the screen is painted, so the guard knows of the first typed
  // character by the time the user sees it. The two flags are the dependencies, because an object
  // made on each render would run the effect each time.
  useLayoutEffect(() => setEditState({ dirty, busy }), [setEditState, dirty, busy]);

  const copy = emailCredentialCopy[lang];
  const saved = savedAddress(state.summary);
  // Stricter than `busy`: an unresolved step also locks the fields and the send and verify
  // buttons. The check button must go by `busy` alone, or the lock would shut the way out of it.
  const isLocked = busy || unresolved !== null;
  // Above zero, the countdown outranks the other titles of the send button. With 42 left and
  // nothing pending, it shows the wait of 42 seconds and not the first "send".
  const seconds = cooldown.remaining;
  // The check button is drawn within this message's block, so an unresolved step needs an error
  // that resolves to a text.
  const error = resolveAuthFeedback(state.error, lang);
  // When the mail link can't be opened, the address goes to the form instead, so the user can
  // still read it.
  const askSupport = () =>
    openUrl(`mailto:${supportEmail}`).catch(() => form.tellSupportAddress(supportEmail));
  // Removal stays enabled while `unresolved` is 'delete', since its dialog is where that step gets
  // checked. An unresolved 'verify' disables it, because it isn't known yet which address is
  // bound.
  return (
    <View style={styles.blocks}>
      <View style={styles.lines}>
        <AppText role="heading" m3Role="titleMedium" bold>
          {saved ? copy.isBound : copy.isMissing}
        </AppText>
        {saved ? (
          <AppText selectable m3Role="bodyLarge">
            {saved}
          </AppText>
        ) : null}
        <AppText m3Role="bodyMedium" colorVariant="secondary">
          {saved ? copy.boundNote : copy.missingNote}
        </AppText>
      </View>
      <InlineFeedback tone="info" message={resolveAuthFeedback(state.notice, lang)} />
      <SecurityInput
        ref={addressField}
        label={saved ? copy.newAddress : copy.address}
        placeholder="name@example.com"
        value={entry}
        error={state.addressFault ? copy[state.addressFault] : undefined}
        keyboardType="email-address"
        autoComplete="email"
        autoCapitalize="none"
        autoCorrect={false}
        maxLength={EMAIL_MAX_LENGTH}
        editable={!isLocked && pending === ''}
        onChangeText={form.typeAddress}
      />
      {pending ? (
        <View>
          <InlineFeedback
            tone="info"
            message={fmt(state.isSendUncertain ? copy.perhapsSent : copy.sent, {
              address: pending,
            })}
          />
          <AppButton
            variant="text"
            title={copy.editAddress}
            disabled={isLocked}
            onPress={form.editAddress}
            style={styles.link}
          />
        </View>
      ) : null}
      <SecurityButton
        tone={pending ? 'link' : 'primary'}
        title={
          seconds > 0 ? fmt(copy.sendAgainIn, { seconds }) : pending ? copy.sendAgain : copy.send
        }
        loading={running === 'send'}
        disabled={isLocked || seconds > 0}
        onPress={() => void form.send(cooldown)}
        style={pending ? styles.link : undefined}
      />
      {pending ? (
        <>
          <SecurityInput
            ref={codeField}
            label={copy.code}
            placeholder={copy.codePlaceholder}
            value={code}
            error={state.isCodeInvalid ? copy.codeInvalid : undefined}
            keyboardType="number-pad"
            autoComplete="one-time-code"
            editable={!isLocked}
            onChangeText={form.typeCode}
          />
          <SecurityButton
            title={saved ? copy.change : copy.bind}
            loading={running === 'verify'}
            disabled={isLocked}
            onPress={() => void form.verify(cooldown)}
          />
        </>
      ) : null}
      {error ? (
        <View>
          <InlineFeedback message={error} />
          {unresolved ? (
            <AppButton
              variant="text"
              title={copy.check}
              disabled={busy}
              onPress={() => void form.reload()}
              style={styles.link}
            />
          ) : null}
        </View>
      ) : null}
      <View style={styles.lines}>
        <AppText m3Role="bodyMedium" colorVariant="secondary">
          {copy.notReceived}
        </AppText>
        <SecurityButton tone="link" title={copy.support} onPress={askSupport} style={styles.link} />
        {saved ? (
          <AppButton
            variant="destructive"
            shape="text"
            title={copy.remove}
            disabled={busy || unresolved === 'verify'}
            onPress={form.ask}
            style={styles.link}
          />
        ) : null}
      </View>
      <RemovalDialog form={form} cooldown={cooldown} />
    </View>
  );
}

interface RemovalDialogProps {
  readonly form: EmailCredential;
  readonly cooldown: VerificationCooldown;
}

/**
 * Subscribes to the form itself instead of taking the state as props. `question` decides whether
 * the dialog shows, and it also carries the dialog's own error, apart from the one in the panel.
 */
function RemovalDialog({ form, cooldown }: RemovalDialogProps) {
  const { lang } = useI18n();
  const { question, running, summary, unresolved } = useStore(form);
  const copy = emailCredentialCopy[lang];
  // Means that the outcome of a removal is still open, not that the dialog is visible. Confirming
  // then calls `reload` to look up what happened, where a fresh question calls `remove`. So after
  // an unclear removal the same button doesn't send a second one.
  const isOpen = unresolved === 'delete';
  return (
    <ConfirmDialog
      danger
      open={question !== null}
      title={copy.removeTitle}
      description={removalNote(summary, lang)}
      busy={running !== null}
      error={resolveAuthFeedback(question?.error, lang)}
      confirmLabel={isOpen ? copy.removeCheck : copy.removeConfirm}
      cancelLabel={isOpen ? copy.later : copy.keep}
      onCancel={form.dismiss}
      onConfirm={isOpen ? form.reload : () => form.remove(cooldown)}
    />
  );
}

const styles = StyleSheet.create({
  blocks: { gap: SPACING.lg },
  lines: { gap: SPACING.xs },
  link: { alignSelf: 'center' },
});
