import { notBuilt, type Screens } from '../navigation/routes/screenLoader';

export const gamesScreens: Screens<
  'LearningGames' | 'LearningGameLesson' | 'LearningGamePreferences'
> = {
  LearningGames: notBuilt('LearningGames'),
  LearningGameLesson: notBuilt('LearningGameLesson'),
  LearningGamePreferences: notBuilt('LearningGamePreferences'),
};
