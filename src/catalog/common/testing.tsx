import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { I18nProvider } from '../../core/i18n/I18nProvider';
import { deriveProfile } from '../../core/i18n/languageProfile';
import { feedbackStore } from '../../design/feedback/feedbackStore';
import { ToastHost } from '../../design/feedback/ToastHost';
import { DEFAULT_THEME_ID, ThemeProvider } from '../../design/theme/ThemeProvider';

const METRICS = {
  frame: { x: 0, y: 0, width: 360, height: 740 },
  insets: { top: 24, right: 0, bottom: 24, left: 0 },
};

/** Shows a page on a phone that speaks Chinese. Time stands still until it is passed. */
export async function showPage(page: ReactElement): Promise<void> {
  jest.useFakeTimers();
  feedbackStore.setForeground(true);
  render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <ThemeProvider initialThemeId={DEFAULT_THEME_ID}>
        <I18nProvider initialProfile={deriveProfile('lo')}>
          {page}
          <ToastHost />
        </I18nProvider>
      </ThemeProvider>
    </SafeAreaProvider>,
  );
  await pass(0);
}

export const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

/** Something of the page, also while an overlay lies over it. */
export const shown = (id: string) => screen.getByTestId(id, { includeHiddenElements: true });

export const press = (id: string) => fireEvent.press(shown(id));
