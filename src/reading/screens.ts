import type { Screens } from '../navigation/routes/screenLoader';

export const readingScreens: Screens<'ReadingWorkbooks' | 'ReadingWorkbook' | 'ReadingRound'> = {
  ReadingWorkbooks: () =>
    (
      require('./workbooks/ReadingWorkbooksScreen') as typeof import('./workbooks/ReadingWorkbooksScreen')
    ).ReadingWorkbooksScreen,
  ReadingWorkbook: () =>
    (
      require('./workbooks/ReadingWorkbookScreen') as typeof import('./workbooks/ReadingWorkbookScreen')
    ).ReadingWorkbookScreen,
  ReadingRound: () =>
    (require('./round/ReadingRoundScreen') as typeof import('./round/ReadingRoundScreen'))
      .ReadingRoundScreen,
};
