/*
 * Draws the entry side of a word explanation: direction, text field with samples and counter,
 * submit button, and below that either an error card or progress with a link to the history. It
 * keeps no state: draft, direction, phase and job come in as props, and each edit or press goes
 * back through a callback. The phase in `state` steers most of it, as loading locks the field and
 * the swap button, hides the samples and brings in `Progress`, while an error turns the submit
 * button into a retry.
 */
import ArrowLeftRight from 'lucide-react-native/icons/arrow-left-right';
import History from 'lucide-react-native/icons/history';
import RotateCcw from 'lucide-react-native/icons/rotate-ccw';
import Sparkles from 'lucide-react-native/icons/sparkles';
import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { oppositeLanguage } from '../../core/i18n/languageProfile';
import { useTheme } from '../../design/theme/ThemeProvider';
import { RestoreNotice } from '../../startup/auth/RestoreNotice';
import { GrowingInput } from '../../translation/common/GrowingInput';
import { RoundButton } from '../../translation/common/RoundButton';
import { AppPressable, DelayedActivityIndicator } from '../../ui';
import { characterCount } from '../../ui/fields/textField';
import { ReadFeedback } from '../../ui/states/ReadFeedback';
import { InkText } from '../common/InkText';
import { Card, Link, languageName, usePalette } from './ExplanationParts';
import { explanationCopy } from './explanationCopy';
import type { WordExplanationViewProps as Props } from './viewProps';

/**
 * `label` is a key into the copy table and `code` the language the sample is written in. With `as
 * const` both stay literal types, so `t[label]` and the comparison with `sourceLanguage` are
 * checked by the compiler.
 */
const SAMPLES = [
  { label: 'laoSample', code: 'lo', sample: 'ບໍ່ໄດ້ພົບກັນດົນແລ້ວ' },
  { label: 'chineseSample', code: 'zh', sample: '好久不见，最近忙吗？' },
] as const;

/**
 * Whether submitting is allowed is settled here and handed to `SubmitButton` as `enabled`. It
 * takes a draft that isn't blank, is within the limit and isn't being worked on, plus `canSubmit`
 * from the parent. A draft of three spaces fails, because it is trimmed for this test.
 */
export function ExplanationInput(props: Props) {
  const { language, sourceLanguage, draft, inputLimit, state, feedback } = props;
  const palette = usePalette();
  const danger = useTheme().colors.status.error.text;
  const t = explanationCopy[language];
  const loading = state === 'loading';
  const count = characterCount(draft);
  // The field has no maximum length, so pasted text that is too long stays whole and can be
  // shortened by hand. With a limit of 200, a count of 200 passes and 201 turns the counter red,
  // shows the alert and blocks submitting. While the limit is still unknown nothing is too long,
  // and the counter shows the bare count.
  const tooLong = inputLimit !== undefined && count > inputLimit;
  // Both languages are named in the words of the interface language, not each in its own.
  const name = (code: typeof language) => (
    <InkText variant="h4" bold center color={palette.text} style={styles.language}>
      {languageName(code, language)}
    </InkText>
  );

  // Feedback shows in one place at a time. The alert about length takes precedence over the plain
  // line, and in the error state the text moves into the card, where `t.errorMessage` stands in if
  // there is none. The history link is left out beside that card.
  return (
    <>
      <Card style={styles.direction}>
        {name(sourceLanguage)}
        <RoundButton
          label={t.swap}
          testID="word-explanation-swap"
          size={24}
          hitSlop={12}
          disabled={loading}
          onPress={props.onSwap}
        >
          <ArrowLeftRight size={18} color={palette.primary} />
        </RoundButton>
        {name(oppositeLanguage(sourceLanguage))}
      </Card>
      <Card style={{ backgroundColor: palette.inputSurface }}>
        <GrowingInput
          testID="word-explanation-input"
          aria-label={t.inputTitle}
          placeholder={t.placeholder}
          value={draft}
          editable={!loading}
          onChangeText={props.onDraft}
          isLao={sourceLanguage === 'lo'}
          fontSize={16}
          lineHeight={sourceLanguage === 'lo' ? 28 : 24}
          minHeight={132}
          maxHeight={280}
        />
        <View style={styles.below}>
          {!loading &&
            SAMPLES.map(({ label, code, sample }) => (
              <AppPressable
                key={label}
                role="button"
                hitSlop={{ top: 6, bottom: 6 }}
                onPress={() => {
                  // A sample in the other language turns the direction first. With 'zh' as source,
                  // the Lao sample swaps and then fills the field, while the Chinese one only
                  // fills it. The draft is set last, so the sample is what remains whatever the
                  // swap does to the draft.
                  if (code !== sourceLanguage) props.onSwap();
                  props.onDraft(sample);
                }}
                style={[styles.chip, { backgroundColor: palette.tint }]}
              >
                <InkText variant="caption" medium color={palette.primary}>
                  {t[label]}
                </InkText>
              </AppPressable>
            ))}
          <InkText variant="caption" color={tooLong ? danger : palette.muted} style={styles.count}>
            {inputLimit ? `${count} / ${inputLimit}` : count}
          </InkText>
        </View>
      </Card>
      {tooLong && (
        <InkText variant="bodySmall" role="alert" color={danger}>
          {t.tooLong}
        </InkText>
      )}
      {!tooLong && state !== 'error' && Boolean(feedback) && (
        <InkText variant="bodySmall" color={palette.secondary}>
          {feedback}
        </InkText>
      )}
      {/* Loading has its own signs here; this one tells that it can't go on without a network. */}
      {props.waiting && <ReadFeedback pending fetching={false} />}
      <RestoreNotice />
      <SubmitButton
        {...props}
        enabled={!loading && draft.trim() !== '' && !tooLong && props.canSubmit}
      />
      {state === 'error' ? (
        <Card role="alert" style={styles.centred}>
          <InkText variant="h4" bold center color={danger}>
            {t.errorTitle}
          </InkText>
          <InkText center color={palette.secondary}>
            {feedback || t.errorMessage}
          </InkText>
        </Card>
      ) : (
        <>
          {loading && <Progress {...props} />}
          <Link
            Icon={History}
            label={t.history}
            color={palette.secondary}
            testID="word-explanation-open-history"
            onPress={props.onOpenHistory}
          />
        </>
      )}
    </>
  );
}

