/*
 * Follows the layers of a playback glyph through a wait under fake timers, checking when the
 * spinner appears and how the old picture gives way to the new one.
 */
import { act, render, screen } from '@testing-library/react-native';
import { PlaybackGlyph } from './PlaybackGlyph';

// Motion is reported as allowed, so the outcome does not depend on a device setting.
jest.mock('../../platform/accessibility', () => ({
  isReduceMotionEnabled: () => Promise.resolve(false),
  onReduceMotionChange: () => () => {},
}));

/**
 * Hidden layers are included, so a picture on its way out is still counted.
 */
const shown = () =>
  screen
    .queryAllByTestId(/^glyph-layer-/, { includeHiddenElements: true })
    .map((layer) => String(layer.props.testID).replace('glyph-layer-', ''));
// In small steps, since React draws nothing before a step ends.
async function pass(ms: number) {
  // The time is rounded up to whole steps of 20 ms: 300 takes 15 steps.
  for (let passed = 0; passed < ms; passed += 20) {
    await act(() => jest.advanceTimersByTimeAsync(20));
  }
}
const glyph = (state: string) => <PlaybackGlyph state={state} color="#000000" testID="glyph" />;

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a short wait never shows a spinner, a long one does, and the picture before it returns', async () => {
  render(glyph('idle'));
  await pass(20);
  screen.rerender(glyph('loading'));
  await pass(300);
  expect(shown()).toEqual(['pending']);
  screen.rerender(glyph('buffering'));
  await pass(80);
  // At 380 ms into the wait the layer is still the empty `pending` one; by 680 ms it is the
  // spinner.
  expect(shown()).toEqual(['pending']);
  await pass(300);
  expect(shown()).toEqual(['spinner']);
  screen.rerender(glyph('idle'));
  // Right after the change both layers exist, and the old one is gone 300 ms later.
  expect(shown()).toEqual(['volume', 'spinner']);
  await pass(300);
  expect(shown()).toEqual(['volume']);
  screen.rerender(glyph('loading'));
  expect(shown()).toEqual(['volume', 'pending']);
});
