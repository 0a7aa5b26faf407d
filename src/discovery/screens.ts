import { notBuilt, type Screens } from '../navigation/routes/screenLoader';

export const discoveryScreens: Screens<'SocialDiscover' | 'SocialPeople'> = {
  SocialDiscover: notBuilt('SocialDiscover'),
  SocialPeople: notBuilt('SocialPeople'),
};
