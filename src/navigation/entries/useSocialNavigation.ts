import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import type { RootParams, RootRoute } from '../routes/params';

export type RootNavigation = NativeStackNavigationProp<RootParams>;

/** The navigation of the calling screen, which reaches every route of the root stack. */
export function useSocialNavigation(): RootNavigation {
  return useNavigation<RootNavigation>();
}

/** A route that may be opened without params gives a record without members. */
type RouteParams<Name extends RootRoute> = undefined extends RootParams[Name]
  ? Partial<NonNullable<RootParams[Name]>>
  : RootParams[Name];

const NO_PARAMS = Object.freeze({});

/** The params of the calling screen; the name says which route it stands on. */
export function useRouteParams<Name extends RootRoute>(_route: Name): RouteParams<Name> {
  const { params } = useRoute<RouteProp<RootParams, Name>>();
  return (params ?? NO_PARAMS) as RouteParams<Name>;
}
