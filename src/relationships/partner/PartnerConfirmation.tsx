/*
 * Puts a question before a relationship change, with a cancel and a confirm button and the error
 * of a failed attempt. It holds no state: the given action decides whether the panel is open and
 * which words are shown, and the answer goes back through the two callbacks. Closing is up to the
 * caller, who clears the action, so a failed write can leave the panel open for another try.
 */
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { DialogTitle } from '../../social/kit/Dialog';
import { ErrorNotice } from '../../social/kit/ErrorNotice';
import { ModalPanel } from '../../social/kit/ModalPanel';
import { Text } from '../../social/kit/Text';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { DelayedActivityIndicator } from '../../ui/states/DelayedActivityIndicator';
import { type AskedAction, QUESTIONS } from '../relationCopy';

interface PartnerConfirmationProps {
  /** The dialog is open while there is one. */
  readonly action: AskedAction | null;
  /**
   * While true, the question can be neither cancelled nor confirmed.
   */
  readonly busy: boolean;
  readonly error: unknown;
  readonly onCancel: () => void;
  readonly onConfirm: (action: AskedAction) => void;
}

export function PartnerConfirmation({ action, busy, error, ...dialog }: PartnerConfirmationProps) {
  const { text: t, pick } = useText();
  const { button, buttonInk, accent, surface } = useTheme().colors.semantic.partnerProfile;
  // Serves the cancel button and the panel's own close. The check is needed here because disabling
  // the button doesn't cover the panel's other way of closing.
  const cancel = () => {
    if (!busy) dialog.onCancel();
  };
  // The content is rendered only with an action, which also narrows it from null for the lookup in
  // QUESTIONS and for onConfirm.
  return (
    <ModalPanel open={action !== null} close={cancel} closeLabel={t('关闭', 'ປິດ')}>
      {action && (
        <View testID="partner-confirmation" style={styles.content}>
          <DialogTitle>{pick(QUESTIONS[action].title)}</DialogTitle>
          <Text center colorVariant="secondary">
            {pick(QUESTIONS[action].body)}
          </Text>
          <View style={styles.buttons}>
            <AppPressable
              role="button"
              disabled={busy}
              onPress={cancel}
              style={[styles.button, { backgroundColor: button }, busy && styles.off]}
            >
              <Text bold center style={[styles.label, { color: buttonInk }]}>
                {t('取消', 'ຍົກເລີກ')}
              </Text>
            </AppPressable>
            <AppPressable
              role="button"
              aria-busy={busy}
              disabled={busy}
              stateColor={surface}
              onPress={() => dialog.onConfirm(action)}
              style={[styles.button, { backgroundColor: accent }]}
            >
              {busy && <DelayedActivityIndicator color={surface} />}
              <Text bold center style={[styles.label, { color: surface }]}>
                {t('确认', 'ຢືນຢັນ')}
              </Text>
            </AppPressable>
          </View>
          <ErrorNotice operation error={error} />
        </View>
      )}
    </ModalPanel>
  );
}

/**
 * Both buttons have flex 1 and so share the row evenly. A least height lets them grow with large
 * text, and the radius of 23 is half of 46, which rounds the ends fully at that height.
 */
const styles = StyleSheet.create({
  content: { gap: 12 },
  buttons: { flexDirection: 'row', gap: 10, marginTop: 8 },
  button: {
    flex: 1,
    minHeight: 46,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    padding: 6,
    borderRadius: 23,
  },
  label: { flexShrink: 1, fontSize: 15, lineHeight: 22 },
  off: { opacity: 0.5 },
});
