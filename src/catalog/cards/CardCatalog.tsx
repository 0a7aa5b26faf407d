import { useState } from 'react';
import type { CardAppearance } from '../../design/theme/resolveThemeColors';
import { DEFAULT_THEME_ID, ThemeProvider } from '../../design/theme/ThemeProvider';
import type { CatalogPageProps } from '../common/catalogPage';
import { CardExamples } from './CardExamples';

/** Gives the page colours of its own, so that dark cards can be seen in a light app. */
export function CardCatalog({ onBack }: CatalogPageProps) {
  const [appearance, setAppearance] = useState<CardAppearance>('light');
  return (
    <ThemeProvider initialThemeId={DEFAULT_THEME_ID} cardAppearance={appearance}>
      <CardExamples
        onBack={onBack}
        appearance={appearance}
        toggleAppearance={() => setAppearance((now) => (now === 'light' ? 'dark' : 'light'))}
      />
    </ThemeProvider>
  );
}
