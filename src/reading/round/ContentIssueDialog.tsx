import { useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from '../../core/state/useController';
import { useFeedback } from '../../design/feedback/useFeedback';
import { useKeyboardHeight } from '../../design/feedback/useKeyboardHeight';
import { AppPressable, AppScrollView, AppText, AppTextField } from '../../ui';
import { characterCount } from '../../ui/fields/textField';
import { FeedbackModal } from '../../ui/overlays/FeedbackModal';
import { issueCategorySchema, LONGEST_DESCRIPTION } from '../api/reviewRecords';
import { Copy, ReadingButton } from '../frame/controls';
import { useView } from '../frame/useView';
import type { ReviewModel } from '../outbox/reviewModel';
import { type IssueTarget, issueFormOf } from './issueForm';

interface ContentIssueDialogProps extends IssueTarget {
  open: boolean;
  onClose: () => void;
  model: ReviewModel;
}

export function ContentIssueDialog({
  open,
  onClose,
  model,
  roundId,
  itemId,
  protocol,
}: ContentIssueDialogProps) {
  const { copy, reviewCopy, colors, palette } = useView();
  const feedback = useFeedback();
  const insets = useSafeAreaInsets();
  const keyboardHeight = useKeyboardHeight();
  const form = issueFormOf(model);
  const draft = useStore(form);
  const state = useStore(model);

  useLayoutEffect(() => {
    if (open) form.openOn({ roundId, itemId, protocol });
  }, [open, form, roundId, itemId, protocol]);

  const seenKey = useRef(state.issueConfirmedKey);
  const announce = useEffectEvent(() => {
    feedback.success(reviewCopy.issueSuccess);
    onClose();
  });
  useEffect(() => {
    if (seenKey.current === state.issueConfirmedKey) return;
    seenKey.current = state.issueConfirmedKey;
    announce();
  }, [state.issueConfirmedKey]);

  const { category, description = '' } = state.issuePending?.body ?? draft;
  const locked = draft.sending || state.issuePending !== null;
  const length = characterCount(description);
  const isTooLong = length > LONGEST_DESCRIPTION;
  const room = {
    paddingTop: insets.top + 20,
    paddingBottom: Math.max(insets.bottom, keyboardHeight) + 20,
  };
  return (
    <FeedbackModal
      visible={open}
      transparent
      animationType="fade"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={onClose}
    >
      <View style={[styles.scrim, room, { backgroundColor: colors.semantic.courseUi.modalScrim }]}>
        <View accessibilityViewIsModal style={[styles.card, { backgroundColor: colors.surface }]}>
          <AppScrollView contentContainerStyle={styles.content}>
            <Copy variant="h2" accessibilityRole="header">
              {reviewCopy.issueTitle}
            </Copy>
            <View accessibilityRole="radiogroup" style={styles.kinds}>
              {issueCategorySchema.options.map((kind) => {
                const chosen = kind === category;
                return (
                  <AppPressable
                    key={kind}
                    accessibilityRole="radio"
                    accessibilityLabel={reviewCopy[kind]}
                    aria-checked={chosen}
                    disabled={locked}
                    onPress={() => form.edit({ category: kind })}
                    style={[
                      styles.kind,
                      { borderColor: chosen ? palette.primary : palette.outline },
                      chosen && { backgroundColor: palette.primaryContainer },
                    ]}
                  >
                    <Copy medium={chosen} color={chosen ? palette.primaryInk : palette.ink}>
                      {`${chosen ? '✓ ' : ''}${reviewCopy[kind]}`}
                    </Copy>
                  </AppPressable>
                );
              })}
            </View>
            <AppTextField
              multiline
              labelPlacement="top"
              label={reviewCopy.description}
              value={description}
              editable={!locked}
              onChangeText={(text) => form.edit({ description: text })}
            />
            <AppText
              variant="caption"
              isNum
              colorVariant={isTooLong ? 'error' : 'secondary'}
              style={styles.counter}
            >
              {`${length}/${LONGEST_DESCRIPTION}`}
            </AppText>
            {draft.status && (
              <Copy colorVariant="secondary" aria-live="polite">
                {reviewCopy[draft.status]}
              </Copy>
            )}
            <ReadingButton
              title={reviewCopy.submit}
              loading={draft.sending}
              disabled={locked || isTooLong || draft.status === 'issueSuccess'}
              onPress={() => void form.submit({ roundId, itemId, protocol })}
            />
            <ReadingButton variant="secondary" title={copy.cancel} onPress={onClose} />
          </AppScrollView>
        </View>
      </View>
    </FeedbackModal>
  );
}

const styles = StyleSheet.create({
  scrim: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 20 },
  card: { width: '100%', maxWidth: 480, flexShrink: 1, borderRadius: 24, overflow: 'hidden' },
  content: { padding: 20, gap: 10 },
  kinds: { gap: 8 },
  kind: {
    minHeight: 48,
    justifyContent: 'center',
    paddingHorizontal: 14,
    paddingVertical: 6,
    borderWidth: 1,
    borderRadius: 12,
  },
  counter: { textAlign: 'right' },
});
