import { useState } from 'react';
import { useQuery } from '../../core/query';
import { useRouteParams, useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { useCanSend } from '../../startup/auth/useAccountScope';
import type { GameCourse } from '../api/courseRecords';
import { gameKeys } from '../api/gameKeys';
import { learningGamesApi } from '../api/learningGamesApi';
import { ArgonHub } from '../hub/ArgonHub';
import { stageOfLesson } from '../hub/courseUnitRows';
import { SignedInOnly } from './SignedInOnly';

const NO_COURSES: GameCourse[] = [];

export function LearningGamesScreen() {
  return <SignedInOnly>{(account) => <GameCatalog account={account} />}</SignedInOnly>;
}

function GameCatalog({ account }: { readonly account: string }) {
  const navigation = useSocialNavigation();
  const params = useRouteParams('LearningGames');
  const [stage, setStage] = useState(1);
  const [applied, setApplied] = useState<object>();
  const read = useQuery({
    queryKey: gameKeys.courses(account, stage),
    queryFn: () => learningGamesApi.courses(stage),
    enabled: useCanSend(),
  });
  const courses = read.data ?? NO_COURSES;

  // Once for each set of params, so that the learner can leave that stage again.
  const focusCourse = courses.find(({ id }) => id === params.courseId);
  const focusStage = focusCourse && params.lessonId && stageOfLesson(focusCourse, params.lessonId);
  if (focusStage && applied !== params) {
    setApplied(params);
    setStage(focusStage);
  }

  return (
    <ArgonHub
      {...{ account, courses, stage, navigation }}
      onStageChange={setStage}
      focus={params}
      pending={read.isPending}
      fetching={read.isFetching}
      error={read.error}
    />
  );
}
