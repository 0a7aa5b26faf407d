/*
 * Holds the chosen theme and hands it, with the resolved colours, to the components below through
 * a context. The id comes from the caller or from storage, passes through the migration and picks
 * a preset. The colours take another path: they depend on the system colours, the card appearance
 * and the colour theme, not on the id. The hooks at the end read the nearest provider.
 */
import {
  createContext,
  type ReactNode,
  useCallback,
  useContext,
  useEffect,
  useMemo,
  useState,
} from 'react';
import { PREFERENCE_KEYS, preferencesStorage } from '../../core/storage';
import {
  DEFAULT_APP_THEME,
  resolveMigratedThemeId,
  THEME_PRESETS,
  type ThemePreset,
} from './presets';
import {
  type CardAppearance,
  type ColorThemeName,
  resolveThemeColors,
  type ThemeColors,
} from './resolveThemeColors';
import { useD1SystemColors } from './systemColors';

export { DEFAULT_THEME_ID, THEME_PRESETS } from './presets';

export interface ThemeContextValue {
  readonly theme: ThemePreset;
  readonly colorTheme: ColorThemeName;
  readonly colors: ThemeColors;
  readonly themeId: string;
  /**
   * False while the remembered id is still being read, during which `themeId` may yet change.
   */
  readonly isHydrated: boolean;
  readonly setThemeId: (id: string) => void;
  readonly availableThemes: readonly ThemePreset[];
  readonly isDynamicColorEnabled: boolean;
  readonly isDynamicColorActive: boolean;
  readonly systemColorSource: string;
}

interface ThemeStorage {
  getString(key: string): Promise<string | null | undefined>;
  setString(key: string, value: string): Promise<unknown>;
}

interface ThemeProviderProps {
  children?: ReactNode;
  cardAppearance?: CardAppearance | undefined;
  colorTheme?: ColorThemeName | undefined;
  storage?: ThemeStorage | undefined;
  initialThemeId?: string | undefined;
  dynamicColorEnabled?: boolean | undefined;
}

/**
 * The null default is what lets `useTheme` notice that no provider stands above.
 */
const ThemeContext = createContext<ThemeContextValue | null>(null);

export function ThemeProvider({
  children,
  cardAppearance,
  colorTheme: ownColorTheme,
  storage = preferencesStorage,
  initialThemeId,
  dynamicColorEnabled = false,
}: ThemeProviderProps) {
  // Read before this provider renders its own, so it is the next provider further out, or null at
  // the top.
  const enclosing = useContext(ThemeContext);
  // The provider's own choice wins, then the enclosing one. `cardAppearance` has no such step and
  // is not inherited.
  const colorTheme = ownColorTheme ?? enclosing?.colorTheme ?? 'neutral';
  const system = useD1SystemColors(dynamicColorEnabled);
  const [storedId, setStoredId] = useState(() => resolveMigratedThemeId(initialThemeId));
  const [isHydrated, setHydrated] = useState(initialThemeId !== undefined);

  useEffect(() => {
    // An id from the caller takes the place of the remembered one, so storage is not read.
    if (initialThemeId !== undefined) {
      setHydrated(true);
      return;
    }
    // Cleared on unmount or when the storage changes, so that a late answer from an earlier read
    // is ignored.
    let current = true;
    void storage.getString(PREFERENCE_KEYS.themeId).then((stored) => {
      if (!current) return;
      if (stored) {
        const migrated = resolveMigratedThemeId(stored);
        setStoredId(migrated);
        // Writes only if migration changed the id, so the next start finds a current one and a
        // normal start writes nothing.
        if (migrated !== stored) void storage.setString(PREFERENCE_KEYS.themeId, migrated);
      }
      setHydrated(true);
    });
    return () => {
      current = false;
    };
  }, [initialThemeId, storage]);

  const setThemeId = useCallback(
    (id: string) => {
      // The migrated id is both shown and stored. The state changes at once, without waiting for
      // the write.
      const migrated = resolveMigratedThemeId(id);
      setStoredId(migrated);
      void storage.setString(PREFERENCE_KEYS.themeId, migrated);
    },
    [storage],
  );

  const colors = useMemo(
    () => resolveThemeColors(system.colors, cardAppearance, colorTheme),
    [system, cardAppearance, colorTheme],
  );

  // Kept as one object until a part of it changes, because a new context value renders every
  // component that reads it.
  const value = useMemo<ThemeContextValue>(() => {
    // An id without a preset falls back to the default theme. `themeId` is taken from the preset
    // found, so the two agree even then.
    const theme = THEME_PRESETS.find((preset) => preset.id === storedId) ?? DEFAULT_APP_THEME;
    return {
      theme,
      colorTheme,
      colors,
      themeId: theme.id,
      isHydrated,
      setThemeId,
      availableThemes: THEME_PRESETS,
      isDynamicColorEnabled: false,
      isDynamicColorActive: false,
      systemColorSource: system.source,
    };
  }, [colors, colorTheme, isHydrated, setThemeId, storedId, system]);

  return <ThemeContext.Provider value={value}>{children}</ThemeContext.Provider>;
}

export function useTheme(): ThemeContextValue {
  const theme = useContext(ThemeContext);
  if (!theme) throw new Error('useTheme must be used inside <ThemeProvider>.');
  return theme;
}

/**
 * The type parameter ties the result to the name given, so callers get the exact type of that
 * colour group.
 */
export function useContextColors<Name extends keyof ThemeColors['context']>(
  name: Name,
): ThemeColors['context'][Name] {
  return useTheme().colors.context[name];
}

export function useSemanticColor(role: keyof ThemeColors['m3']): string {
  return useTheme().colors.m3[role];
}
