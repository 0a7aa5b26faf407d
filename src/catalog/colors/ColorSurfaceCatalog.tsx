import { useState } from 'react';
import type { ColorThemeName } from '../../design/theme/colorSurfaceTheme';
import { DEFAULT_THEME_ID, ThemeProvider } from '../../design/theme/ThemeProvider';
import type { CatalogPageProps } from '../common/catalogPage';
import { ColorSurfaceExamples } from './ColorSurfaceExamples';

/** Gives the page colours of its own. A switch repaints it and leaves its state alone. */
export function ColorSurfaceCatalog({ onBack }: CatalogPageProps) {
  const [theme, setTheme] = useState<ColorThemeName>('neutral');
  return (
    <ThemeProvider initialThemeId={DEFAULT_THEME_ID} colorTheme={theme}>
      <ColorSurfaceExamples theme={theme} setTheme={setTheme} onBack={onBack} />
    </ThemeProvider>
  );
}
