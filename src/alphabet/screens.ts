import type { ScreenLoader, Screens } from '../navigation/routes/screenLoader';

const courseScreens = () =>
  require('./scenes/SituationalDialogueCourseScreen') as typeof import('./scenes/SituationalDialogueCourseScreen');

const dialogueEntry: ScreenLoader = () => courseScreens().SituationalDialogueEntryScreen;

export const alphabetScreens: Screens<
  | 'AlphabetLearning'
  | 'AlphabetTable'
  | 'AlphabetPractice'
  | 'SituationalDialogueCourse'
  | 'SituationalDialogueLesson'
  | 'Dialogue'
  | 'SceneList'
> = {
  AlphabetLearning: () =>
    (require('./table/AlphabetHubScreen') as typeof import('./table/AlphabetHubScreen'))
      .AlphabetHubScreen,
  AlphabetTable: () =>
    (require('./table/AlphabetLearningScreen') as typeof import('./table/AlphabetLearningScreen'))
      .AlphabetLearningScreen,
  AlphabetPractice: () =>
    (
      require('./practice/AlphabetPracticeScreen') as typeof import('./practice/AlphabetPracticeScreen')
    ).AlphabetPracticeScreen,
  SituationalDialogueCourse: () => courseScreens().SituationalDialogueCourseScreen,
  SituationalDialogueLesson: () =>
    (
      require('./dialogueLesson/SituationalDialogueLessonScreen') as typeof import('./dialogueLesson/SituationalDialogueLessonScreen')
    ).SituationalDialogueLessonScreen,
  Dialogue: dialogueEntry,
  SceneList: dialogueEntry,
};
