/*
 * Shows the loading screen until the bootstrap reports ready, then the app itself together with
 * the configuration issues found.
 */
import { StatusBar } from '../../platform/StatusBar';
import { holdSplash } from '../../platform/splash';
import { StartupLoadingScreen } from '../screens/StartupLoadingScreen';
import { useAppBootstrap } from '../useAppBootstrap';
import { AppProviders } from './AppProviders';
import { ConfigIssueBanner } from './ConfigIssueBanner';

// Called on import and not in the component, so it comes before the first render.
holdSplash();

export function App() {
  const { isReady, configIssues } = useAppBootstrap();
  return (
    <>
      <StatusBar style="dark" />
      {isReady ? (
        <>
          <AppProviders />
          <ConfigIssueBanner issues={configIssues} />
        </>
      ) : (
        <StartupLoadingScreen />
      )}
    </>
  );
}
