// For component tests of social screens: a session that the test steers, a cache and a stack.
import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render } from '@testing-library/react-native';
import { type ComponentType, Fragment, type ReactNode } from 'react';
import { type Connection, connectSandbox } from '../../sandbox/testing';
import { createQueryClient, QueryClientProvider } from '../core/query';
import { createStore } from '../core/state/store';
import { useStore } from '../core/state/useController';
import { feedbackStore } from '../design/feedback/feedbackStore';
import { ToastHost } from '../design/feedback/ToastHost';
import { Phone } from '../design/testing';
import type { RootParams } from '../navigation/routes/params';
import { AuthContext, type AuthValue } from '../startup/auth/AuthContext';
import { INITIAL_SESSION_STATE, type SessionState } from '../startup/session/sessionState';

const Stack = createNativeStackNavigator<RootParams>();
const Blank = () => null;

interface SocialAppOptions {
  /** Made beforehand by a test that prepares the sandbox; by default manivanh's. */
  readonly connection?: Connection;
  /** Further routes; "SocialMe" is blank unless it is given. */
  readonly screens?: Partial<Record<keyof RootParams, ComponentType>>;
  readonly around?: ComponentType<{ children?: ReactNode }>;
}

let leave: (() => void) | undefined;

afterEach(() => {
  leave?.();
  leave = undefined;
});

/** Shows `Home` as the first screen of a signed-in app that talks to a sandbox of its own. */
export function renderSocial(Home: ComponentType, options: SocialAppOptions = {}) {
  const { connection = connectSandbox(), screens, around: Around = Fragment } = options;
  const signedIn = (subjectId: string): SessionState => ({
    ...INITIAL_SESSION_STATE,
    status: 'authenticated',
    subjectId,
  });
  const session = createStore(signedIn(connection.account.id));
  let generation = 1;
  const { getSnapshot, subscribe } = session;
  const service = { getSnapshot, subscribe, getGeneration: () => generation };
  const cache = createQueryClient();
  cache.setDefaultOptions({
    ...cache.getDefaultOptions(),
    // No timer may outlive the test.
    mutations: { ...cache.getDefaultOptions().mutations, gcTime: Number.POSITIVE_INFINITY },
  });
  const navigation = createNavigationContainerRef<RootParams>();
  const noteRoute = () => feedbackStore.setRoute(navigation.getCurrentRoute()?.key ?? '');
  const routes = Object.entries({ MainTabs: Home, SocialMe: Blank, ...screens });

  function App() {
    const state = useStore(session);
    const auth = { session: state, service, isAuthenticated: state.status === 'authenticated' };
    return (
      <AuthContext value={auth as AuthValue}>
        <Around>
          <NavigationContainer ref={navigation} onReady={noteRoute} onStateChange={noteRoute}>
            <Stack.Navigator screenOptions={{ headerShown: false }}>
              {routes.map(([name, Screen]) => (
                <Stack.Screen key={name} name={name as keyof RootParams} component={Screen} />
              ))}
            </Stack.Navigator>
          </NavigationContainer>
        </Around>
      </AuthContext>
    );
  }

  const { unmount } = render(
    <Phone>
      <QueryClientProvider client={cache}>
        <App />
        <ToastHost />
      </QueryClientProvider>
    </Phone>,
  );
  leave = () => {
    unmount();
    cache.clear();
    feedbackStore.clear();
  };

  return {
    ...connection,
    cache,
    navigation,
    /** A token's renewal has failed on a bad network. */
    interrupt: () =>
      act(() =>
        session.update({
          status: 'retryable',
          subjectId: null,
          interruptedSubjectId: connection.account.id,
        }),
      ),
    restore: () => act(() => session.set(signedIn(connection.account.id))),
    /** Signs out, and in again when somebody is named. */
    changeAccount: (who?: string) =>
      act(() => {
        generation += 1;
        const anonymous = { ...INITIAL_SESSION_STATE, status: 'anonymous' } as const;
        session.set(who ? signedIn(connection.signInAs(who).id) : anonymous);
      }),
  };
}
