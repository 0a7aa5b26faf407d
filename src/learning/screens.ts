import {
  notBuilt,
  notBuiltTab,
  type Screens,
  type TabPages,
} from '../navigation/routes/screenLoader';

const today = notBuilt('DailyWords');

export const learningScreens: Screens<'ChineseExpression' | 'DailyWords' | 'Review'> = {
  ChineseExpression: notBuilt('ChineseExpression'),
  DailyWords: today,
  Review: today,
};

export const learningTabPages: TabPages<'learn-lao' | 'learn-zh'> = {
  'learn-lao': notBuiltTab('learn-lao'),
  'learn-zh': notBuiltTab('learn-zh'),
};
