import {
  notBuilt,
  notBuiltTab,
  type Screens,
  type TabPages,
} from '../navigation/routes/screenLoader';

export const datesScreens: Screens<'DatesFlow' | 'DatesMap'> = {
  DatesFlow: notBuilt('DatesFlow'),
  DatesMap: notBuilt('DatesMap'),
};

export const datesTabPages: TabPages<'discover'> = {
  discover: notBuiltTab('discover'),
};
