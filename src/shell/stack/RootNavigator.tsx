import {
  type InitialState,
  StackActions,
  TabActions,
  useNavigationContainerRef,
} from '@react-navigation/native';
import { useCallback, useEffect, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useChatNotifications } from '../../chat/notifications/useChatNotifications';
import { feedbackStore } from '../../design/feedback/feedbackStore';
import { resolveTabAnchor } from '../../navigation/entries/tabEntries';
import { isTranslationBranch } from '../../navigation/entries/translationBranch';
import type { RootParams } from '../../navigation/routes/params';
import { onBackPress } from '../../platform/backHandler';
import { useAuth } from '../../startup/auth/AuthContext';
import { StartupReadOnlyContext, useStartupReadOnly } from '../../startup/presentation/readOnly';
import { useNavigationPresentation } from '../../startup/presentation/useNavigationPresentation';
import { AuthBootstrapView } from '../../startup/screens/AuthBootstrapView';
import { SessionRecoveryView } from '../../startup/screens/SessionRecoveryView';
import { startupCache } from '../../startup/startupCacheInstance';
import {
  AdvertisingVisitProvider,
  useCreateAdvertisingVisitScope,
} from '../../translation/advertising/AdvertisingVisitProvider';
import { tapShield } from '../../ui/tapShield/tapShield';
import { createLinking } from '../linking/createLinking';
import { learningRouteFor } from '../tabs/learningRoute';
import { initialState } from './initialState';
import { NavigationTree } from './NavigationTree';
import { PendingDeepLink } from './pendingDeepLink';
import { useLearningDirectionNotice } from './useLearningDirectionNotice';
import { useSessionRecovery } from './useSessionRecovery';

interface RootNavigatorProps {
  readonly onReady?: (() => void) | undefined;
}

/** Shows the screens of whoever is signed in, or helps a session that is not there yet. */
export function RootNavigator({ onReady }: RootNavigatorProps) {
  const { session, service, refreshSession, signOut } = useAuth();
  const { account, learningLanguage } = useNavigationPresentation();
  const versionUnconfirmed = useStartupReadOnly();
  const container = useNavigationContainerRef<RootParams>();
  const visit = useCreateAdvertisingVisitScope();

  const { status } = session;
  const signedIn = status === 'authenticated' ? session.subjectId : null;
  const treeKey = signedIn ?? account ?? 'login';
  const learningRoute = learningRouteFor(learningLanguage);
  const readOnly = versionUnconfirmed || (account !== null && status !== 'authenticated');

  // All of this outlives the tree of screens, which goes with its account.
  const links = useRef<PendingDeepLink>(null);
  links.current ??= new PendingDeepLink(status === 'authenticated');
  const lastTreeKey = useRef<string>(null);
  const topRoute = useRef<string>(undefined);
  const gaveUp = useRef(false);
  const notification = useRef<{ account: string; conversationId: string }>(null);

  useSessionRecovery({
    waits: readOnly || status === 'retryable',
    sessionRetryable: status === 'retryable',
    versionUnconfirmed,
    refreshSession,
  });
  useLearningDirectionNotice(session);

  // A restored account has its tree before it is signed in, so no new tree will tell.
  useEffect(() => {
    if (signedIn && lastTreeKey.current === signedIn) links.current?.close();
  }, [signedIn]);

  // On the phone the library does this as well; in the browser nobody else would. Before any
  // screen's own effects, so that screens are asked first.
  useLayoutEffect(
    () =>
      onBackPress(() => {
        if (!container.isReady() || !container.canGoBack()) return false;
        container.goBack();
        return true;
      }),
    [container],
  );

  const rememberLink = useCallback(
    (path: string, state: InitialState | undefined) => links.current?.remember(path, state),
    [],
  );

  function openConversation(conversationId: string): void {
    container.dispatch(StackActions.popTo('MainTabs'));
    container.navigate('Chat', { conversationId });
    // The way back leads to the other chats. The library tells a tab that it has been covered only if
    // it is still the open one by then.
    queueMicrotask(() => {
      const tabs = container.getRootState()?.routes.at(-2);
      if (tabs?.name !== 'MainTabs' || !tabs.state?.key) return;
      const tab = TabActions.jumpTo(resolveTabAnchor('chats', learningRoute));
      container.dispatch({ ...tab, target: tabs.state.key });
    });
  }

  function notificationTapped(conversationId: string): void {
    if (container.isReady()) openConversation(conversationId);
    else if (account) notification.current = { account, conversationId };
  }

  /** Tells who has to know where the person is now. */
  function reportPlace() {
    const state = container.getRootState();
    visit.selectTab(isTranslationBranch(state));
    const top = state?.routes[state.index]?.key;
    if (top !== topRoute.current) tapShield.raise();
    topRoute.current = top;
    const route = container.getCurrentRoute();
    if (route) feedbackStore.setRoute(route.key);
    return route;
  }

  function navigationReady(): void {
    reportPlace();
    gaveUp.current = false;
    lastTreeKey.current = treeKey;
    if (signedIn) links.current?.close();
    const waiting = notification.current;
    notification.current = null;
    if (waiting && waiting.account === account) openConversation(waiting.conversationId);
    if (signedIn && service.pendingLink) container.navigate('LoginMethods');
    onReady?.();
  }

  function navigationChanged(): void {
    const route = reportPlace();
    if (route && !readOnly) startupCache.setTab(route.name);
  }

  function replayLink(): InitialState | undefined {
    const path = links.current?.pathFor(learningLanguage);
    return path == null ? undefined : createLinking(learningRoute).getStateFromPath(path);
  }

  if (status === 'bootstrapping' && account === null) return <AuthBootstrapView />;
  const unreadable = session.reason === 'credential_unreadable';
  if (unreadable || (status === 'retryable' && account === null)) {
    return (
      <SessionRecoveryView
        unreadable={unreadable}
        signOut={() => {
          gaveUp.current = true;
          return signOut();
        }}
      />
    );
  }
  return (
    <StartupReadOnlyContext value={readOnly}>
      <AdvertisingVisitProvider scope={visit}>
        <View style={styles.fill}>
          <NavigationTree
            key={treeKey}
            container={container}
            anonymous={status === 'anonymous'}
            learningRoute={learningRoute}
            beginning={() =>
              initialState({
                status,
                treeKey,
                lastTreeKey: lastTreeKey.current,
                gaveUp: gaveUp.current,
                replay: replayLink,
              })
            }
            onAnonymousLink={rememberLink}
            onReady={navigationReady}
            onStateChange={navigationChanged}
          />
        </View>
      </AdvertisingVisitProvider>
      {account !== null && (
        <ChatNotifications account={account} signedIn={!readOnly} onTap={notificationTapped} />
      )}
    </StartupReadOnlyContext>
  );
}

interface ChatNotificationsProps {
  readonly account: string;
  readonly signedIn: boolean;
  readonly onTap: (conversationId: string) => void;
}

/** A component of its own, so that what it reads never draws the navigators again. */
function ChatNotifications({ account, signedIn, onTap }: ChatNotificationsProps): null {
  useChatNotifications(account, onTap, signedIn);
  return null;
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
