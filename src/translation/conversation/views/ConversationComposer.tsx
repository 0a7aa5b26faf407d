/*
 * Draws the bar where a message is typed and sent, with the counter, rule states and feedback
 * stacked above the input. The draft belongs to the caller: a keystroke goes out through `onDraft`
 * and comes back as `draft`, and only the focus is kept here. The length limit merely changes
 * colours and shows the counter; whether sending is possible is decided by the caller's `canSend`.
 */
import ArrowUp from 'lucide-react-native/icons/arrow-up';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { fmt } from '../../../core/i18n/languageProfile';
import { useFeedbackObstruction } from '../../../design/feedback/useFeedbackInsets';
import { useTheme } from '../../../design/theme/ThemeProvider';
import { AppText } from '../../../design/typography/AppText';
import { useFontScale } from '../../../design/typography/useFontScale';
import { RestoreNotice } from '../../../startup/auth/RestoreNotice';
import { characterCount } from '../../../ui/fields/textField';
import { MemberText } from '../../../ui/member/MemberFeedback';
import { DelayedActivityIndicator } from '../../../ui/states/DelayedActivityIndicator';
import { InlineFeedback } from '../../../ui/states/InlineFeedback';
import { ReadFeedback } from '../../../ui/states/ReadFeedback';
import { GrowingInput } from '../../common/GrowingInput';
import { RoundButton } from '../../common/RoundButton';
import { conversationCopy } from '../conversationCopy';
import type { ComposerProps } from './viewProps';

/**
 * `obstruction` is spread on the outermost view, so it covers the whole bar, including the notices
 * that make it grow.
 */
export function ConversationComposer(composer: ComposerProps) {
  const { language, target, draft, inputLimit: limit, sending, rulesError } = composer;
  const { colors } = useTheme();
  const palette = colors.semantic.stitchConversation;
  const scale = useFontScale();
  const obstruction = useFeedbackObstruction();
  const [focused, setFocused] = useState(false);
  const copy = conversationCopy[language];

  const n = characterCount(draft);
  // A limit that is missing or 0 switches off both the warning and the counter.
  const over = !!limit && n > limit;
  // The counter appears from nine tenths of the limit, rounded up: with a limit of 15, 13.5
  // becomes 14, so 13 characters show nothing.
  const near = !!limit && n >= Math.ceil(limit * 0.9);
  // With a draft, the script follows what is being translated: a Chinese target means Lao is
  // typed. An empty field shows the placeholder instead, which is in the interface language.
  const typesLao = draft ? target === 'zh' : language === 'lo';
  // The input turns the system's font scaling off, so sizes are multiplied by the scale here;
  // doing both would enlarge the text twice.
  const lineHeight = (typesLao ? 26 : 22) * scale;
  // The 20 is the input's own vertical padding (2 × 9) and border (2 × 1). At scale 1 a Lao line
  // gives 26 + 20 = 46, any other 22 + 20 = 42.
  const minHeight = Math.max(42, lineHeight + 20);
  // Being over the limit outranks focus, so the error colour stays while the member types.
  const outline = over ? colors.error : focused ? palette.primary : palette.inputOutline;

  // The input's maximum is raised to `minHeight` when large text needs more than 118: Lao at scale
  // 4 takes 104 + 20 = 124.
  return (
    <View {...obstruction} style={[styles.composer, { borderColor: palette.divider }]}>
      {near && (
        <View
          style={[
            styles.counter,
            { backgroundColor: palette.card, borderColor: palette.cardOutline },
          ]}
        >
          <AppText
            variant="caption"
            colorVariant={over ? 'error' : 'secondary'}
            accessibilityLabel={fmt(copy.count, { n, limit })}
          >
            {`${n} / ${limit}`}
          </AppText>
        </View>
      )}
      {composer.rulesLoading && (
        <ReadFeedback pending fetching={composer.rulesFetching} error={composer.rulesReadError} />
      )}
      {rulesError && (
        <MemberText variant="bodySmall" colorVariant="error">
          {copy.rulesFailed}
        </MemberText>
      )}
      <RestoreNotice />
      <InlineFeedback
        message={composer.feedback}
        tone={composer.feedbackError || rulesError || over ? 'error' : 'info'}
      />
      <View style={styles.row}>
        <GrowingInput
          testID="conversation-input"
          value={draft}
          onChangeText={composer.onDraft}
          onFocus={() => setFocused(true)}
          onBlur={() => setFocused(false)}
          accessibilityLabel={copy.inputLabel}
          placeholder={copy.placeholder}
          autoCapitalize="none"
          allowFontScaling={false}
          isLao={typesLao}
          fontSize={(typesLao ? 16 : 14) * scale}
          lineHeight={lineHeight}
          minHeight={minHeight}
          maxHeight={Math.max(118, minHeight)}
          style={[
            styles.input,
            {
              color: palette.inputText,
              backgroundColor: palette.inputSurface,
              borderColor: outline,
            },
          ]}
        />
        <RoundButton
          label={copy.send}
          busy={sending}
          disabled={!composer.canSend}
          onPress={composer.onSend}
        >
          <View style={[styles.send, { backgroundColor: palette.primary }]}>
            {sending ? (
              <DelayedActivityIndicator size="small" color={palette.onPrimary} />
            ) : (
              <ArrowUp size={20} color={palette.onPrimary} />
            )}
          </View>
        </RoundButton>
      </View>
    </View>
  );
}

/**
 * The counter is positioned out of the flow, against the top edge of the bar and 6 over it, so its
 * coming and going does not move the input.
 */
const styles = StyleSheet.create({
  composer: { gap: 4, paddingLeft: 16, paddingRight: 10, paddingVertical: 8, borderTopWidth: 1 },
  counter: {
    position: 'absolute',
    right: 64,
    bottom: '100%',
    marginBottom: -6,
    paddingHorizontal: 8,
    borderRadius: 999,
    borderWidth: 1,
  },
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: 4 },
  input: {
    flex: 1,
    marginBottom: 3,
    paddingHorizontal: 14,
    paddingVertical: 9,
    borderRadius: 21,
    borderWidth: 1,
  },
  send: { width: 36, height: 36, alignItems: 'center', justifyContent: 'center', borderRadius: 18 },
});
