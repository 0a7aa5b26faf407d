import { StatusBar } from '../../platform/StatusBar';
import { holdSplash } from '../../platform/splash';
import { StartupLoadingScreen } from '../../startup/screens/StartupLoadingScreen';
import { useAppBootstrap } from '../../startup/useAppBootstrap';
import { AppProviders } from './AppProviders';
import { ConfigIssueBanner } from './ConfigIssueBanner';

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
