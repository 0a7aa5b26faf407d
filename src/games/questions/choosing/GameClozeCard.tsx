/*
 * Shows a sentence with a gap, puts the picked option's text into the gap and offers the sentence
 * as audio. The sentence comes from `clozeOf`; when that gives null, the header stays and the
 * audio is shown as unavailable. `listen` plays the clip that came with the question, or else asks
 * the host for one through `onListen` and plays the result under the same `cloze` key.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { textsFor } from '../../../core/i18n/useText';
import { isAvailable } from '../../audio/gamePlayer';
import { SpeakerButton } from '../../audio/SpeakerButton';
import { useGameAudioController } from '../../audio/useGameAudio';
import { AText } from '../../kit/AText';
import { layout, toneStyle, useCoursePalette } from '../../kit/look';
import { ACard, IconBox } from '../../kit/surfaces';
import { clozeOf } from '../gapMarker';
import { Hint } from '../notes';
import type { QuestionViewProps } from '../questionViews';

type Props = Pick<QuestionViewProps, 'question' | 'feedback' | 'locale' | 'audioDisabled'> & {
  /**
   * Id of the picked option, or null before a choice.
   */
  readonly selected: string | null;
  readonly onListen?: QuestionViewProps['onClozeAudio'];
};

export function GameClozeCard({
  question,
  selected,
  feedback,
  locale,
  audioDisabled,
  onListen,
}: Props) {
  const palette = useCoursePalette();
  const { text } = textsFor(locale);
  const controller = useGameAudioController();
  const [fetching, setFetching] = useState(false);
  // A ref rather than state, because it changes at once: a second press before the next render
  // already sees it and sends no second request.
  const asked = useRef(false);
  const cloze = clozeOf(question);
  const handedOut = isAvailable(cloze?.audio);
  // Feedback is there but the question is still open. Until it is retried or completed, no clip
  // can be requested, though one already handed out stays playable.
  const awaitsRetry = feedback !== undefined && !feedback.questionComplete;
  const filling = question.options?.find(({ id }) => id === selected)?.text;
  // The gap is dashed while no option text fills it. After that it takes the selected tone, or the
  // wrong tone once feedback says incorrect.
  const gap =
    filling === undefined
      ? { borderStyle: 'dashed' as const, borderColor: palette.muted }
      : toneStyle(palette, feedback?.outcome === 'incorrect' ? 'wrong' : 'selected');

  async function listen() {
    // A clip in hand needs no request, so neither the guard nor the buffering state is touched.
    if (handedOut) return controller.play('cloze', cloze?.audio, 1);
    if (asked.current) return;
    asked.current = true;
    setFetching(true);
    // The host shows what became of its request; a card that has closed plays nothing.
    const audio = await onListen?.().catch(() => undefined);
    // Reached after a failed request too, since the rejection is turned into undefined above. That
    // lets the learner press again.
    asked.current = false;
    setFetching(false);
    await controller.play('cloze', audio, 1);
  }

  return (
    <ACard style={styles.card}>
      <View style={layout.row}>
        <IconBox size={32}>
          <AText size={16}>🌸</AText>
        </IconBox>
        <AText style={layout.fill}>{cloze?.speakerName ?? text('情景对话', 'ບົດສົນທະນາ')}</AText>
        <SpeakerButton
          size={36}
          label={text('试听整句语调', 'ຟັງປະໂຫຍກເຕັມ')}
          state={
            fetching
              ? 'buffering'
              : cloze?.audioAvailable
                ? controller.state('cloze', 1)
                : 'unavailable'
          }
          disabled={
            audioDisabled || fetching || !cloze?.audioAvailable || (awaitsRetry && !handedOut)
          }
          onPress={() => void listen()}
        />
      </View>
      {cloze && (
        <View style={layout.wrap}>
          {Boolean(cloze.before) && (
            <AText size={20} style={layout.shrink}>
              {cloze.before}
            </AText>
          )}
          <View style={[styles.gap, gap]}>
            <AText center size={20} color={filling === undefined ? palette.muted : palette.ink}>
              {filling ?? '______'}
            </AText>
          </View>
          {Boolean(cloze.after) && (
            <AText size={20} style={layout.shrink}>
              {cloze.after}
            </AText>
          )}
        </View>
      )}
      {Boolean(cloze?.meaning) && <Hint>{`${text('句意', 'ຄວາມໝາຍ')}：${cloze?.meaning}`}</Hint>}
      {(!cloze?.audioAvailable || controller.failed('cloze')) && (
        <Hint size={11}>{text('整句音频暂不可用', 'ສຽງຍັງບໍ່ພ້ອມ')}</Hint>
      )}
    </ACard>
  );
}

const styles = StyleSheet.create({
  card: { padding: 16, gap: 12 },
  gap: {
    minWidth: 96,
    maxWidth: '100%',
    borderWidth: 2,
    borderRadius: 12,
    paddingHorizontal: 10,
    paddingVertical: 2,
  },
});
