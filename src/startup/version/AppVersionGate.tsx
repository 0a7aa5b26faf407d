import { type ReactNode, useEffect, useInsertionEffect, useSyncExternalStore } from 'react';
import { useI18n } from '../../core/i18n/context';
import { useAutomaticReadRecovery } from '../../core/query';
import { useTheme } from '../../design/theme/ThemeProvider';
import { currentAppState, onAppStateChange } from '../../platform/appState';
import { onBackPress } from '../../platform/backHandler';
import { ScreenContainer } from '../../ui/layout/ScreenContainer';
import { StateView } from '../../ui/states/StateView';
import { StartupReadOnlyContext, versionHold } from '../presentation/readOnly';
import { useStartupSnapshot } from '../presentation/StartupProvider';
import { StartupLoading } from '../screens/StartupLoading';
import { versionController } from './appVersion';
import { gateOutcome } from './gateOutcome';
import { VersionMetadataError } from './installedVersion';
import { RecommendedUpgradeScreen } from './RecommendedUpgradeScreen';
import { StartupUpgradeModal } from './StartupUpgradeModal';
import { openUpgradeTarget, resolveUpgradeTarget } from './upgradeTarget';
import { useCacheInStep } from './useCacheInStep';
import { type UpgradeActions, useUpgrade } from './useUpgrade';
import type { VersionController } from './VersionController';

interface AppVersionGateProps extends Partial<UpgradeActions> {
  readonly children?: ReactNode;
  readonly controller?: VersionController;
}

/** Lets people into the app as far as the server supports the version they have. */
export function AppVersionGate({
  children,
  controller = versionController,
  resolveTarget = resolveUpgradeTarget,
  openTarget = openUpgradeTarget,
}: AppVersionGateProps) {
  const version = useSyncExternalStore(
    controller.subscribe,
    controller.getSnapshot,
    controller.getSnapshot,
  );
  const { phase, decision, error } = version;
  const outcome = gateOutcome(version, useStartupSnapshot());
  const allowed = outcome === 'entered' || outcome === 'recommended';
  const upgrade = useUpgrade(decision, { resolveTarget, openTarget });
  const { t, lang } = useI18n();
  const { colors } = useTheme();
  const copy = t.appVersion;

  useChecksInFront(controller);
  // Whoever stands before a closed gate can press nothing, and is let in soon after the server is back.
  useAutomaticReadRecovery(error, controller.check, true, allowed ? undefined : 2);
  useCacheInStep(decision, allowed);
  // Before the screens inside begin their work.
  useInsertionEffect(() => versionHold.set(!allowed), [allowed]);
  const open = allowed || outcome === 'read-only';
  useEffect(() => (open ? undefined : onBackPress(() => true)), [open]);

  if (open) {
    return (
      <>
        <StartupReadOnlyContext value={!allowed}>{children}</StartupReadOnlyContext>
        {decision && outcome === 'recommended' && (
          <RecommendedUpgradeScreen
            decision={decision}
            upgrade={upgrade}
            onLater={controller.dismiss}
          />
        )}
      </>
    );
  }
  if (decision && outcome === 'required') {
    return (
      <StartupUpgradeModal
        decision={decision}
        opening={upgrade.opening}
        simulated={upgrade.target?.simulated ?? false}
        targetUnavailable={!upgrade.target}
        openFailed={upgrade.openFailed}
        failed={phase === 'failed'}
        onUpgrade={upgrade.open}
      />
    );
  }
  if (outcome === 'failed') {
    const unreadable = error instanceof VersionMetadataError;
    return (
      <ScreenContainer testID="app-version-gate">
        <StateView
          kind="error"
          error={error}
          title={copy.failed}
          description={unreadable ? copy.metadataUnavailable : copy.failedDetail}
          retryLabel={copy.retry}
          onRetry={controller.check}
        />
      </ScreenContainer>
    );
  }
  return (
    <StartupLoading
      testID="app-version-gate"
      colors={colors.semantic.startup}
      lang={lang}
      status={copy.checking}
    />
  );
}

/** Asks at the start, and again whenever the app comes to the front. */
function useChecksInFront(controller: VersionController): void {
  useEffect(() => {
    controller.checkAtStart();
    let last = currentAppState();
    return onAppStateChange((state) => {
      if (state === 'active' && last !== 'active') void controller.check();
      last = state;
    });
  }, [controller]);
}
