/*
 * Shows a modal form for describing a problem with one explanation and sends it through
 * `wordExplanationApi.report`. Typed text goes to the component's state, which the field shows,
 * and to a map outside the component, which a later mount reads back. A successful send clears
 * both and closes the dialog; a failed one leaves the text and shows the error above the field.
 */
import { useEffect, useState } from 'react';
import { KeyboardAvoidingView, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { createScopedAction } from '../../core/async/scopedAction';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { accountMap } from '../../startup/auth/accountMap';
import { useAccountScope } from '../../startup/auth/useAccountScope';
import { GrowingInput } from '../../translation/common/GrowingInput';
import { AppButton } from '../../ui';
import { InlineFeedback, useFeedback } from '../../ui/feedback';
import { errorText } from '../../ui/member/errorText';
import { FeedbackModal } from '../../ui/overlays/FeedbackModal';
import { InkText } from '../common/InkText';
import { wordExplanationApi } from './wordExplanationApi';

/**
 * `open` only shows or hides the dialog. Closing it doesn't unmount the component, so the typed
 * text stays and a report on its way goes on.
 */
interface ReportDialogProps {
  readonly explanationId: string;
  readonly open: boolean;
  readonly onClose: () => void;
}

/** By account and by explanation. */
const unsent = accountMap<string>();

/** Keeps its text until that has been sent, also when its screen is left. */
export function ReportDialog({ explanationId, open, onClose }: ReportDialogProps) {
  const { text, isLao } = useText();
  const { semantic } = useTheme().colors;
  const palette = semantic.wordExplanation;
  const { top, bottom } = useSafeAreaInsets();
  const toasts = useFeedback();
  // The function itself is passed, so React calls it once and the same action object lasts for the
  // life of the component.
  const [sendings] = useState(createScopedAction);
  const place = `${useAccountScope().key} ${explanationId}`;
  // The map is consulted for the first render only. Should `place` change later, the old text
  // would stay in the field, so the parent gives the dialog a `key` made of the same account scope
  // and explanation.
  const [detail, setDetail] = useState(unsent.get(place) ?? '');
  const [message, setMessage] = useState('');
  const [sending, setSending] = useState(false);
  // The effect returns `cancel` itself as its cleanup, so a send still running at unmount loses
  // its claim to the screen.
  useEffect(() => sendings.cancel, [sendings]);

  const send = () =>
    sendings.run(async ({ isCurrent }) => {
      setSending(true);
      try {
        // Only the sent copy is trimmed; field and map keep the text as typed.
        await wordExplanationApi.report(explanationId, detail.trim());
        // This comes before the check below: the report has arrived, so the kept text must go even
        // if the dialog was left meanwhile. Otherwise it would come back as unsent.
        unsent.delete(place);
        if (!isCurrent()) return;
        onClose();
        setDetail('');
        setMessage('');
        toasts.success(text('反馈已提交', 'ສົ່ງຄຳຕິຊົມແລ້ວ'));
      } catch (error) {
        setMessage(errorText(error, text));
      } finally {
        // Also runs after the early return above, so the button doesn't stay in its loading state.
        setSending(false);
      }
    });

  const cancel = text('取消', 'ຍົກເລີກ');
  // The backdrop, the system's back action and the cancel button all just call `onClose`. With
  // taps set to 'handled', a button reacts to the first tap even while the keyboard is up.
  return (
    <FeedbackModal visible={open} transparent animationType="fade" onRequestClose={onClose}>
      <Pressable
        aria-hidden
        tabIndex={-1}
        onPress={onClose}
        style={[StyleSheet.absoluteFill, { backgroundColor: semantic.modalScrim }]}
      />
      <KeyboardAvoidingView behavior="padding" style={styles.window}>
        <View
          style={[
            styles.card,
            { backgroundColor: palette.surface, marginTop: top + 16, marginBottom: bottom + 16 },
          ]}
        >
          <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
            <InkText variant="h3" bold role="heading" color={palette.text}>
              {text('反馈详解问题', 'ແຈ້ງບັນຫາຄຳອະທິບາຍ')}
            </InkText>
            <InlineFeedback message={message} />
            <GrowingInput
              value={detail}
              onChangeText={(typed) => {
                setDetail(typed);
                // Stored with each change, so there is no moment of leaving at which text could
                // get lost.
                unsent.set(place, typed);
                setMessage('');
              }}
              maxLength={1000}
              aria-label={text('问题描述', 'ລາຍລະອຽດບັນຫາ')}
              placeholder={text('请描述译法或拆解中的问题', 'ອະທິບາຍບັນຫາຂອງຄຳແປ ຫຼື ການແຍກຄຳ')}
              isLao={isLao}
              fontSize={15}
              lineHeight={26}
              minHeight={132}
              maxHeight={220}
              style={[styles.input, { borderColor: palette.outline }]}
            />
            <View style={styles.buttons}>
              <AppButton
                title={cancel}
                variant="secondary"
                onPress={onClose}
                style={styles.button}
              />
              <AppButton
                title={text('提交', 'ສົ່ງ')}
                disabled={!detail.trim()}
                loading={sending}
                onPress={() => void send()}
                style={styles.button}
              />
            </View>
          </ScrollView>
        </View>
      </KeyboardAvoidingView>
    </FeedbackModal>
  );
}

/**
 * With 'box-none' the full-size `window` ignores touches itself, so a tap beside the card reaches
 * the backdrop beneath and closes the dialog.
 */
const styles = StyleSheet.create({
  window: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 20,
    pointerEvents: 'box-none',
  },
  card: { width: '100%', maxWidth: 400, flexShrink: 1, borderRadius: 24 },
  content: { padding: 20, gap: 14 },
  input: { borderWidth: 1, borderRadius: 14, padding: 12 },
  buttons: { flexDirection: 'row', gap: 12 },
  button: { flex: 1 },
});
