import { useState } from 'react';
import { useRouteParams } from '../../navigation/entries/useSocialNavigation';
import { useGameOwner } from '../api/useGameWrite';
import { ArgonProvider } from '../kit/ArgonProvider';
import { GameLessonJourney } from '../lesson/GameLessonJourney';
import { LoginPrompt } from './LoginPrompt';

export function LearningGameLessonScreen() {
  const { account } = useGameOwner();
  const {
    courseId,
    lessonId,
    mode = 'learn',
    questionKind,
    attemptId,
  } = useRouteParams('LearningGameLesson');
  // A failed token renewal unmounts the journey. The next one must open its attempt, not start anew.
  const [opened] = useState(() => new Map<string, string>());
  if (!account) return <LoginPrompt />;
  const key = [account, courseId, lessonId, mode, questionKind, attemptId].join(':');
  return (
    <ArgonProvider>
      <GameLessonJourney
        key={key}
        account={account}
        route={{ courseId, lessonId, mode, questionKind, attemptId: opened.get(key) ?? attemptId }}
        onAttempt={(id) => {
          opened.clear();
          opened.set(key, id);
        }}
      />
    </ArgonProvider>
  );
}
