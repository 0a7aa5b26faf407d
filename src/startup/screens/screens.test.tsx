import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Phone } from '../../design/testing';
import { showAlert } from '../../platform/alert';
import { hideSplash, holdSplash } from '../../platform/splash';
import { SessionRecoveryView } from './SessionRecoveryView';
import { StartupLoading, StartupLoadingHost } from './StartupLoading';
import { StartupLoadingScreen } from './StartupLoadingScreen';

jest.mock('../../platform/alert', () => ({ showAlert: jest.fn() }));
jest.mock('expo-splash-screen', () => ({
  setOptions: () => {},
  preventAutoHideAsync: async () => {},
  hideAsync: async () => {},
}));

it.each([
  ['its own words', undefined, 'ກຳລັງກຽມປະສົບການຮຽນຮູ້ຂອງເຈົ້າ…'],
  ['what it is told', 'ກຳລັງກວດສອບ', 'ກຳລັງກວດສອບ'],
])('waits without any provider, in %s', async (_, status, words) => {
  render(<StartupLoadingScreen lang="lo" status={status} />);
  await act(async () => {});
  expect(screen.getByRole('progressbar', { name: words, busy: true })).toBeTruthy();
  expect(screen.getByText(words)).toBeTruthy();
});

it('is drawn just before the splash screen goes, and only if the start still waits', async () => {
  holdSplash();
  const { rerender } = render(
    <StartupLoadingHost>
      <StartupLoading />
    </StartupLoadingHost>,
  );
  expect(screen.queryByRole('progressbar')).toBeNull();
  await act(async () => hideSplash());
  expect(screen.getByRole('progressbar')).toBeTruthy();
  rerender(<StartupLoadingHost />);
  expect(screen.queryByRole('progressbar')).toBeNull();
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
    <Phone>
      <SessionRecoveryView signOut={signOut} />
    </Phone>,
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
