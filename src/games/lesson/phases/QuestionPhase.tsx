/*
 * Shows the question being asked and turns what the learner does into journey commands.
 * `QuestionPhase` passes the question, its feedback and the reporting callbacks to the renderer,
 * and adds the helps built by `helpsOf` unless this is an assessment. Below it the learner may
 * open the related knowledge, which blocks answering until it is closed.
 */
import type { Clip } from '../../audio/gamePlayer';
import { LearningGameQuestionRenderer } from '../../questions/LearningGameQuestionRenderer';
import type { ActionSlot } from '../../questions/QuestionAction';
import type { QuestionHelps } from '../../questions/questionViews';
import type { AttemptProps, Journey } from '../useJourney';
import { KnowledgeReview, LessonButton } from './parts';

interface Props extends AttemptProps {
  readonly onActionChange: ActionSlot;
  readonly onDrawingChange: (drawing: boolean) => void;
  readonly onSelectionAudioChange: (playing: boolean) => void;
}

/**
 * Every help carries the id of the question it was built for, so the server can tell which
 * question was meant.
 */
function helpsOf(command: Journey['command'], questionId: string): QuestionHelps {
  return {
    async onClozeAudio() {
      // `command` calls back before its promise resolves, so the clip is set by the time it is
      // returned. It stays undefined when the answer was dropped, a conflict led to a fresh read,
      // or another question has come up.
      let audio: Clip;
      await command({ kind: 'listen_cloze', questionId }, ({ question }) => {
        if (question?.id === questionId) audio = question.cloze?.audio;
      });
      return audio;
    },
    onTranscript: () => command({ kind: 'show_transcript', questionId }),
    onWordLookup: (knowledgeId) => command({ kind: 'lookup_word', questionId, knowledgeId }),
    onSpellingHint: (text) => command({ kind: 'hint_next_character', questionId, text }),
  };
}

export function QuestionPhase({ journey, attempt, ...reports }: Props) {
  const { question } = attempt;
  const { command, full, locked, current, reviewOpen, assessment, text } = journey;
  if (!question) return null;
  const feedback = attempt.feedback ?? undefined;
  // Looking back is ruled out in an assessment, for L03 in the full experience, and once a
  // question is complete where the server runs the reviews.
  const reviewable =
    !assessment &&
    !(full && question.kind === 'L03') &&
    !(journey.serverReviews && feedback?.questionComplete);
  // The key joins attempt and question ids, so a new question remounts the renderer and no input
  // is carried over. During feedback answering is disabled, but audio stays usable unless the
  // screen is locked or the review is open.
  return (
    <>
      <LearningGameQuestionRenderer
        key={`${attempt.id}:${question.id}`}
        {...{ question, feedback, ...reports }}
        {...(!assessment && helpsOf(command, question.id))}
        language={attempt.language}
        locale={journey.locale}
        fullExperience={full}
        showPhonetics={journey.showPhonetics}
        disabled={locked || reviewOpen || !current || attempt.phase === 'feedback'}
        audioDisabled={locked || reviewOpen}
        onAnswer={(answer) => command({ kind: 'answer', questionId: question.id, answer })}
      />
      {reviewable && (
        <LessonButton
          variant="text"
          title={reviewOpen ? text('返回练习', 'ກັບໄປຝຶກ') : text('回看知识', 'ເບິ່ງຄວາມຮູ້')}
          disabled={locked || !current}
          onPress={journey.switchReview}
        />
      )}
      {reviewOpen && <KnowledgeReview {...{ journey, attempt }} ids={question.knowledgeIds} />}
    </>
  );
}
