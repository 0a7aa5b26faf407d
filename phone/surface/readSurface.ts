import { readExpoModules } from './expoModules';
import { androidPackages } from './packageFiles';
import { readFeatureFlags, readReactModules } from './reactModules';
import type { Surface } from './surface';

/** Read anew at each run, so that an updated package that lost a function shows by itself. */
export function readSurface(): Surface {
  const packages = androidPackages();
  const expo = readExpoModules(packages);
  const react = readReactModules(packages);
  return {
    expoModules: expo.modules,
    kotlinTypes: expo.types,
    reactModules: react.modules,
    reactViews: react.views,
    androidNames: react.names,
    featureFlags: readFeatureFlags(),
  };
}
