/*
 * Shows the oldest waiting question of the confirmation store as a modal dialog. The host
 * subscribes to the store and renders its first request; the card passes presses and the back
 * button on to the store, which runs the action and publishes the busy or error state that the
 * card then displays. When the store removes the request, the next one takes its place. The card
 * itself keeps no copy of the request.
 */
import { useEffect, useRef, useSyncExternalStore } from 'react';
import { Modal, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useI18n } from '../../core/i18n/context';
import { feedbackCopy } from '../../design/feedback/feedbackCopy';
import { useModalFeedback } from '../../design/feedback/useModalFeedback';
import { useTheme } from '../../design/theme/ThemeProvider';
import { SHAPE, SPACING } from '../../design/tokens';
import { AppText } from '../../design/typography/AppText';
import type { FocusTarget } from '../../platform/accessibility';
import { AppButton } from '../button/AppButton';
import { OverlayHeading } from '../overlays/OverlayHeading';
import { focusOverlay } from '../overlays/overlayFocus';
import { InlineFeedback } from '../states/InlineFeedback';
import { WindowTapShield } from '../tapShield/TapShieldViews';
import {
  type ConfirmationButton,
  type ConfirmationRequest,
  confirmationStore,
} from './confirmationStore';

/** Asks what `useFeedbackAlert` was told to ask. Mounted once, outside the navigation. */
export function FeedbackAlertHost() {
  // Only the head of the queue is shown, and it is also the only request that the store lets act
  // or be marked as shown.
  const [request] = useSyncExternalStore(
    confirmationStore.subscribe,
    confirmationStore.getSnapshot,
    confirmationStore.getSnapshot,
  );
  // The key gives each question a fresh card, so hook state and the heading reference of one are
  // not carried over to the next.
  return request ? <AlertCard key={request.id} request={request} /> : null;
}

export function AlertCard({ request }: { request: ConfirmationRequest }) {
  const { id, title, message, busy, error } = request;
  const { lang } = useI18n();
  const copy = feedbackCopy[lang];
  const { modalScrim, ui } = useTheme().colors.semantic;
  const { height } = useWindowDimensions();
  const heading = useRef<FocusTarget>(null);
  const visible = useModalFeedback(true, true);
  // Reported only once the dialog is visible, because a question marked as shown no longer
  // expires. Running again does no harm: the store ignores a request that is already marked or not
  // at the head.
  useEffect(() => {
    if (visible) confirmationStore.markShown(id);
  }, [visible, id]);

  // A question without buttons gets one that closes it. It has no `onPress`, so `act` has nothing
  // to run and goes straight on to closing.
  const buttons: readonly ConfirmationButton[] =
    request.buttons.length > 0 ? request.buttons : [{ text: copy.close }];
  // The first button that is not "cancel". Given cancel, A and B, A is primary and B secondary.
  const primary = buttons.find(({ style }) => style !== 'cancel');
  // The promise can be dropped because the store's `act` turns a failure into the error text given
  // here.
  const act = (button: ConfirmationButton) => {
    void confirmationStore.act(id, button, copy.error);
  };
  // While an action runs, going back does nothing, so its outcome still has a dialog to appear in.
  // Otherwise back counts as pressing "cancel", including its handler, and a question without such
  // a button just closes.
  const goBack = () => {
    if (busy) return;
    const cancel = buttons.find(({ style }) => style === 'cancel');
    if (cancel) act(cancel);
    else confirmationStore.close(id);
  };
  // "danger" comes before the primary check. A destructive button in first place therefore leaves
  // the other buttons secondary.
  const variantOf = (button: ConfirmationButton) => {
    if (button.style === 'destructive') return 'danger';
    return button === primary ? 'primary' : 'secondary';
  };
  return (
    <Modal
      visible={visible}
      transparent
      animationType="none"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={goBack}
      onShow={() => focusOverlay(heading)}
    >
      <View style={[styles.scrim, { backgroundColor: modalScrim }]}>
        <View
          aria-modal
          testID="feedback-alert-dialog"
          style={[styles.dialog, { backgroundColor: ui.surface, maxHeight: height * 0.85 }]}
        >
          <ScrollView
            style={styles.scroll}
            contentContainerStyle={styles.content}
            keyboardShouldPersistTaps="handled"
          >
            <OverlayHeading ref={heading} title={title}>
              <AppText variant="h2" bold isLao={lang === 'lo'}>
                {title}
              </AppText>
            </OverlayHeading>
            {message ? <AppText>{message}</AppText> : null}
            <InlineFeedback message={error} testID="feedback-alert-error" />
            {buttons.map((button, index) => (
              <AppButton
                // biome-ignore lint/suspicious/noArrayIndexKey: the buttons of a request never change.
                key={index}
                title={button.text ?? copy.confirm}
                variant={variantOf(button)}
                disabled={busy}
                onPress={() => act(button)}
                testID={`feedback-alert-action-${index}`}
              />
            ))}
          </ScrollView>
        </View>
      </View>
      <WindowTapShield />
    </Modal>
  );
}

/**
 * The dialog may shrink and the scroll view does not grow, so a short question stays compact and a
 * long one scrolls within the height limit set above.
 */
const styles = StyleSheet.create({
  scrim: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: SPACING.xl },
  dialog: {
    width: '100%',
    maxWidth: 420,
    flexShrink: 1,
    borderRadius: SHAPE.dialog,
    overflow: 'hidden',
  },
  scroll: { flexGrow: 0 },
  content: { padding: SPACING.xl, gap: 14 },
});
