import { useRouteParams } from '../../navigation/entries/useSocialNavigation';
import { ArgonProvider } from '../kit/ArgonProvider';
import { GameLessonJourney } from '../lesson/GameLessonJourney';
import { SignedInOnly } from './SignedInOnly';

export function LearningGameLessonScreen() {
  const {
    courseId,
    lessonId,
    mode = 'learn',
    questionKind,
    attemptId,
  } = useRouteParams('LearningGameLesson');
  const route = { courseId, lessonId, mode, questionKind, attemptId };
  return (
    <SignedInOnly>
      {(account) => (
        <ArgonProvider>
          <GameLessonJourney key={Object.values(route).join(':')} {...{ account, route }} />
        </ArgonProvider>
      )}
    </SignedInOnly>
  );
}
