import {
  type InitialState,
  NavigationContainer,
  type NavigationContainerRefWithCurrent,
} from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { useMemo, useRef, useState } from 'react';
import { useTheme } from '../../design/theme/ThemeProvider';
import type { LearningRoute, RootParams } from '../../navigation/routes/params';
import { ANONYMOUS_ROUTES, SIGNED_IN_ROUTES } from '../../navigation/routes/routeNames';
import { DiscoveryChatTransitionProvider } from '../../social/transition/DiscoveryChatTransitionProvider';
import { type AppLinking, createLinking } from '../linking/createLinking';
import { anonymousScreens } from './anonymousScreens';
import { routeOptions } from './routeOptions';
import { screenBoundary } from './ScreenBoundary';
import { signedInScreens } from './signedInScreens';

const Stack = createNativeStackNavigator();

const ANONYMOUS_STACK = ANONYMOUS_ROUTES.map((name) => (
  <Stack.Screen
    key={name}
    name={name}
    getComponent={anonymousScreens[name]}
    options={routeOptions(name)}
  />
));
// The table is read at the first use of a screen; only then do the features' own tables run.
const SIGNED_IN_STACK = SIGNED_IN_ROUTES.map((name) => (
  <Stack.Screen
    key={name}
    name={name}
    getComponent={() => signedInScreens[name]()}
    options={routeOptions(name)}
  />
));

interface NavigationTreeProps {
  readonly container: NavigationContainerRefWithCurrent<RootParams>;
  readonly anonymous: boolean;
  readonly learningRoute: LearningRoute;
  /** Asked once, when the tree is made. */
  readonly beginning: () => InitialState | undefined;
  /** Hears of every link that is opened while nobody is signed in. */
  readonly onAnonymousLink: (path: string, state: InitialState | undefined) => void;
  readonly onReady: () => void;
  readonly onStateChange: () => void;
}

/** All screens of one account, or of nobody; whoever shows it gives each account a tree of its own. */
export function NavigationTree({
  container,
  anonymous,
  learningRoute,
  beginning,
  onAnonymousLink,
  onReady,
  onStateChange,
}: NavigationTreeProps) {
  const { colors } = useTheme();
  const [initialState] = useState(beginning);
  // With a beginning of its own the tree doesn't follow the link that started the app, yet the
  // browser's half of the library reads that link for every new tree.
  const followsLinks = useRef(initialState === undefined);

  const linking = useMemo((): AppLinking => {
    const own = createLinking(learningRoute, undefined, anonymous);
    return {
      ...own,
      ...(initialState && { getInitialURL: () => null }),
      getStateFromPath(path, options) {
        if (!followsLinks.current) return undefined;
        const state = own.getStateFromPath(path, options);
        if (anonymous) onAnonymousLink(path, state);
        return state;
      },
    };
  }, [learningRoute, anonymous, initialState, onAnonymousLink]);

  return (
    <DiscoveryChatTransitionProvider>
      <NavigationContainer<RootParams>
        ref={container}
        {...(initialState && { initialState })}
        linking={linking}
        documentTitle={{ enabled: false }}
        onReady={() => {
          followsLinks.current = true;
          onReady();
        }}
        onStateChange={onStateChange}
      >
        <Stack.Navigator
          screenLayout={screenBoundary}
          screenOptions={{
            headerShown: false,
            animation: 'slide_from_right',
            // Once one screen says it, those that don't get white signs on their white bars.
            statusBarStyle: 'dark',
            contentStyle: { backgroundColor: colors.background },
          }}
        >
          {anonymous ? ANONYMOUS_STACK : SIGNED_IN_STACK}
        </Stack.Navigator>
      </NavigationContainer>
    </DiscoveryChatTransitionProvider>
  );
}
