import { optionalNativeModule } from '../../platform/nativeModules';
import type { DevicePreloadPolicy } from './preloadPolicy';

interface PreloadPolicyModule {
  getState(): DevicePreloadPolicy;
  addListener(event: 'onChange', listener: () => void): { remove(): void };
}

const policyModule = optionalNativeModule<PreloadPolicyModule>('QuorvelinPreloadPolicy');

export function readDevicePreloadPolicy(): DevicePreloadPolicy {
  try {
    return policyModule?.getState() ?? { supported: false };
  } catch {
    return { supported: false };
  }
}

/** Reports each change of the device's policy; where it can't, nothing is reported. */
export function observeDevicePreloadPolicy(
  listener: (policy: DevicePreloadPolicy) => void,
): () => void {
  try {
    const subscription = policyModule?.addListener('onChange', () =>
      listener(readDevicePreloadPolicy()),
    );
    return () => subscription?.remove();
  } catch {
    return () => {};
  }
}
