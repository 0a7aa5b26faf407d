import { type ReactElement, useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { AppPage } from '../../ui/layout/AppPage';
import { useGameAudioPreload } from '../audio/useGameAudioPreload';
import { argonKindOf } from '../kit/argonKinds';
import { GameWriteError } from '../kit/GameStates';
import { layout } from '../kit/look';
import { GameLessonHeader } from './frame/GameLessonHeader';
import { GameQuitSheet } from './frame/GameQuitSheet';
import { journeyFooter } from './frame/journeyFooter';
import { RestartDialog, StepPicker } from './frame/journeyOverlays';
import {
  useAutoContinue,
  useFeedbackAnnouncement,
  useStepPlace,
  useTeachingPage,
} from './journeyEffects';
import { isAsking, type LessonRoute, lessonProgress } from './journeyRules';
import { headerSubtitle } from './journeyTexts';
import { AttemptHeading, CoverageNote, RestartButton } from './phases/attemptFrame';
import { BeforeAttempt, UnavailablePanel } from './phases/BeforeAttempt';
import { CompletedPhase, EndedPhase, ReviewPhase } from './phases/closingPhases';
import { QuestionPhase } from './phases/QuestionPhase';
import { TeachingPhase } from './phases/TeachingPhase';
import { type Journey, useJourney } from './useJourney';

interface Props {
  readonly account: string;
  readonly route: LessonRoute;
  /** Tells the screen which attempt to open should the journey be mounted again. */
  readonly onAttempt: (attemptId: string) => void;
}

function footerAppearance({ feedback, attempt }: Journey) {
  if (feedback) return feedback.outcome === 'incorrect' ? 'error' : 'success';
  return attempt?.phase === 'teaching' || attempt?.phase === 'completed' ? 'canvas' : 'surface';
}

export function GameLessonJourney({ account, route, onAttempt }: Props) {
  const journey = useJourney(account, route);
  const { attempt, attemptId, text, locale, assessment, showPhonetics } = journey;
  const [quitOpen, setQuitOpen] = useState(false);
  const [action, setAction] = useState<ReactElement | null>(null);
  const [drawing, setDrawing] = useState(false);
  const [selectionAudio, setSelectionAudio] = useState(false);
  const stepAnchor = useRef<View>(null);
  const place = useStepPlace(journey);
  const page = useTeachingPage(journey, place.toTop);
  const continuesByItself = useAutoContinue(journey, selectionAudio);
  useFeedbackAnnouncement(journey);
  useGameAudioPreload(attempt, journey.reviewOpen, page.materials);
  useEffect(() => {
    if (attemptId) onAttempt(attemptId);
  }, [attemptId, onAttempt]);

  const phase = attempt?.phase;
  const teaching = phase === 'teaching';
  const header = (
    <GameLessonHeader
      title={journey.title}
      subtitle={headerSubtitle(attempt, page, text)}
      locale={locale}
      stepAnchor={stepAnchor}
      code={teaching ? undefined : argonKindOf(attempt?.question?.kind)?.code}
      progress={
        attempt && {
          ...lessonProgress(attempt, page.index),
          label: text('主线学习进度', 'ຄວາມຄືບໜ້າການຮຽນ'),
        }
      }
      phonetics={showPhonetics}
      onBack={() => setQuitOpen(true)}
      onPickStep={assessment ? undefined : () => journey.setPickerOpen(true)}
      onTogglePhonetics={
        teaching || assessment ? undefined : () => journey.setShowPhonetics(!showPhonetics)
      }
    />
  );

  return (
    <>
      <AppPage
        testID="game-lesson"
        appearance="course"
        contentWidth="reading"
        avoidKeyboard
        active={journey.visible}
        scrollEnabled={!drawing}
        scrollRef={place.scroll}
        header={phase === 'completed' ? <View /> : header}
        footer={journeyFooter(journey, { page, action, continuesByItself })}
        footerAppearance={footerAppearance(journey)}
      >
        <View style={layout.stack}>
          <CoverageNote journey={journey} />
          {journey.unavailable && <UnavailablePanel journey={journey} />}
          {!journey.unavailable && !attempt && <BeforeAttempt journey={journey} />}
          {attempt && (
            <>
              <AttemptHeading {...{ journey, attempt }} heading={place.heading} />
              {teaching && (
                <TeachingPhase {...{ journey, attempt, page }} heading={place.heading} />
              )}
              {isAsking(attempt) && (
                <QuestionPhase
                  {...{ journey, attempt }}
                  onActionChange={setAction}
                  onDrawingChange={setDrawing}
                  onSelectionAudioChange={setSelectionAudio}
                />
              )}
              {phase === 'review' && <ReviewPhase {...{ journey, attempt }} />}
              {phase === 'completed' && <CompletedPhase {...{ journey, attempt }} />}
              {phase === 'ended' && <EndedPhase {...{ journey, attempt }} />}
              <RestartButton {...{ journey, attempt }} />
            </>
          )}
          {!journey.restartOpen && !journey.unavailable && <GameWriteError {...journey.write} />}
        </View>
      </AppPage>
      <StepPicker
        journey={journey}
        anchor={stepAnchor}
        onFirstPage={() => page.changeTeachingPage(0)}
      />
      <GameQuitSheet
        visible={quitOpen}
        locale={locale}
        onContinue={() => setQuitOpen(false)}
        onExit={() => {
          setQuitOpen(false);
          journey.returnToPath();
        }}
      />
      <RestartDialog journey={journey} />
    </>
  );
}
