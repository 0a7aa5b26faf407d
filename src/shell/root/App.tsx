/*
 * Draws the loading screen until the bootstrap is ready, then the providers and, as a later
 * sibling, the banner for configuration issues. Holding the splash, checking the version and
 * reading the stored look begin as the module loads, before the first render.
 */
import { StatusBar } from '../../platform/StatusBar';
import { holdSplash } from '../../platform/splash';
import { StartupLoading, StartupLoadingHost } from '../../startup/screens/StartupLoading';
import { useAppBootstrap } from '../../startup/useAppBootstrap';
import { versionController } from '../../startup/version/appVersion';
import { TapShieldRoot } from '../../ui/tapShield/TapShieldViews';
import { AppProviders } from './AppProviders';
import { ConfigIssueBanner } from './ConfigIssueBanner';
import { readLookAhead } from './storedLook';

holdSplash();
// The answer travels while the first screen is drawn and stored content is read.
versionController.checkAhead();
// Not awaited: a look that arrives after the providers have taken theirs is dropped.
void readLookAhead();

export function App() {
  const { isReady, configIssues } = useAppBootstrap();
  return (
    <TapShieldRoot>
      <StatusBar style="dark" />
      <StartupLoadingHost>
        {isReady ? (
          <>
            <AppProviders />
            <ConfigIssueBanner issues={configIssues} />
          </>
        ) : (
          <StartupLoading />
        )}
      </StartupLoadingHost>
    </TapShieldRoot>
  );
}
