/*
 * Renders the language screen with a fake account, startup cache and navigation, then presses what
 * a user would press and checks what is shown and called. `show` takes the session status and the
 * learnt language, and the presses go through the real choice component down to a mocked service
 * call. That mock and the navigation mock are shared by the tests, so their calls are cleared
 * before each one.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { feedbackStore } from '../../design/feedback/feedbackStore';
import { Phone } from '../../design/testing';
import { AuthContext, type AuthValue } from '../../startup/auth/AuthContext';
import { StartupProvider } from '../../startup/presentation/StartupProvider';
import type { SessionState } from '../../startup/session/sessionState';
import { INITIAL_STARTUP_SNAPSHOT } from '../../startup/snapshot/types';
import { LanguageSelectScreen } from './LanguageSelectScreen';

/**
 * Jest lifts `jest.mock` above this line and lets its factory name an outer variable only when the
 * name begins with `mock`. The object is read when the hook is called, by which time it exists.
 */
const mockNavigation = { goBack: jest.fn(), isFocused: () => true };
jest.mock('../../navigation/entries/useSocialNavigation', () => ({
  useSocialNavigation: () => mockNavigation,
}));

const switchLearningLanguage = jest.fn(async (_language: string) => {});
// Clearing forgets the recorded calls but keeps the implementations, so a switch still resolves by
// default. The route is set back because the store outlives a test and one of them moves it on.
beforeEach(() => {
  jest.clearAllMocks();
  feedbackStore.setRoute('choice');
});

type Learns = 'zh' | 'lo' | undefined;

/**
 * `learns` goes into the session and `stored` only into the startup snapshot, so a test can give a
 * language that the session itself does not know.
 */
function show(status: SessionState['status'], learns?: Learns, stored?: Learns) {
  const learningDirection = learns && { learning_language: learns };
  const service = { switchLearningLanguage, getGeneration: () => 1 };
  const isAuthenticated = status === 'authenticated';
  const auth = { isAuthenticated, service, session: { status, learningDirection } };
  const snapshot = { ...INITIAL_STARTUP_SNAPSHOT, ...(stored && { language: stored }) };
  const cache = {
    subscribe: () => () => {},
    getSnapshot: () => snapshot,
    start: () => {},
    flush: async () => {},
  };
  render(
    <Phone>
      <StartupProvider cache={cache}>
        <AuthContext value={auth as unknown as AuthValue}>
          <LanguageSelectScreen />
        </AuthContext>
      </StartupProvider>
    </Phone>,
  );
}
/**
 * The async `act` lets the promises started by the press settle, so the next check sees the state
 * after the answer.
 */
const press = (name: string) =>
  act(async () => fireEvent.press(screen.getByRole('button', { name })));

test('a switch that failed can be tried again, and its success is told on the next screen', async () => {
  // Only the first call rejects; the second falls back to the default, which resolves.
  switchLearningLanguage.mockRejectedValueOnce(new Error('offline'));
  show('authenticated');
  fireEvent.press(screen.getByRole('radio', { name: '学老挝语, 母语：中文' }));
  await press('切换学习语言');
  screen.getByText('切换失败，请重试');
  expect(mockNavigation.goBack).not.toHaveBeenCalled();

  await press('切换学习语言');
  // Two equal calls show that the chosen card stays selected after a failure.
  expect(switchLearningLanguage.mock.calls).toEqual([['lo'], ['lo']]);
  expect(mockNavigation.goBack).toHaveBeenCalledTimes(1);
  act(() => feedbackStore.setRoute('settings'));
  expect(feedbackStore.getSnapshot().active?.message).toBe('已切换学习语言');
});

test('a result that comes after the screen was left changes nothing', async () => {
  let finish = () => {};
  // A promise runs its executor at once, so `finish` is the real resolver before anything is
  // pressed.
  switchLearningLanguage.mockReturnValueOnce(new Promise((resolve) => (finish = resolve)));
  show('authenticated');
  fireEvent.press(screen.getByRole('radio', { name: '学老挝语, 母语：中文' }));
  await press('切换学习语言');
  screen.unmount();
  await act(async () => finish());
  expect(mockNavigation.goBack).not.toHaveBeenCalled();
});

test('who learns a language already is promised no other, and only leaves', async () => {
  show('authenticated', 'zh');
  // `getByRole` throws when it finds more than one match, so this also proves that a single card
  // is offered.
  expect(screen.getByRole('radio')).toBeChecked();
  expect(screen.queryByRole('button', { name: '切换学习语言' })).toBeNull();
  fireEvent.press(screen.getByText('返回'));
  expect(mockNavigation.goBack).toHaveBeenCalledTimes(1);
  expect(switchLearningLanguage).not.toHaveBeenCalled();
});

test('a guest can look, not choose', async () => {
  show('anonymous');
  for (const card of screen.getAllByRole('radio')) expect(card).toBeDisabled();
  screen.getByText('登录后查看学习语言。');
  expect(screen.queryByRole('button', { name: '切换学习语言' })).toBeNull();
});

test('while a session is restored, its account sees what it learns', () => {
  show('retryable', undefined, 'lo');
  expect(screen.getByRole('radio', { name: '学老挝语, 母语：中文' })).toBeChecked();
  expect(screen.queryByText('登录后查看学习语言。')).toBeNull();
});
