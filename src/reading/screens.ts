import { notBuilt, type Screens } from '../navigation/routes/screenLoader';

export const readingScreens: Screens<'ReadingWorkbooks' | 'ReadingWorkbook' | 'ReadingRound'> = {
  ReadingWorkbooks: notBuilt('ReadingWorkbooks'),
  ReadingWorkbook: notBuilt('ReadingWorkbook'),
  ReadingRound: notBuilt('ReadingRound'),
};
