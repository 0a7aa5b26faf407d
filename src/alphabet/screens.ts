import { notBuilt, type Screens } from '../navigation/routes/screenLoader';

const dialogueEntry = notBuilt('Dialogue');

export const alphabetScreens: Screens<
  | 'AlphabetLearning'
  | 'AlphabetTable'
  | 'AlphabetPractice'
  | 'SituationalDialogueCourse'
  | 'SituationalDialogueLesson'
  | 'Dialogue'
  | 'SceneList'
> = {
  AlphabetLearning: notBuilt('AlphabetLearning'),
  AlphabetTable: notBuilt('AlphabetTable'),
  AlphabetPractice: notBuilt('AlphabetPractice'),
  SituationalDialogueCourse: notBuilt('SituationalDialogueCourse'),
  SituationalDialogueLesson: notBuilt('SituationalDialogueLesson'),
  Dialogue: dialogueEntry,
  SceneList: dialogueEntry,
};
