import { NavigationTree } from '../../navigation/shell/root/NavigationTree';
import { RootNavigator } from '../../navigation/shell/root/RootNavigator';
import { AppVersionGate } from '../version/AppVersionGate';
import { versionDecisionSchema } from '../version/versionDecision';
import { AppProviders } from './AppProviders';

/**
 * A module runs when something of it is first named. While the start waits for storage, the
 * processor is free for the modules that take longest and are needed next.
 */
export function loadAhead(): void {
  void [AppProviders, AppVersionGate, versionDecisionSchema, RootNavigator, NavigationTree];
}
