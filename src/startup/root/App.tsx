import { useEffect } from 'react';
import { StatusBar } from '../../platform/StatusBar';
import { holdSplash } from '../../platform/splash';
import { StartupLoadingScreen } from '../screens/StartupLoadingScreen';
import { useAppBootstrap } from '../useAppBootstrap';
import { AppProviders } from './AppProviders';
import { ConfigIssueBanner } from './ConfigIssueBanner';
import { loadAhead } from './loadAhead';

holdSplash();

export function App() {
  const { isReady, configIssues } = useAppBootstrap();
  useEffect(loadAhead, []);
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