/**
 * Retry and first try use the same `onSubmit`; only icon and label differ. While loading, the
 * visible text changes to the progress wording, but the accessible label keeps naming the action
 * and `aria-busy` tells the rest.
 */
function SubmitButton({ language, state, enabled, onSubmit }: Props & { enabled: boolean }) {
  const palette = usePalette();
  const t = explanationCopy[language];
  const loading = state === 'loading';
  // Loading disables the button too, yet it keeps its primary colour, slightly faded, so that work
  // under way doesn't look like a button that can't be used.
  const lit = enabled || loading;
  const color = lit ? palette.onPrimary : palette.onDisabled;
  const [Icon, label] = state === 'error' ? [RotateCcw, t.retry] : [Sparkles, t.generate];
  return (
    <AppPressable
      role="button"
      testID="word-explanation-submit"
      aria-label={label}
      aria-busy={loading}
      disabled={!enabled}
      onPress={onSubmit}
      style={[
        styles.submit,
        { backgroundColor: lit ? palette.primary : palette.disabled, opacity: loading ? 0.82 : 1 },
      ]}
    >
      {loading ? <DelayedActivityIndicator color={color} /> : <Icon size={18} color={color} />}
      <InkText variant="h4" bold center color={color} style={styles.shrinking}>
        {loading ? t.generating : label}
      </InkText>
    </AppPressable>
  );
}

/**
 * Between submitting and the first job record `jobStatus` is undefined. The card then shows the
 * running text with both captions and leaves out the cancel link, as there is no known job to
 * cancel yet.
 */
function Progress({ language, jobStatus, jobAttempt, onCancel }: Props) {
  const palette = usePalette();
  const danger = useTheme().colors.status.error.text;
  const t = explanationCopy[language];
  const queued = jobStatus === 'queued';
  // Only shown for a queued job. Attempt 0, or none, reads as waiting for its turn; attempt 1 or
  // more means it has been tried before and waits for another go.
  const waiting = jobAttempt ? t.retrying : t.queued;
  return (
    <Card style={styles.centred}>
      <DelayedActivityIndicator color={palette.primary} />
      <InkText bold center aria-live="polite" color={palette.text}>
        {queued ? waiting : t.running}
      </InkText>
      {(queued ? [t.leave] : [t.analyzing, t.leave]).map((caption) => (
        <InkText key={caption} variant="caption" center color={palette.muted}>
          {caption}
        </InkText>
      ))}
      {jobStatus && (
        <Link
          Icon={X}
          label={t.cancel}
          color={danger}
          testID="word-explanation-cancel"
          onPress={onCancel}
        />
      )}
    </Card>
  );
}

/**
 * The automatic left margin on `count` pushes the counter to the right edge, also when the samples
 * wrap or are hidden during loading.
 */
const styles = StyleSheet.create({
  direction: { flexDirection: 'row', alignItems: 'center', paddingVertical: 12 },
  language: { flex: 1 },
  below: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  chip: {
    minHeight: 36,
    maxWidth: '100%',
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: 18,
  },
  count: { marginLeft: 'auto' },
  submit: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 48,
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderRadius: 16,
  },
  shrinking: { flexShrink: 1 },
  centred: { alignItems: 'center', gap: 6 },
});
