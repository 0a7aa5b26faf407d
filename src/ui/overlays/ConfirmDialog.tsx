/*
 * Asks a question inside a `DialogFrame` and runs the answer. The caller owns `open`: confirming
 * runs `onConfirm`, cancelling calls `onCancel`, and the dialog leaves once the caller turns
 * `open` false. `useConfirmation` tracks the running confirmation and its failure. Its `disabled`
 * flag blocks cancelling, shows the confirm button as loading and is passed to children given as a
 * function. A failed `onConfirm` becomes a message above the buttons, and the user can confirm
 * again.
 */
import { type ReactNode, useLayoutEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { toUserMessage } from '../../core/errors/messages';
import { useI18n } from '../../core/i18n/context';
import { feedbackCopy } from '../../design/feedback/feedbackCopy';
import { OVERLAY_TOKENS, SPACING } from '../../design/tokens';
import { AppText } from '../../design/typography/AppText';
import type { FocusTarget } from '../../platform/accessibility';
import { dismissKeyboard } from '../../platform/keyboard';
import { AppButton } from '../button/AppButton';
import { InlineFeedback } from '../states/InlineFeedback';
import { DialogFrame } from './DialogFrame';
import { OverlayHeading } from './OverlayHeading';
import type { OverlayFocusRef } from './overlayFocus';

const { dialog } = OVERLAY_TOKENS;

const UNDERSTOOD = { zh: '知道了', lo: 'ເຂົ້າໃຈແລ້ວ' } as const;

export interface ConfirmDialogProps {
  open: boolean;
  title: string;
  description?: string | undefined;
  confirmLabel?: string | undefined;
  cancelLabel?: string | undefined;
  /** The caller's own work is under way. */
  busy?: boolean | undefined;
  /** Shown in place of the text of a failed `onConfirm`. */
  error?: string | undefined;
  /**
   * Changes the look of the confirm button, not what it does.
   */
  danger?: boolean | undefined;
  /** An "information" is acknowledged and has no cancel button. */
  kind?: 'confirmation' | 'information' | 'input' | (string & {}) | undefined;
  /** Given a function, it is told whether the dialog is busy. */
  children?: ReactNode | ((disabled: boolean) => ReactNode);
  /** False keeps the confirmation from starting. */
  onValidate?: (() => boolean) | undefined;
  /** May return a promise. The dialog stays open until `open` turns false. */
  onConfirm: () => unknown;
  /**
   * Also called for the scrim, the back button and the escape gesture, so an "information" can
   * trigger it although it has no cancel button.
   */
  onCancel: () => void;
  returnFocusRef?: OverlayFocusRef | undefined;
  onExited?: (() => void) | undefined;
  testID?: string | undefined;
}

/** A question that needs an answer. */
export function ConfirmDialog({
  open,
  title,
  description,
  kind = 'confirmation',
  busy = false,
  error,
  danger = false,
  children,
  onValidate,
  onConfirm,
  onCancel,
  returnFocusRef,
  onExited,
  testID = 'confirm-dialog',
  ...labels
}: ConfirmDialogProps) {
  const { lang } = useI18n();
  const heading = useRef<FocusTarget>(null);
  const { disabled, failure, confirm, cancel } = useConfirmation({
    open,
    busy,
    onValidate,
    onConfirm,
    onCancel,
  });

  const isInformation = kind === 'information';
  // `labels` holds the two label props left over from the destructuring. Without a `confirmLabel`,
  // an "information" in Lao gets the Lao text of `UNDERSTOOD`, while other kinds get the shared
  // confirm label.
  const confirmLabel =
    labels.confirmLabel ?? (isInformation ? UNDERSTOOD[lang] : feedbackCopy[lang].confirm);
  // The caller's `error` comes first; an empty one falls through to the caught failure. With
  // neither, the message is empty or null.
  const message = error || (failure && toUserMessage(failure.cause, lang));
  const action = {
    shape: 'text',
    textRole: 'dialogAction',
    style: styles.action,
  } as const;
  return (
    <DialogFrame
      open={open}
      close={cancel}
      heading={heading}
      returnFocusRef={returnFocusRef}
      onExited={onExited}
      testID={testID}
    >
      <ScrollView
        style={styles.scroll}
        contentContainerStyle={styles.content}
        keyboardShouldPersistTaps="handled"
      >
        <OverlayHeading ref={heading} title={title}>
          <AppText m3Role="titleMedium" bold testID={`${testID}-title`} style={styles.title}>
            {title}
          </AppText>
        </OverlayHeading>
        {description ? (
          <AppText m3Role="bodyLarge" testID={`${testID}-description`}>
            {description}
          </AppText>
        ) : null}
        {typeof children === 'function' ? children(disabled) : children}
        <InlineFeedback message={message} testID={`${testID}-error`} />
        <View style={styles.actions} testID={`${testID}-actions`}>
          {isInformation ? null : (
            <AppButton
              {...action}
              variant="text"
              title={labels.cancelLabel ?? feedbackCopy[lang].cancel}
              disabled={disabled}
              onPress={cancel}
              testID={`${testID}-cancel`}
            />
          )}
          <AppButton
            {...action}
            variant={danger ? 'destructive' : 'primary'}
            title={confirmLabel}
            loading={disabled}
            onPress={() => void confirm()}
            testID={`${testID}-confirm`}
          />
        </View>
      </ScrollView>
    </DialogFrame>
  );
}

type Confirmation = Pick<ConfirmDialogProps, 'open' | 'onValidate' | 'onConfirm' | 'onCancel'> & {
  busy: boolean;
};

/** Runs one confirmation at a time and keeps the failure of the current showing. */
function useConfirmation({ open, busy, onValidate, onConfirm, onCancel }: Confirmation) {
  const [confirming, setConfirming] = useState(false);
  // The cause is wrapped in an object so that a rejection with undefined or another falsy value
  // still counts as a failure.
  const [failure, setFailure] = useState<{ cause: unknown } | null>(null);
  // A ref changes at once, whereas `confirming` reaches the handlers only with the next render.
  // Two taps before that render would both find `disabled` false; the ref stops the second.
  const running = useRef(false);
  // Numbers the stretches of being open or closed, so that a late failure can be matched to the
  // showing it began in.
  const showing = useRef(0);
  const disabled = busy || confirming;

  // Counts up on mount and whenever `open` changes. Being a layout effect, it has run by the time
  // the commit ends, before a later tap or rejection can read the count.
  useLayoutEffect(() => {
    showing.current += 1;
    if (!open) setFailure(null);
  }, [open]);

  const confirm = async () => {
    // `onValidate` comes last, so it isn't called for a tap that couldn't start a run anyway. Only
    // an explicit false stops the run; without a validator the result is undefined and the run
    // goes on.
    if (!open || disabled || running.current || onValidate?.() === false) return;
    const started = showing.current;
    running.current = true;
    setConfirming(true);
    setFailure(null);
    try {
      // `await` takes plain values and promises alike, so a synchronous throw and a rejection both
      // end in the catch below. The keyboard goes away on success only, leaving an input ready for
      // another try.
      await onConfirm();
      dismissKeyboard();
    } catch (cause) {
      // Example: a run starts at showing 1, the dialog closes (2) and opens again (3), then the
      // run fails. Since 3 is not 1, the old failure doesn't appear under the new question.
      if (showing.current === started) setFailure({ cause });
    } finally {
      // Reset after success and failure alike, even if the showing has changed meanwhile;
      // otherwise the dialog would stay blocked. Until then a reopened dialog is still disabled by
      // the old run.
      running.current = false;
      setConfirming(false);
    }
  };
  // Serves the cancel button and, as the frame's `close`, the other ways out, so none of them
  // leaves a running confirmation.
  const cancel = () => {
    if (!disabled && !running.current) onCancel();
  };
  return { disabled, failure, confirm, cancel };
}

/**
 * `flexGrow: 0` keeps the scroll view as tall as its content, so a short question makes a small
 * dialog. The content's `gap` already separates the actions from what is above; the top margin
 * adds the rest, for a total of `actionSeparation`.
 */
const styles = StyleSheet.create({
  scroll: { flexGrow: 0 },
  content: {
    padding: dialog.padding,
    paddingBottom: dialog.actionBottomPadding,
    gap: dialog.gap,
  },
  title: { ...dialog.title, textAlign: 'left' },
  actions: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    marginTop: dialog.actionSeparation - dialog.gap,
    // The labels, not the blank sides of the buttons, end near the edge of the texts above.
    marginHorizontal: -SPACING.md,
  },
  action: { maxWidth: '100%' },
});
