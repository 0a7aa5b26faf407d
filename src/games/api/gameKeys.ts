/*
 * Builds array keys that grow from the account outwards, so that a shorter key is a prefix of the
 * longer ones. `everyStage` is the prefix of each `courses` key, and `all` that of every key of
 * the account. Preferences and library sit outside the `content` branch, so a match on that branch
 * leaves them out.
 */
import type { GameLibraryQuery } from './learningGamesApi';

const all = (account: string) => ['learning-games', account] as const;
const content = (account: string) => [...all(account), 'vocabulary-1'] as const;

export const gameKeys = {
  all,
  preferences: (account: string) => [...all(account), 'preferences'],
  everyStage: (account: string) => [...content(account), 'courses'],
  courses: (account: string, stage: number) => [...content(account), 'courses', String(stage)],
  lesson: (account: string, courseId: string, lessonId: string) => [
    ...content(account),
    'lesson',
    courseId,
    lessonId,
  ],
  attempt: (account: string, id: string | undefined) => [...content(account), 'attempt', id],
  library: (account: string, { courseId, lessonId, unitId }: GameLibraryQuery) => [
    ...all(account),
    'library',
    courseId,
    lessonId,
    unitId,
  ],
};
