/*
 * Shows one practice question: a prompt that plays the letter, two rows of options, and below them
 * a way to skip or the feedback. What it shows comes from the session and the letter sound it is
 * given, and presses go to the round controller, whose new state redraws it. The options stay
 * locked until the sound has been heard. After a miss the view scrolls down to the explanation and
 * its button; a correct pick gets no button, because PracticeRound steps on by itself.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useReadVisibility } from '../../core/query';
import { PlaybackGlyph, usePlaybackMotion } from '../../design/playback';
import { ArgonReveal } from '../../games/kit/ArgonReveal';
import { AText } from '../../games/kit/AText';
import { layout, useCoursePalette } from '../../games/kit/look';
import { AppButton, AppPressable, AppScrollView } from '../../ui';
import { AppGradient } from '../../ui/gradient/AppGradient';
import { audioStateOf, type LetterSound } from '../letters/letterPlayer';
import type { AlphabetLetter } from '../letters/letterRecords';
import { practiceGlyph } from '../round/questions';
import { currentQuestion } from '../round/session';
import { OptionCard } from './OptionCard';
import { practiceCopy } from './practiceCopy';
import { RoundProgress } from './RoundProgress';
import { Remark, RoundNotices, type RoundViewProps, roundStyles, Trouble } from './roundParts';

/**
 * Gives the feedback time to be laid out, since a scroll to the end goes no further than the
 * content known at that moment.
 */
const SHOW_FEEDBACK_MS = 120;

/**
 * Either stage counts: the request for the sound, or the loading of the playback itself.
 */
const isLoading = ({ request, playback }: LetterSound) =>
  request === 'loading' || playback === 'loading';

/**
 * The current sound comes first, with loading before playing. Only at rest does the caption depend
 * on the past: hear before the first listening, hearAgain after it.
 */
function captionOf(sound: LetterSound, heard: boolean) {
  if (isLoading(sound)) return practiceCopy.loading;
  if (sound.playback === 'playing') return practiceCopy.playing;
  return heard ? practiceCopy.hearAgain : practiceCopy.hear;
}

function Prompt({ state, sound, round }: RoundViewProps) {
  const { pick } = useText();
  const palette = useCoursePalette();
  const { id } = currentQuestion(state.session).answer;
  // A failed request is told in words; the disc stays an invitation to try again.
  const request = sound.request === 'loading' ? 'loading' : 'idle';
  // The disc is disabled only while the request loads, so a press during playback asks for the
  // letter again. Its busy mark reaches further and also covers the loading of the playback.
  return (
    <ArgonReveal style={styles.prompt}>
      <AText center role="heading" size={18} weight="700">
        {pick(practiceCopy.instruction)}
      </AText>
      <AppPressable
        role="button"
        accessibilityLabel={pick(practiceCopy.playLetter)}
        aria-busy={isLoading(sound)}
        disabled={request === 'loading'}
        interactionSound={false}
        testID="alphabet-practice-audio"
        onPress={() => round.play(id)}
        style={[layout.centred, styles.disc, { backgroundColor: palette.primary }]}
      >
        <AppGradient start={palette.primary} end={palette.primaryEdge} />
        <PlaybackGlyph
          state={audioStateOf({ ...sound, request }, id)}
          size={54}
          color={palette.onPrimary}
          idleIcon="volume"
          action="replay"
        />
      </AppPressable>
      <Remark text={captionOf(sound, state.heard)} />
    </ArgonReveal>
  );
}

interface FeedbackProps {
  readonly answer: AlphabetLetter;
  readonly correct: boolean;
  readonly onNext: () => void;
}

