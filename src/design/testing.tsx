import { act } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { I18nProvider } from '../core/i18n/I18nProvider';
import { deriveProfile, type LanguageCode } from '../core/i18n/languageProfile';
import { DEFAULT_THEME_ID, ThemeProvider } from './theme/ThemeProvider';

const METRICS = {
  frame: { x: 0, y: 0, width: 360, height: 740 },
  insets: { top: 24, right: 0, bottom: 24, left: 0 },
};

interface PhoneProps {
  speaks?: LanguageCode;
  children?: ReactNode;
}

/** What every part of the app finds around it: a screen with its edges, a theme and a language. */
export function Phone({ speaks = 'zh', children }: PhoneProps) {
  return (
    <SafeAreaProvider initialMetrics={METRICS}>
      <ThemeProvider initialThemeId={DEFAULT_THEME_ID}>
        <I18nProvider initialProfile={deriveProfile(speaks === 'zh' ? 'lo' : 'zh')}>
          {children}
        </I18nProvider>
      </ThemeProvider>
    </SafeAreaProvider>
  );
}

/** Lets time pass that stands still under `jest.useFakeTimers()`. */
export const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
