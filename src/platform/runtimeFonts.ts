/** Font files, as an import of a ".ttf" gives them, by the family name that styles will use. */
export type FontFiles = Readonly<Record<string, number>>;

// Loaded with the first call, so that what merely imports this file stays light.
const library = () => require('expo-font') as typeof import('expo-font');

export const isFontLoaded = (family: string): boolean => library().isLoaded(family);

/** Resolves once all can be drawn with. A font is loaded once; one that failed is tried again. */
export const loadFonts = async (fonts: FontFiles): Promise<void> =>
  library().loadAsync({ ...fonts });

/** Lets styles name a family that the system draws. Android does so for any name it does not know. */
export const nameSystemFont = (_family: string): void => {};
