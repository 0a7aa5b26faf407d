import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import type { RootParams, RootRoute } from '../../navigation/routes/params';
import { profileDrawerFields } from '../../profile/fields/profileDrawerFields';

type Options = NativeStackNavigationOptions;
/** As the stack takes them: a record, or a function of what the route was opened with. */
type RouteOptions = Options | ((screen: { route: { params?: object | undefined } }) => Options);

/** Lies over the screen below and brings its own motion. */
const OVERLAY: Options = {
  presentation: 'transparentModal',
  animation: 'none',
  gestureEnabled: false,
  contentStyle: { backgroundColor: 'transparent' },
};

const FROM_BELOW: Options = { animation: 'slide_from_bottom' };

/** The overlay for those openings of a route that ask for it. */
function overlayWhen<Name extends RootRoute>(
  _route: Name,
  isOverlay: (params: Partial<RootParams[Name]>) => boolean,
): RouteOptions {
  return ({ route }) =>
    isOverlay((route.params ?? {}) as Partial<RootParams[Name]>) ? OVERLAY : {};
}

const DIFFERENT: Readonly<Partial<Record<RootRoute, RouteOptions>>> = {
  MainTabs: { gestureEnabled: false },
  SocialField: overlayWhen('SocialField', ({ field = '' }) => profileDrawerFields.includes(field)),
  Chat: overlayWhen('Chat', ({ discoveryTransition }) => Boolean(discoveryTransition)),
  SocialPost: OVERLAY,
  SocialPostPhotoLibrary: OVERLAY,
  Review: FROM_BELOW,
  LanguageSelect: FROM_BELOW,
};

/** Where a route differs from the stack's own options. */
export const routeOptions = (route: RootRoute): RouteOptions => DIFFERENT[route] ?? {};
