/*
 * Renders the real provider tree with sign-in, network, start and navigation mocked, and checks
 * how it fails and recovers: which boundary catches a broken screen, what stays visible beside it,
 * and what a reset brings back. The banner for configuration issues is tested alone. One flag
 * decides whether the test screen throws.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { setLogLevel } from '../../core/logging/logger';
import { feedbackStore } from '../../design/feedback/feedbackStore';
import { toast } from '../../design/feedback/toast';
import { AppProviders } from './AppProviders';
import { ConfigIssueBanner } from './ConfigIssueBanner';
import { ErrorBoundary } from './ErrorBoundary';

// What the tree holds is tested on its own; here only its shape counts.
jest.mock('../../startup/auth/AuthProvider', () => {
  // Required in here because jest.mock is hoisted above the imports, so the factory cannot rely on
  // them.
  const { AuthContext } = require('../../startup/auth/AuthContext');
  // For nobody the features' providers start nothing.
  const session = { status: 'anonymous', subjectId: null };
  // Gives the same session object at each call, as useSyncExternalStore demands of an unchanged
  // snapshot.
  const service = { getSnapshot: () => session, getGeneration: () => 0, subscribe: () => () => {} };
  const value = { session, service };
  return {
    AuthProvider: ({ children }: { children: React.ReactNode }) => (
      <AuthContext value={value}>{children}</AuthContext>
    ),
  };
});
jest.mock('../../core/network/NetworkProvider', () => ({
  NetworkProvider: ({ children }: { children: React.ReactNode }) => children,
}));
jest.mock('../../platform/appState', () => ({
  currentAppState: () => 'active',
  onAppStateChange: () => () => {},
}));
jest.mock('../../startup/presentation/StartupProvider', () => ({
  StartupProvider: ({ children }: { children: React.ReactNode }) => children,
  useStartupOwner: () => ({ account: null }),
}));
jest.mock('../../startup/version/AppVersionGate', () => ({ AppVersionGate: () => null }));
jest.mock('../stack/RootNavigator', () => ({ RootNavigator: () => null }));

/**
 * Read at each render, so a test can mend the screen between two of them.
 */
let broken = true;
function Screen() {
  if (broken) throw new Error('broken screen');
  return <Text>whole again</Text>;
}

let log: jest.SpyInstance;
beforeEach(() => {
  broken = true;
  // Silences the logger and React's own report of the caught error, while the calls can still be
  // examined.
  log = jest.spyOn(console, 'error').mockImplementation(() => {});
  setLogLevel('error');
});
afterEach(() => log.mockRestore());

it('loses a broken screen, but not the messages over it', () => {
  const { unmount } = render(
    <AppProviders>
      <Screen />
    </AppProviders>,
  );
  expect(screen.getByTestId('error-boundary-navigation')).toBeTruthy();
  expect(log).toHaveBeenCalledWith(
    '[ERROR][error-boundary]',
    'render error',
    expect.objectContaining({ scope: 'navigation', message: 'broken screen' }),
  );
  // The void drops what toast.error returns, so act is given a callback that returns nothing.
  act(() => void toast.error('仍然可见'));
  expect(screen.getByText('仍然可见')).toBeTruthy();
  // Unmounting runs the cleanup in FeedbackLifecycle, which clears the store; the message must not
  // outlive the tree.
  unmount();
  expect(feedbackStore.getSnapshot().active).toBeNull();
});

it('starts a part anew through its own fallback', () => {
  render(
    <ErrorBoundary fallback={(error, reset) => <Text onPress={reset}>{String(error)}</Text>}>
      <Screen />
    </ErrorBoundary>,
  );
  // Mended before the press, since reset renders the children again and a screen still broken
  // would bring the fallback back.
  broken = false;
  fireEvent.press(screen.getByText('Error: broken screen'));
  expect(screen.getByText('whole again')).toBeTruthy();
});

it('names the first thing that is missing in the configuration', () => {
  const issues = ['first', 'second'].map((message) => ({
    code: 'MISSING_API_BASE_URL' as const,
    message,
  }));
  const { rerender } = render(<ConfigIssueBanner issues={issues} />);
  expect(screen.getByTestId('config-issue-banner')).toHaveTextContent('first');
  rerender(<ConfigIssueBanner issues={[]} />);
  expect(screen.queryByTestId('config-issue-banner')).toBeNull();
});
