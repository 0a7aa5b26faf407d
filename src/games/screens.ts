import type { Screens } from '../navigation/routes/screenLoader';

export const gamesScreens: Screens<
  'LearningGames' | 'LearningGameLesson' | 'LearningGamePreferences'
> = {
  LearningGames: () =>
    (require('./entry/LearningGamesScreen') as typeof import('./entry/LearningGamesScreen'))
      .LearningGamesScreen,
  LearningGameLesson: () =>
    (
      require('./entry/LearningGameLessonScreen') as typeof import('./entry/LearningGameLessonScreen')
    ).LearningGameLessonScreen,
  LearningGamePreferences: () =>
    (
      require('./entry/LearningGamePreferencesScreen') as typeof import('./entry/LearningGamePreferencesScreen')
    ).LearningGamePreferencesScreen,
};
