import type { ComponentType } from 'react';
import { onTrialSwitchChange, trialSwitch } from './trialSwitches';

/** A browser tells nothing about saving data; a trial switch can. */
const preloadPolicy = {
  getState: () =>
    trialSwitch('network') === 'lowData'
      ? { supported: true, lowPower: false, lowData: true }
      : { supported: false },
  addListener: (_event: 'onChange', listener: () => void) => ({
    remove: onTrialSwitchChange(listener),
  }),
};

/** The browser build carries none of the app's other native modules; every caller has its own way without. */
export function optionalNativeModule<Module extends object>(name: string): Module | null {
  return name === 'QuorvelinPreloadPolicy' ? (preloadPolicy as Module) : null;
}

export function nativeModuleView<Props>(_name: string): ComponentType<Props> | null {
  return null;
}
