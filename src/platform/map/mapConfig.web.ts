import { trialSwitch } from '../trialSwitches';

/** The drawn map needs no key. */
export const googleMapsConfigured: { readonly android: boolean } = {
  get android() {
    return trialSwitch('map') !== 'notConfigured';
  },
};
