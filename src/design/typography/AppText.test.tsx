/*
 * Renders `AppText` inside the theme provider with the platform's font scaling mocked, and reads
 * back the flattened style, label and props of the drawn text. To play a changed system setting, a
 * test sets the module variables and then calls the registered listeners inside `act`.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { StyleSheet, type TextStyle } from 'react-native';
import type { FontScalingModule } from '../../platform/fontScalingModule';
import { ThemeProvider } from '../theme/ThemeProvider';
import { AppText } from './AppText';
import { ControlTextAlignmentContext, TextTypefaceContext } from './textContexts';

/**
 * Jest lifts `jest.mock` above the imports and lets its factory refer to these variables only
 * because their names begin with `mock`. The factory reads them inside functions, so a value set
 * later by a test is seen.
 */
let mockModule: FontScalingModule | null = null;
let mockScale = 1;
let mockDensity = 2;
const mockListeners = new Set<() => void>();
jest.mock('../../platform/fontScaling', () => ({
  fontScalingModule: () => mockModule,
  currentFontScale: () => mockScale,
  textUnitPixels: () => mockScale * mockDensity,
  subscribeFontScale: (listener: () => void) => {
    mockListeners.add(listener);
    return () => mockListeners.delete(listener);
  },
}));

beforeEach(() => {
  mockModule = null;
  mockScale = 1;
});

const show = (text: ReactNode) =>
  render(<ThemeProvider initialThemeId="pivra-light">{text}</ThemeProvider>);
const styleOf = (text: string): TextStyle =>
  StyleSheet.flatten(screen.getByText(text).props.style) ?? {};

test('each script is drawn in its family and the text is read as one', () => {
  show(<AppText>Hello 你好</AppText>);
  expect(styleOf('Hello ')).toMatchObject({ fontFamily: 'Roboto', letterSpacing: 0.5 });
  expect(styleOf('你好')).toMatchObject({ fontFamily: 'sans-serif', letterSpacing: 0 });
  expect(screen.getByLabelText('Hello 你好')).toBeTruthy();
});

test('a text that tells news is announced', () => {
  show(<AppText aria-live="polite">已保存</AppText>);
  expect(screen.getByText('已保存').props.accessibilityLiveRegion).toBe('polite');
});

test('numbers between words are runs of their own', () => {
  show(<AppText>共{42}个</AppText>);
  expect(styleOf('42')).toMatchObject({ fontFamily: 'Roboto' });
  expect(screen.getByText('共42个')).toBeTruthy();
});

test('a family of the caller, or of the screen, replaces those of the scripts', () => {
  show(
    <TextTypefaceContext value={(text) => (text === '好' ? 'Game' : null)}>
      <AppText>好</AppText>
      <AppText>走😀</AppText>
      <AppText style={{ fontFamily: 'Brush' }}>Go 你</AppText>
    </TextTypefaceContext>,
  );
  expect(styleOf('好').fontFamily).toBe('Game');
  expect(styleOf('😀').fontWeight).toBe('400');
  expect(styleOf('Go 你').fontFamily).toBe('Brush');
});

test('texts inside inherit the scaling, and all follow a new system size', () => {
  mockModule = { scaledSp: (size) => size * mockScale };
  show(
    <AppText maxFontSizeMultiplier={1.5}>
      外<AppText>里</AppText>
    </AppText>,
  );
  expect(styleOf('里').fontSize).toBe(16);
  mockScale = 2;
  act(() => {
    for (const listener of mockListeners) listener();
  });
  // The inner text has no limit of its own and takes 1.5 from the outer one: 16 × 1.5 = 24, not 16
  // × 2 = 32.
  expect(styleOf('里').fontSize).toBe(24);
  expect(screen.getByText('里').props.allowFontScaling).toBe(false);
});

test('a new display size makes the views of a text anew, which keep their pixels', () => {
  const views: unknown[] = [];
  show(<AppText ref={(view) => void (view && views.push(view))}>字</AppText>);
  // A text unit goes from 2 pixels to 3, so the key `font-2` turns into `font-3` and React mounts
  // a second view.
  mockDensity = 3;
  act(() => {
    for (const listener of mockListeners) listener();
  });
  expect(new Set(views).size).toBe(2);
});

test('a control centres the letters of its label, and measures again for a new one', () => {
  mockModule = { textInkBounds: () => ({ top: -11, bottom: 3 }) };
  const label = (text: string) => (
    <ThemeProvider initialThemeId="pivra-light">
      <ControlTextAlignmentContext value={true}>
        <AppText style={{ padding: 5 }}>{text}</AppText>
      </ControlTextAlignmentContext>
    </ThemeProvider>
  );
  const view = render(label('好'));
  fireEvent(screen.getByText('好'), 'textLayout', {
    nativeEvent: { lines: [{ text: '好', y: 0, height: 20, ascender: 15 }] },
  });
  // With the baseline at 15, the ink reaches from 15 - 11 = 4 to 15 + 3 = 18 in a line of 20. That
  // leaves 4 above and 2 below, so the bottom gets 2 more: 5 + 2 = 7.
  expect(styleOf('好')).toMatchObject({ paddingTop: 5, paddingBottom: 7 });
  view.rerender(label('再见'));
  // The insets were stored under a key that holds the old content, so they stop applying before
  // the new text is laid out.
  expect(styleOf('再见')).not.toHaveProperty('paddingBottom');
});
