import { useEffect, useRef, useState } from 'react';
import { useQueryClient } from '../../core/query';
import { useLatest } from '../../core/state/useLatest';
import { feedbackStore } from '../../design/feedback/feedbackStore';
import { toast } from '../../design/feedback/toast';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import type { RootParams } from '../../navigation/routes/params';
import type { GameAttempt } from '../api/attemptRecords';
import type { GameStudyPreferences } from '../api/courseRecords';
import { gameKeys } from '../api/gameKeys';
import { learningGamesApi, PROTOCOL_VERSION } from '../api/learningGamesApi';
import { useGameWrite } from '../api/useGameWrite';
import { useGameText } from '../kit/useGameText';
import { gameSoundEffects } from '../sounds/gameSounds';
import { isAsking, type LessonRoute, lessonAfter, lessonReadiness } from './journeyRules';
import { skippedToast } from './journeyTexts';
import { journeyWrites } from './journeyWrites';
import { useJourneyReads } from './useJourneyReads';

/** The state of one lesson screen and all that can be done to it. */
export function useJourney(account: string, route: LessonRoute) {
  const { courseId, lessonId } = route;
  const navigation = useSocialNavigation();
  const client = useQueryClient();
  const { text, lang: locale } = useGameText();
  const write = useGameWrite();
  const [pickerOpen, setPickerOpen] = useState(false);
  const [restartOpen, setRestartOpen] = useState(false);
  const [localReview, setLocalReview] = useState(false);
  const [showPhonetics, setShowPhonetics] = useState(true);
  const reads = useJourneyReads(account, route, pickerOpen, write.error);
  const { attempt, lesson, unavailable } = reads;
  const shown = useLatest(attempt);

  const replaceLesson = (params: Partial<RootParams['LearningGameLesson']>) =>
    navigation.replace('LearningGameLesson', { courseId, lessonId, ...params });

  function adopt(answer: GameAttempt) {
    reads.adopt(answer);
    setRestartOpen(false);
    setLocalReview(false);
  }

  const writes = journeyWrites({
    route,
    adopt,
    shown: () => shown.current,
    // The map hears of a lost answer too, and of one that comes after the lesson was left.
    write: (run) => write.write((...order) => run(...order).finally(reads.refreshCourses)),
    playSound: gameSoundEffects.play,
    replaced(old, next) {
      reads.remember(old);
      adopt(next);
      replaceLesson({ mode: next.mode, attemptId: next.id });
    },
    skipNotice() {
      const scope = feedbackStore.captureScope();
      return (kind, operationId) => toast.info(skippedToast(kind, text), { scope, operationId });
    },
  });

  const readiness = lessonReadiness(lesson.data, route);
  const started = useRef(false);
  const startDue =
    reads.visible &&
    reads.canSend &&
    !unavailable &&
    !write.blocked &&
    !reads.attemptId &&
    !lesson.isFetching &&
    !lesson.isError &&
    reads.preferences.data?.onboarded === true &&
    readiness.canStart;
  useEffect(() => {
    if (!startDue || started.current) return;
    started.current = true;
    void writes.start(readiness.mode);
  });

  const serverReviews = attempt?.protocolVersion === PROTOCOL_VERSION;
  const nextLesson = attempt && lessonAfter(attempt, route);
  const reviewOpen = serverReviews ? (attempt.reviewContent ?? null) !== null : localReview;

  return {
    ...reads,
    ...writes,
    text,
    locale,
    write,
    readiness,
    reviewOpen,
    serverReviews,
    nextLesson,
    current: attempt !== undefined && !attempt.replacementAttemptId,
    full: attempt?.capabilities?.argonExperience === true,
    assessment: attempt?.capabilities?.assessment === true,
    feedback: (attempt && isAsking(attempt) && !reviewOpen && attempt.feedback) || undefined,
    /** No control that writes may be pressed. */
    locked: write.blocked || restartOpen,
    title:
      (!unavailable && (attempt?.title ?? lesson.data?.title)) || text('课程闯关', 'ເກມການຮຽນ'),
    pickerOpen,
    setPickerOpen,
    restartOpen,
    setRestartOpen,
    showPhonetics,
    setShowPhonetics,
    replaceLesson,

    savePreferences: (chosen: GameStudyPreferences) =>
      write.write(async (requestId, isCurrent) => {
        const saved = await learningGamesApi.savePreferences(requestId, chosen);
        if (!isCurrent()) return;
        client.setQueryData(gameKeys.preferences(account), saved);
        await reads.refreshLesson();
        reads.refreshCourses();
      }),

    switchReview() {
      if (!attempt?.question) return;
      if (!serverReviews) return setLocalReview(!localReview);
      const { id: questionId, knowledgeIds: asked } = attempt.question;
      const knowledgeIds = asked.filter((id) => attempt.learnedKnowledgeIds.includes(id));
      return writes.command(
        reviewOpen
          ? { kind: 'close_review', questionId }
          : { kind: 'open_review', questionId, knowledgeIds },
      );
    },

    returnToPath() {
      reads.refreshCourses();
      // The map opens the card of the lesson it is given.
      navigation.popTo('LearningGames', { courseId, lessonId: nextLesson?.id ?? lessonId });
    },

    openOriginalLesson() {
      const grouped = attempt?.flowKind === 'grouped' || lesson.data?.flowKind === 'grouped';
      const inReader = grouped || (attempt ?? lesson.data)?.language !== 'lo';
      navigation.navigate(inReader ? 'LessonContent' : 'SituationalDialogueLesson', {
        courseId,
        lessonId,
      });
    },

    openPreferences: () => navigation.navigate('LearningGamePreferences'),
  };
}

export type Journey = ReturnType<typeof useJourney>;

export interface JourneyProps {
  readonly journey: Journey;
}

export interface AttemptProps extends JourneyProps {
  readonly attempt: GameAttempt;
}
