import type { ComponentType } from 'react';
import { onTrialSwitchChange, trialSwitch } from './trialSwitches';

/** A browser tells nothing about saving data, power or memory; a trial switch can. */
const preloadPolicy = {
  getState() {
    const lowData = trialSwitch('network') === 'lowData';
    const lowPower = trialSwitch('power') === 'low';
    const memoryPressure = trialSwitch('memory') === 'short';
    return { supported: lowData || lowPower || memoryPressure, lowData, lowPower, memoryPressure };
  },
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
