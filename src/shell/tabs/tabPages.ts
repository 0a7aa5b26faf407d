import { chatTabPages } from '../../chat/screens';
import { communityTabPages } from '../../community/screens';
import { datesTabPages } from '../../dates/screens';
import { learningTabPages } from '../../learning/screens';
import type { TabRoute } from '../../navigation/routes/params';
import type { TabPages } from '../../navigation/routes/screenLoader';
import { profileTabPages } from '../../profile/screens';
import { translationTabPages } from '../../translation/screens';

/** The page of every tab route, shown as a tab or, without one, by an entry screen. */
export const tabPages: TabPages<TabRoute> = {
  ...learningTabPages,
  ...translationTabPages,
  ...communityTabPages,
  ...datesTabPages,
  ...chatTabPages,
  ...profileTabPages,
};
