/*
 * Checks the colour arithmetic of both ways to draw, then renders the components and looks for
 * their SVG gradients. Those appear only where the native view is not enabled, and only after a
 * layout with a real width and height.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { LinearGradient, RadialGradient } from 'react-native-svg';
import { DEFAULT_THEME_ID, ThemeProvider } from '../../design/theme/ThemeProvider';
import { AppGradient } from './AppGradient';
import { gradientColor, gradientStop } from './gradientColor';
import { MainTabBackground } from './MainTabBackground';

// Alpha is cut, not rounded: half of 255 is 127.5 and becomes 0x7f, and 0.2 of 255 is 51, whose
// half, 25.5, becomes 0x19.
test.each([
  ['#12A179', 1, 0xff12a179],
  ['#12A179', 0.5, 0x7f12a179],
  ['#12A179', 0, 0x0012a179],
  ['rgba(0, 0, 0, 0.2)', 0.5, 0x19000000],
])('%s at %d', (color, alpha, expected) => {
  // `| 0` makes the literal a signed 32-bit number, as the function returns it.
  expect(gradientColor(color, alpha)).toBe(expected | 0);
});

test('what is no colour is refused', () => {
  expect(() => gradientColor('greenish')).toThrow('Expected resolved color');
});

test('a drawn stop keeps the transparency of its colour', () => {
  expect(gradientStop('rgba(0, 18, 255, 0.2)', 0.5)).toEqual({
    stopColor: '#0012ff',
    stopOpacity: 0.1,
  });
});

function lay(element: ReactElement, width: number, height: number) {
  render(element, {
    wrapper: ({ children }) => (
      <ThemeProvider initialThemeId={DEFAULT_THEME_ID}>{children}</ThemeProvider>
    ),
  });
  const frame = screen.root;
  // The test renderer lays nothing out, so the size is sent by hand.
  fireEvent(frame, 'layout', { nativeEvent: { layout: { width, height } } });
}

test.each([
  [300, 600, 2],
  [300, 0, 0],
])('a tab page of %d by %d has %d glows', (width, height, glows) => {
  lay(<MainTabBackground tone="social" />, width, height);
  expect(screen.UNSAFE_queryAllByType(RadialGradient)).toHaveLength(glows);
});

test('gradients on one screen do not take each other’s colours', () => {
  const ids = ['#FF0000', '#00FF00'].map((start) => {
    lay(<AppGradient start={start} middle="#FFFFFF" end="#0000FF" />, 100, 50);
    // `screen` belongs to the latest render, so each pass reads its own gradient.
    return screen.UNSAFE_getByType(LinearGradient).props.id;
  });
  expect(new Set(ids).size).toBe(2);
});
