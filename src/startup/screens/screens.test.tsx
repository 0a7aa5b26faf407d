import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { I18nProvider } from '../../core/i18n/I18nProvider';
import { deriveProfile } from '../../core/i18n/languageProfile';
import { ThemeProvider } from '../../design/theme/ThemeProvider';
import { showAlert } from '../../platform/alert';
import { SessionRecoveryView } from './SessionRecoveryView';
import { StartupLoadingScreen } from './StartupLoadingScreen';

jest.mock('../../platform/alert', () => ({ showAlert: jest.fn() }));

const METRICS = {
  frame: { x: 0, y: 0, width: 360, height: 740 },
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
};

it.each([
  ['its own words', undefined, 'ກຳລັງກຽມປະສົບການຮຽນຮູ້ຂອງເຈົ້າ…'],
  ['what it is told', 'ກຳລັງກວດສອບ', 'ກຳລັງກວດສອບ'],
])('waits without any provider, in %s', async (_, status, words) => {
  render(<StartupLoadingScreen lang="lo" status={status} />);
  await act(async () => {});
  expect(screen.getByRole('progressbar', { name: words, busy: true })).toBeTruthy();
  expect(screen.getByText(words)).toBeTruthy();
});

it('signs out once, and can try again when that fails', async () => {
  let fail: (error: Error) => void = () => {};
  const signOut = jest.fn(
    () =>
      new Promise((_, reject) => {
        fail = reject;
      }),
  );
  render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <ThemeProvider initialThemeId="">
        <I18nProvider initialProfile={deriveProfile('lo')}>
          <SessionRecoveryView signOut={signOut} />
        </I18nProvider>
      </ThemeProvider>
    </SafeAreaProvider>,
  );
  const press = () => fireEvent.press(screen.getByTestId('session-recovery-sign-out'));
  press();
  press();
  expect(signOut).toHaveBeenCalledTimes(1);
  await act(async () => fail(new Error('broken')));
  expect(showAlert).toHaveBeenCalledWith('操作未完成，请重试');
  press();
  expect(signOut).toHaveBeenCalledTimes(2);
});
