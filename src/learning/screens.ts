import type { Screens, TabPages } from '../navigation/routes/screenLoader';

const today = () =>
  (require('./today/TodayStudyScreen') as typeof import('./today/TodayStudyScreen'))
    .TodayStudyScreen;

export const learningScreens: Screens<'ChineseExpression' | 'DailyWords' | 'Review'> = {
  ChineseExpression: () =>
    (
      require('./expression/ChineseExpressionScreen') as typeof import('./expression/ChineseExpressionScreen')
    ).ChineseExpressionScreen,
  DailyWords: today,
  Review: today,
};

export const learningTabPages: TabPages<'learn-lao' | 'learn-zh'> = {
  'learn-lao': () =>
    (require('./home/lao/LearningHomePage') as typeof import('./home/lao/LearningHomePage'))
      .LearningHomePage,
  'learn-zh': () =>
    (
      require('./home/chinese/ChineseLearningPage') as typeof import('./home/chinese/ChineseLearningPage')
    ).ChineseLearningPage,
};