function Feedback({ answer, correct, onNext }: FeedbackProps) {
  const { pick, isLao } = useText();
  const { success, onSuccess, error, onError } = useCoursePalette();
  // Any classification other than vowel is worded as consonant. The phonetic follows if there is
  // one: with "k" the line reads as the kind, a dot and /k/, without it as the kind alone. The
  // letter's name is added only when the interface is not in Lao and the name is not empty.
  const kind = pick(practiceCopy[answer.classification === 'vowel' ? 'vowel' : 'consonant']);
  return (
    <View
      aria-live="polite"
      testID="alphabet-practice-feedback"
      style={[styles.feedback, { backgroundColor: correct ? success : error }]}
    >
      {correct ? (
        <AText center size={18} weight="700" color={onSuccess}>
          {pick(practiceCopy.correct)}
        </AText>
      ) : (
        <>
          <View style={styles.answer}>
            <AText size={18} weight="700" color={onError}>
              {pick(practiceCopy.rightAnswer)}
            </AText>
            {/* A text of its own: behind Chinese, a mark would stand beside its circle. */}
            <AText isLao size={18} weight="700" color={onError}>
              {practiceGlyph(answer.unicodeChar)}
            </AText>
          </View>
          <AText size={14} weight="400">
            {answer.ipaPhonetic ? `${kind} · /${answer.ipaPhonetic}/` : kind}
          </AText>
          {!isLao && Boolean(answer.name) && (
            <AText size={14} weight="400">
              {answer.name}
            </AText>
          )}
          <AppButton
            fullWidth
            title={pick(practiceCopy.next)}
            testID="alphabet-practice-continue"
            onPress={onNext}
            style={styles.next}
          />
        </>
      )}
    </View>
  );
}

export function QuestionView(props: RoundViewProps) {
  const { state, sound, round } = props;
  const { session } = state;
  const { picked, index } = session;
  const { pick } = useText();
  const { answer, options } = currentQuestion(session);

  const scroll = useRef<ScrollView>(null);
  const still = usePlaybackMotion();
  const visible = useReadVisibility();
  // Null must be ruled out first: before a pick it differs from the answer's id too, and would
  // count as a miss.
  const missed = picked !== null && picked !== answer.id;
  // As an effect event it reads the motion preference at the moment the timer fires. As a
  // dependency of the effect, a change of that preference would scroll the list again long after
  // the miss.
  const showFeedback = useEffectEvent(() => scroll.current?.scrollToEnd({ animated: !still }));
  // The next question starts without a pick, which turns missed to false, so a later miss scrolls
  // anew. If the screen is hidden before the timer fires, the scroll is cancelled and gets a new
  // timer when the screen is visible again.
  useEffect(() => {
    if (!missed || !visible) return undefined;
    const timer = setTimeout(() => showFeedback(), SHOW_FEEDBACK_MS);
    return () => clearTimeout(timer);
  }, [missed, visible]);

  // The rows start at options 0 and 2, so the slices 0 to 2 and 2 to 4 hold four tiles, and a
  // fifth option would not be drawn. The remark about a resumed round goes away with the first
  // pick, and is left out when the content has changed. Skip passes on the index of the question
  // on screen, while goToNext gets false here and true from the timer in PracticeRound.
  return (
    <>
      <RoundProgress session={session} />
      {/* Each question pops in anew, and from the top. */}
      <AppScrollView key={index} scrollRef={scroll} contentContainerStyle={roundStyles.column}>
        {state.resumed && picked === null && !session.changedContent && (
          <Remark text={practiceCopy.resumed} />
        )}
        <RoundNotices state={state} />
        <Prompt {...props} />
        {sound.failure && <Trouble text={practiceCopy.audioFailed} />}
        {[0, 2].map((first) => (
          <View key={first} style={styles.pair}>
            {options.slice(first, first + 2).map((letter) => (
              <OptionCard
                key={letter.id}
                letter={letter}
                isAnswer={letter.id === answer.id}
                picked={picked}
                heard={state.heard}
                onChoose={round.choose}
              />
            ))}
          </View>
        ))}
        {picked === null ? (
          <AppButton
            fullWidth
            variant="ghost"
            title={pick(practiceCopy.skip)}
            testID="alphabet-practice-skip"
            onPress={() => round.skip(index)}
          />
        ) : (
          <Feedback answer={answer} correct={!missed} onNext={() => round.goToNext(false)} />
        )}
      </AppScrollView>
    </>
  );
}

const styles = StyleSheet.create({
  answer: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline' },
  prompt: { alignItems: 'center', gap: 12 },
  disc: { width: 144, height: 144, borderRadius: 72, overflow: 'hidden' },
  pair: { flexDirection: 'row', gap: 14 },
  feedback: { gap: 4, padding: 16, borderRadius: 20 },
  next: { marginTop: 8 },
});
