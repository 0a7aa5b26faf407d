import type { Screens, TabPages } from '../navigation/routes/screenLoader';
import { ChineseExpressionScreen } from './expression/ChineseExpressionScreen';
import { ChineseLearningPage } from './home/chinese/ChineseLearningPage';
import { LearningHomePage } from './home/lao/LearningHomePage';
import { TodayStudyScreen } from './today/TodayStudyScreen';

const today = () => TodayStudyScreen;

export const learningScreens: Screens<'ChineseExpression' | 'DailyWords' | 'Review'> = {
  ChineseExpression: () => ChineseExpressionScreen,
  DailyWords: today,
  Review: today,
};

export const learningTabPages: TabPages<'learn-lao' | 'learn-zh'> = {
  'learn-lao': () => LearningHomePage,
  'learn-zh': () => ChineseLearningPage,
};
