import type { Screens } from '../navigation/routes/screenLoader';
import { ReadingRoundScreen } from './round/ReadingRoundScreen';
import { ReadingWorkbookScreen } from './workbooks/ReadingWorkbookScreen';
import { ReadingWorkbooksScreen } from './workbooks/ReadingWorkbooksScreen';

export const readingScreens: Screens<'ReadingWorkbooks' | 'ReadingWorkbook' | 'ReadingRound'> = {
  ReadingWorkbooks: () => ReadingWorkbooksScreen,
  ReadingWorkbook: () => ReadingWorkbookScreen,
  ReadingRound: () => ReadingRoundScreen,
};
