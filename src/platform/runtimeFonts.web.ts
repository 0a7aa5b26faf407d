/*
 * Loads font files into the page and remembers which families are ready. Calls for the same family
 * share one promise in `loading`, and `loaded` gains the family only at the end of `load` or when
 * a system font is named.
 */
import { Asset } from 'expo-asset';
import { ANY_WEIGHT, addFallbackFaces, LINE_BOX, lineBoxOf } from './fonts.web';

export type FontFiles = Readonly<Record<string, number>>;

const loading = new Map<string, Promise<void>>();
const loaded = new Set<string>();

async function load(family: string, file: number): Promise<void> {
  const box = /lao/i.test(family) ? LINE_BOX.lao : LINE_BOX.plain;
  const face = new FontFace(family, `url("${Asset.fromModule(file).uri}")`, {
    weight: ANY_WEIGHT,
    ...lineBoxOf(box),
  });
  await face.load();
  addFallbackFaces(family);
  document.fonts.add(face);
  loaded.add(family);
}

export const isFontLoaded = (family: string): boolean => loaded.has(family);

export async function loadFonts(fonts: FontFiles): Promise<void> {
  await Promise.all(
    Object.entries(fonts).map(([family, file]) => {
      const pending =
        loading.get(family) ??
        load(family, file).catch((error: unknown) => {
          // A kept rejection would be handed to every later call. This runs after the `set` below,
          // as a promise's handlers never run at once.
          loading.delete(family);
          throw error;
        });
      loading.set(family, pending);
      return pending;
    }),
  );
}

/** The browser's stand-ins for the system's fonts are fetched only when a letter needs them. */
export function nameSystemFont(family: string): void {
  if (loaded.has(family)) return;
  addFallbackFaces(family);
  loaded.add(family);
}
