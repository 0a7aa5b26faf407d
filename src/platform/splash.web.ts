// A browser has no splash screen.
export const holdSplash = (): void => {};
export const hideSplash = (): void => {};
export const splashCovers = (): boolean => false;
export const watchSplash = (): (() => void) => () => {};
