import { accountScreens } from '../../account/screens';
import type { AnonymousRoute } from '../../navigation/routes/params';
import type { Screens } from '../../navigation/routes/screenLoader';
import { walletScreens } from '../../wallet/screens';

/** For an anonymous session. Apart from the rest, so that no other feature runs before the sign-in. */
export const anonymousScreens: Screens<AnonymousRoute> = { ...accountScreens, ...walletScreens };
