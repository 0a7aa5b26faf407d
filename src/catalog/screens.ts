import type { Screens } from '../navigation/routes/screenLoader';

export const catalogScreens: Screens<'Components'> = {
  Components: () =>
    (require('./ComponentsScreen') as typeof import('./ComponentsScreen')).ComponentsScreen,
};
