import type { ScreenLoader, Screens } from '../navigation/routes/screenLoader';
import { SituationalDialogueLessonScreen } from './dialogueLesson/SituationalDialogueLessonScreen';
import { AlphabetPracticeScreen } from './practice/AlphabetPracticeScreen';
import {
  SituationalDialogueCourseScreen,
  SituationalDialogueEntryScreen,
} from './scenes/SituationalDialogueCourseScreen';
import { AlphabetHubScreen } from './table/AlphabetHubScreen';
import { AlphabetLearningScreen } from './table/AlphabetLearningScreen';

const dialogueEntry: ScreenLoader = () => SituationalDialogueEntryScreen;

export const alphabetScreens: Screens<
  | 'AlphabetLearning'
  | 'AlphabetTable'
  | 'AlphabetPractice'
  | 'SituationalDialogueCourse'
  | 'SituationalDialogueLesson'
  | 'Dialogue'
  | 'SceneList'
> = {
  AlphabetLearning: () => AlphabetHubScreen,
  AlphabetTable: () => AlphabetLearningScreen,
  AlphabetPractice: () => AlphabetPracticeScreen,
  SituationalDialogueCourse: () => SituationalDialogueCourseScreen,
  SituationalDialogueLesson: () => SituationalDialogueLessonScreen,
  Dialogue: dialogueEntry,
  SceneList: dialogueEntry,
};
