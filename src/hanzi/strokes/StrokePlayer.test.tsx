/*
 * Runs the stroke player against a mocked HTML view. The test speaks for the page through the
 * captured props, and reads the player's commands from the mocked inject.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Phone } from '../../design/testing';
import type { HtmlViewProps } from '../../platform/HtmlView';
import { StrokePlayer } from './StrokePlayer';

/**
 * Replaced at every render of the view, so a message goes to the handler that is current.
 */
let mockPage: HtmlViewProps;
const mockInject = jest.fn();
jest.mock('../../platform/HtmlView', () => ({
  HtmlView(props: HtmlViewProps) {
    mockPage = props;
    require('react').useImperativeHandle(props.ref, () => ({ inject: mockInject }));
    return null;
  },
}));

const post = (message: string) => act(() => mockPage.onMessage(message));
const play = () => screen.getByTestId('hanzi-stroke-play');

test('the controls follow the page, and a retry is offered only after a play', async () => {
  render(<StrokePlayer character="人" />, { wrapper: Phone });
  await act(async () => {});
  // This text names no state, so it is dropped and the player stays at loading.
  post('anything');
  expect(play()).toBeDisabled();
  post('ready');
  fireEvent.press(screen.getByText('2 捺'));
  for (const state of ['ready', 'playing', 'paused']) {
    post(state);
    fireEvent.press(play());
  }
  expect(mockInject.mock.calls.flat()).toEqual(
    ['Play(1)', 'Play(null)', 'Pause()', 'Resume()'].map((call) => `window.hanzi${call};true;`),
  );

  post('error');
  fireEvent.press(screen.getByText('重试笔顺'));
  expect(play()).toBeDisabled();
  post('ready');
  // The other speed makes another html, which returns the player to loading and forgets the
  // earlier play. That is why the failure below brings the alert and not the retry.
  fireEvent.press(screen.getByText('常速'));
  expect(screen.getByRole('button', { name: '慢速' })).toBeDisabled();
  act(() => mockPage.onFailure());
  expect(screen.getByRole('alert')).toHaveTextContent('笔顺暂时无法加载');
});
