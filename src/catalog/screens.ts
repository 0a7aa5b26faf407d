/*
 * Tells the navigation which screen to show for the `Components` route.
 */
import type { Screens } from '../navigation/routes/screenLoader';
import { ComponentsScreen } from './ComponentsScreen';

export const catalogScreens: Screens<'Components'> = {
  Components: () => ComponentsScreen,
};
