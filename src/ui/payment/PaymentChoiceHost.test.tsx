import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Modal } from 'react-native';
import { I18nContext, type I18nValue } from '../../core/i18n/context';
import { feedbackStore } from '../../design/feedback/feedbackStore';
import { DEFAULT_THEME_ID, ThemeProvider } from '../../design/theme/ThemeProvider';
import { PaymentChoiceHost } from './PaymentChoiceHost';
import { paymentChoice } from './paymentChoice';

jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
);

const showHost = () =>
  render(
    <ThemeProvider initialThemeId={DEFAULT_THEME_ID}>
      <I18nContext value={{ lang: 'zh' } as I18nValue}>
        <PaymentChoiceHost />
      </I18nContext>
    </ThemeProvider>,
  );
const ask = async (methods: string[]) => {
  const answered = jest.fn();
  await act(async () => void paymentChoice.choose(methods).then(answered));
  return answered;
};

beforeEach(() => feedbackStore.setForeground(true));

test.each<[string, string | null, () => void]>([
  ['银行卡', 'card', () => fireEvent.press(screen.getByRole('button', { name: '银行卡' }))],
  ['Google Pay', 'google_pay', () => fireEvent.press(screen.getByTestId('payment-choice-wallet'))],
  ['the cross', null, () => fireEvent.press(screen.getByRole('button', { name: '关闭弹窗' }))],
  ['the back button', null, () => screen.UNSAFE_getByType(Modal).props.onRequestClose()],
])('%s answers %p and clears the screen', async (_, method, press) => {
  showHost();
  const answered = await ask(['alipay', 'card', 'google_pay']);
  await act(async () => press());
  expect(answered.mock.calls).toEqual([[method]]);
  expect(screen.queryByTestId('payment-choice')).toBeNull();
});

test('a host that leaves answers for the person', async () => {
  const { unmount } = showHost();
  const answered = await ask(['alipay', 'card']);
  unmount();
  await act(async () => {});
  expect(answered.mock.calls).toEqual([[null]]);
});
