/*
 * Lets the learner pick one of several options and draws what goes with them: a cloze card, a
 * dialogue recording or a single clip. With `fullExperience` a tap only marks the option and the
 * check button sends it; otherwise the tap itself sends the answer. L01 and L03 keep their options
 * locked until the audio has been heard. For a dialogue, that news comes up from the recording
 * component through `onReadyChange`; for a single clip, the audio controller is asked.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useFontScale } from '../../../design/typography/useFontScale';
import type { GameQuestionItem } from '../../api/questionRecords';
import { GameAudioControls } from '../../audio/GameAudioControls';
import { isAvailable } from '../../audio/gamePlayer';
import { useGameAudioController, useGameSelectionAudio } from '../../audio/useGameAudio';
import { ArgonReveal } from '../../kit/ArgonReveal';
import { AText } from '../../kit/AText';
import { gameRendererCopy } from '../../kit/gameRendererCopy';
import { tileWidth, useMeasuredWidth } from '../../kit/useMeasuredWidth';
import { Hint } from '../notes';
import { CheckAction } from '../QuestionAction';
import { isWholeQuestion, pronunciationOf } from '../questionRules';
import type { QuestionViewProps } from '../questionViews';
import { FullOption, PlainOption } from './ChoiceOption';
import { GameClozeCard } from './GameClozeCard';
import { GameComprehensionAudio } from './GameComprehensionAudio';
import { Transcript } from './Transcript';

export function ChoiceQuestion(props: QuestionViewProps) {
  const { question, feedback, locale, audioDisabled, onAnswer, fullExperience: full } = props;
  const { kind, audio } = question;
  const controller = useGameAudioController();
  const say = useGameSelectionAudio(props.onSelectionAudioChange);
  const [chosen, setChosen] = useState<string | null>(null);
  const [lastFeedback, setLastFeedback] = useState(feedback);
  const [dialogueHeard, setDialogueHeard] = useState(false);
  const [listWidth, onLayout] = useMeasuredWidth(32);

  // Compares during render rather than in an effect, so a stale choice is cleared before the new
  // state is painted. The new value must be stored here, or the comparison would stay true and the
  // component would render without end.
  if (feedback !== lastFeedback) {
    setLastFeedback(feedback);
    // A retry shows up as incorrect feedback with `canRetry` giving way to no feedback.
    // `lastFeedback` still holds the earlier value here, because the setter above takes effect in
    // the next render.
    const retrying =
      !feedback && lastFeedback?.outcome === 'incorrect' && lastFeedback.retry?.canRetry;
    if (retrying && (kind === 'R06' || kind === 'R04')) setChosen(null);
  }

  const listening = kind === 'L01' || kind === 'L03';
  // An L03 question without `comprehensionAudio` falls back to the single `question` clip, both
  // for its controls and for unlocking the options.
  const segments = kind === 'L03' ? question.comprehensionAudio : undefined;
  const heard = segments ? dialogueHeard : controller.ready('question');
  const enabled = !props.disabled && (!listening || heard);
  // Two columns need a font scale of at most 1.3; larger text gets one option per row. Tiles are
  // 10 apart for R04 and 12 for R02 and L01, while the single column uses 8.
  const grid = useFontScale() <= 1.3 && ['R02', 'R04', 'L01'].includes(kind);
  const gap = grid ? (kind === 'R04' ? 10 : 12) : 8;
  const Option = full ? FullOption : PlainOption;

  function choose(option: GameQuestionItem) {
    setChosen(option.id);
    say(option);
    // Without the full experience, the result of `onAnswer` goes back to the option's press
    // handler; with it, nothing is sent yet.
    return full ? undefined : onAnswer({ type: 'choice', optionId: option.id });
  }

  return (
    <>
      {full && kind === 'R04' && (
        <GameClozeCard {...props} selected={chosen} onListen={props.onClozeAudio} />
      )}
      {segments && (
        <GameComprehensionAudio
          segments={segments}
          locale={locale}
          disabled={audioDisabled}
          slowEnabled={full}
          onReadyChange={setDialogueHeard}
          footer={full && !isWholeQuestion(question) && <Transcript {...props} />}
        />
      )}
      {listening && !segments && (
        <>
          <GameAudioControls
            hero
            id="question"
            {...{ audio, locale, controller }}
            slowEnabled={full}
            disabled={audioDisabled}
          />
          {!full && isAvailable(audio) && !heard && !controller.failed('question') && (
            <Hint center>{gameRendererCopy[locale].listenFirst}</Hint>
          )}
        </>
      )}
      {full && kind === 'L03' && <AText>{`❓ ${question.comprehensionPrompt ?? ''}`}</AText>}
      <View testID="game-options" style={[styles.options, { gap }]} onLayout={onLayout}>
        {question.options?.map((option) => {
          // Marks the picked option alone, and just while incorrect feedback is present, so the
          // mark goes when a retry clears the feedback.
          const wrong = option.id === chosen && feedback?.outcome === 'incorrect';
          return (
            <ArgonReveal
              key={option.id}
              popIn={false}
              shake={full && wrong}
              style={{ width: grid ? tileWidth(listWidth, 2, gap) : '100%' }}
            >
              <Option
                {...{ kind, grid, wrong }}
                text={option.text ?? ''}
                pronunciation={pronunciationOf(props, option.text)}
                keepsReadingLine={kind === 'R04' && props.showPhonetics}
                chosen={option.id === chosen}
                disabled={!enabled}
                onPress={() => choose(option)}
              />
            </ArgonReveal>
          );
        })}
      </View>
      {full && (
        <CheckAction
          input={[question.id, chosen]}
          locale={locale}
          disabled={!enabled || chosen === null}
          onPress={() => chosen !== null && onAnswer({ type: 'choice', optionId: chosen })}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({ options: { flexDirection: 'row', flexWrap: 'wrap' } });
