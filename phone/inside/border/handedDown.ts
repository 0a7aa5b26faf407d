import type { Props } from '../react/views';
import { refuse } from './refuse';

/** What packages give to their views although nothing on Android takes it. */
const IN_VAIN: Record<string, readonly string[]> = {
  RNCWebView: ['source'],
  RNSScreen: ['hasLargeHeader', 'sheetInitialDetentIndex', 'sheetLargestUndimmedDetentIndex'],
  RNSScreenContentWrapper: ['stackPresentation'],
  RNSScreenStackHeaderConfig: ['disableTopInsetApplication', 'experimental_userInterfaceStyle'],
  RNSVGSvgViewAndroid: [
    'className',
    'fill',
    'stroke',
    'strokeLinecap',
    'strokeLinejoin',
    'strokeWidth',
    'xmlns',
  ],
  ViewManagerAdapter_ExpoCamera: ['flash'],
  ViewManagerAdapter_ExpoImage: ['backgroundColor', 'containerViewRef', 'nativeViewRef'],
};

/** React Native's own pass on whatever they are given. */
const PASSES_ON = /^(RCT|Android)/;
const REACTS_OWN = ['children', 'ref', 'style'];

/**
 * React leaves out what a view has no property for. So one that a package has lost or renamed is
 * seen only beside what the component was given.
 */
export function checkHandedDown(name: string, given: Props, taken: Props): void {
  if (PASSES_ON.test(name)) return;
  const known = [...REACTS_OWN, ...(IN_VAIN[name] ?? [])];
  for (const [prop, value] of Object.entries(given)) {
    if (value == null || typeof value === 'function' || prop in taken || known.includes(prop))
      continue;
    refuse(`<${name}> has no property "${prop}"`);
  }
}
