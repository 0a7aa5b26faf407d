import { requireNativeView, requireOptionalNativeModule } from 'expo';
import type { ComponentType } from 'react';

/** One of the app's own native modules, or null in a build that does not carry it. */
export function optionalNativeModule<Module extends object>(name: string): Module | null {
  return requireOptionalNativeModule<Module>(name);
}

/** The view that such a module draws. Ask for it only after its module was found. */
export function nativeModuleView<Props>(name: string): ComponentType<Props> | null {
  return requireNativeView<Props>(name);
}
