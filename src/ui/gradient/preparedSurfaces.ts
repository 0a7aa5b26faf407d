import { optionalNativeModule } from '../../platform/nativeModules';
import { createSurfaceCalls, type PreparedTabsModule } from './surfaceCalls';

export type { PresentationEntry } from './surfaceCalls';

export const PREPARED_TABS_MODULE = 'QuorvelinPreparedTabs';

const native = optionalNativeModule<PreparedTabsModule>(PREPARED_TABS_MODULE);
const calls = createSurfaceCalls(native);

/** Whether this build can prepare hidden tabs and show them at once. */
export const supportsPreparedTabs = Boolean(native?.presentViews && native.prepareSurface);

/** The same module draws gradients. */
export const nativeGradientEnabled = supportsPreparedTabs;

export const isNativeInputQuiet = calls.isInputQuiet;
export const prepareNativeTabSurface = calls.prepare;
export const presentNativeTabViews = calls.present;
export const releaseNativeTabSurface = calls.release;
export const releaseNativeTabSurfaces = calls.releaseAll;
