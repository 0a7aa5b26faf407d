import type { ComponentType } from 'react';

/** The browser build carries none of the app's native modules; every caller has its own way without. */
export function optionalNativeModule<Module extends object>(_name: string): Module | null {
  return null;
}

export function nativeModuleView<Props>(_name: string): ComponentType<Props> | null {
  return null;
}
