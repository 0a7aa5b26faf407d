/*
 * Nests the providers of the whole app around its navigation. Two error boundaries divide the
 * tree: the outer one replaces everything, the inner one just the navigation, so the hosts for
 * toasts, alerts and payment choices beside it stay mounted when a screen throws. The stored look
 * is taken as the tree first mounts, and goes to the theme and language providers as their initial
 * values.
 */
import { type ReactNode, useState } from 'react';
import { Dimensions } from 'react-native';
import {
  initialWindowMetrics,
  type Metrics,
  SafeAreaProvider,
} from 'react-native-safe-area-context';
import { ChatRealtimeProvider } from '../../chat/realtime/ChatRealtimeProvider';
import { I18nProvider } from '../../core/i18n/I18nProvider';
import { NetworkProvider } from '../../core/network/NetworkProvider';
import { QueryClientProvider, queryClient } from '../../core/query';
import { ToastHost } from '../../design/feedback/ToastHost';
import { ThemeProvider } from '../../design/theme/ThemeProvider';
import { UserLocationProvider } from '../../social/location/UserLocationProvider';
import { AuthProvider } from '../../startup/auth/AuthProvider';
import { StartupProvider } from '../../startup/presentation/StartupProvider';
import { AppVersionGate } from '../../startup/version/AppVersionGate';
import { FeedbackAlertHost } from '../../ui/confirm/FeedbackAlertHost';
import { PaymentChoiceHost } from '../../ui/payment/PaymentChoiceHost';
import { RootNavigator } from '../stack/RootNavigator';
import { ErrorBoundary } from './ErrorBoundary';
import { FeedbackLifecycle } from './FeedbackLifecycle';
import { takeStoredLook } from './storedLook';

interface AppProvidersProps {
  /** In place of the version gate and the navigation. */
  readonly children?: ReactNode;
  /**
   * Goes to RootNavigator alone, so it has no effect when children are given.
   */
  readonly onNavigationReady?: () => void;
}

/** Everything a screen may rely on. Each provider needs some of those around it. */
export function AppProviders({ children, onNavigationReady }: AppProvidersProps) {
  // The outer boundary lies outside the theme and safe area providers and so catches their
  // failures too, which is why its fallback must do without them. Children of null or undefined
  // bring the navigation; false counts as given and draws nothing.
  return (
    <ErrorBoundary scope="root">
      <SafeAreaProvider initialMetrics={initialWindowMetrics ?? wholeWindow()}>
        <LookProviders>
          <QueryClientProvider client={queryClient}>
            <NetworkProvider>
              <StartupProvider>
                <AuthProvider>
                  <ChatRealtimeProvider>
                    <UserLocationProvider>
                      <AppUIProvider>
                        <FeedbackLifecycle />
                        <ErrorBoundary scope="navigation">
                          {children ?? (
                            <AppVersionGate>
                              <RootNavigator onReady={onNavigationReady} />
                            </AppVersionGate>
                          )}
                        </ErrorBoundary>
                        <ToastHost />
                        <FeedbackAlertHost />
                        <PaymentChoiceHost />
                      </AppUIProvider>
                    </UserLocationProvider>
                  </ChatRealtimeProvider>
                </AuthProvider>
              </StartupProvider>
            </NetworkProvider>
          </QueryClientProvider>
        </LookProviders>
      </SafeAreaProvider>
    </ErrorBoundary>
  );
}

function LookProviders({ children }: { readonly children?: ReactNode }) {
  // The function is handed over, not called, so React runs it for the initial state and not at
  // each render. Taking the look empties it: a second mount gets neither theme nor profile.
  const [{ themeId, profile }] = useState(takeStoredLook);
  return (
    <ThemeProvider initialThemeId={themeId}>
      <I18nProvider initialProfile={profile}>{children}</I18nProvider>
    </ThemeProvider>
  );
}

/** Where overlays of the whole app are hosted; the kit's draw in windows of their own. */
export function AppUIProvider({ children }: { readonly children?: ReactNode }) {
  // Adds no view, so the hosts and the navigation are laid out directly in the parent.
  return children;
}

/** Without first measures the provider would draw nothing until it has taken its own. */
function wholeWindow(): Metrics {
  // Needed where initialWindowMetrics is null. A window of 390 by 844 gives a frame of that size
  // at 0, 0; the insets start at zero until the provider has measured.
  const { width, height } = Dimensions.get('window');
  return {
    frame: { x: 0, y: 0, width, height },
    insets: { top: 0, right: 0, bottom: 0, left: 0 },
  };
}
