import type { Screens } from '../navigation/routes/screenLoader';
import { LearningGameLessonScreen } from './entry/LearningGameLessonScreen';
import { LearningGamePreferencesScreen } from './entry/LearningGamePreferencesScreen';
import { LearningGamesScreen } from './entry/LearningGamesScreen';

export const gamesScreens: Screens<
  'LearningGames' | 'LearningGameLesson' | 'LearningGamePreferences'
> = {
  LearningGames: () => LearningGamesScreen,
  LearningGameLesson: () => LearningGameLessonScreen,
  LearningGamePreferences: () => LearningGamePreferencesScreen,
};
