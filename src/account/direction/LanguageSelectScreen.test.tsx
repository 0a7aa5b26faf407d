import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { feedbackStore } from '../../design/feedback/feedbackStore';
import { Phone } from '../../design/testing';
import { AuthContext, type AuthValue } from '../../startup/auth/AuthContext';
import { LanguageSelectScreen } from './LanguageSelectScreen';

const mockNavigation = { goBack: jest.fn(), isFocused: () => true };
jest.mock('../../navigation/entries/useSocialNavigation', () => ({
  useSocialNavigation: () => mockNavigation,
}));

const switchLearningLanguage = jest.fn(async (_language: string) => {});
beforeEach(() => {
  jest.clearAllMocks();
  feedbackStore.setRoute('choice');
});

function show(isAuthenticated: boolean, learns?: 'zh' | 'lo') {
  const learningDirection = learns && { learning_language: learns };
  const service = { switchLearningLanguage, getGeneration: () => 1 };
  const auth = { isAuthenticated, service, session: { learningDirection } };
  render(
    <Phone>
      <AuthContext value={auth as unknown as AuthValue}>
        <LanguageSelectScreen />
      </AuthContext>
    </Phone>,
  );
}
const press = (name: string) =>
  act(async () => fireEvent.press(screen.getByRole('button', { name })));

test('a switch that failed can be tried again, and its success is told on the next screen', async () => {
  switchLearningLanguage.mockRejectedValueOnce(new Error('offline'));
  show(true);
  fireEvent.press(screen.getByRole('radio', { name: '学老挝语, 母语：中文' }));
  await press('切换学习语言');
  screen.getByText('切换失败，请重试');
  expect(mockNavigation.goBack).not.toHaveBeenCalled();

  await press('切换学习语言');
  expect(switchLearningLanguage.mock.calls).toEqual([['lo'], ['lo']]);
  expect(mockNavigation.goBack).toHaveBeenCalledTimes(1);
  act(() => feedbackStore.setRoute('settings'));
  expect(feedbackStore.getSnapshot().active?.message).toBe('已切换学习语言');
});

test('a result that comes after the screen was left changes nothing', async () => {
  let finish = () => {};
  switchLearningLanguage.mockReturnValueOnce(new Promise((resolve) => (finish = resolve)));
  show(true);
  fireEvent.press(screen.getByRole('radio', { name: '学老挝语, 母语：中文' }));
  await press('切换学习语言');
  screen.unmount();
  await act(async () => finish());
  expect(mockNavigation.goBack).not.toHaveBeenCalled();
});

test('confirming what is learnt already only leaves', async () => {
  show(true, 'zh');
  expect(screen.getAllByRole('radio')).toHaveLength(1);
  await press('切换学习语言');
  expect(mockNavigation.goBack).toHaveBeenCalledTimes(1);
  expect(switchLearningLanguage).not.toHaveBeenCalled();
});

test('a guest can look, not choose', async () => {
  show(false);
  for (const card of screen.getAllByRole('radio')) expect(card).toBeDisabled();
  screen.getByText('登录后查看学习语言。');
  expect(screen.queryByRole('button', { name: '切换学习语言' })).toBeNull();
});
