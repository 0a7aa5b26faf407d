import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useEffect } from 'react';
import { Text } from 'react-native';
import { Phone } from '../../design/testing';
import { AuthContext, type AuthValue } from '../auth/AuthContext';
import { useStartupReadOnly } from '../presentation/readOnly';
import { StartupProvider } from '../presentation/StartupProvider';
import { AppVersionGate } from './AppVersionGate';
import { VersionMetadataError } from './installedVersion';
import { resolveUpgradeTarget, type UpgradeTarget } from './upgradeTarget';
import { VersionController } from './VersionController';
import type { VersionDecision } from './versionDecision';

const mockBack: (() => boolean)[] = [];
jest.mock('../../platform/backHandler', () => ({
  onBackPress: (handler: () => boolean) => {
    mockBack.push(handler);
    return () => mockBack.splice(mockBack.indexOf(handler), 1);
  },
}));

jest.mock('../startupCacheInstance', () => {
  let state = { account: null as string | null, tab: null, restored: false };
  const listeners = new Set<() => void>();
  const hold = (account: string | null, restored = false) => {
    state = { account, tab: null, restored };
    for (const listener of listeners) listener();
  };
  return {
    startupCache: {
      hold,
      clear: async () => hold(null),
      confirm: jest.fn((account: string) => hold(account)),
      getSnapshot: () => state,
      subscribe: (listener: () => void) => {
        listeners.add(listener);
        return () => listeners.delete(listener);
      },
      start: () => {},
      flush: async () => {},
    },
  };
});
const { startupCache } = jest.requireMock('../startupCacheInstance');

const SUPPORTED: VersionDecision = {
  client_platform: 'android',
  current_version: '1.2',
  current_build_number: 7,
  supported: true,
  update_required: false,
  latest_version: '1.3',
  latest_build_number: 8,
};
const REQUIRED: VersionDecision = { ...SUPPORTED, supported: false, update_required: true };
const RECOMMENDED: VersionDecision = { ...SUPPORTED, update_policy: 'optional' };

let answer: (result: VersionDecision | Error) => Promise<void>;
let controller: VersionController;
let openTarget: jest.Mock<Promise<void>, [UpgradeTarget]>;
let mounts = 0;

function App() {
  useEffect(() => {
    mounts += 1;
  }, []);
  return <Text>{useStartupReadOnly() ? 'read-only' : 'open'}</Text>;
}

function gate(subjectId: string | null) {
  const session = {
    status: subjectId ? 'authenticated' : 'bootstrapping',
    subjectId,
    learningDirection: { native_language: 'zh', learning_language: 'lo' },
  };
  return (
    <Phone>
      <StartupProvider>
        <AuthContext value={{ session } as AuthValue}>
          <AppVersionGate controller={controller} openTarget={openTarget}>
            <App />
          </AppVersionGate>
        </AuthContext>
      </StartupProvider>
    </Phone>
  );
}

beforeEach(() => {
  mounts = 0;
  startupCache.hold(null);
  startupCache.confirm.mockClear();
  openTarget = jest.fn();
  let settle: (result: VersionDecision | Error) => void = () => {};
  controller = new VersionController(
    () =>
      new Promise((resolve, reject) => {
        settle = (result) => (result instanceof Error ? reject(result) : resolve(result));
      }),
  );
  answer = (result) =>
    act(async () => {
      const check = controller.check();
      await Promise.resolve();
      settle(result);
      await check;
    });
});

const backIsDead = () => mockBack.at(-1)?.() === true;

it('opens on stored content, read-only until the version is known', async () => {
  startupCache.hold('noy', true);
  render(gate('noy'));
  expect(screen.getByText('read-only')).toBeTruthy();
  expect(backIsDead()).toBe(false);
  await answer(SUPPORTED);
  expect(screen.getByText('open')).toBeTruthy();
  expect(backIsDead()).toBe(false);
  expect(mounts).toBe(1);
});

it('waits without stored content, and says why a version cannot be judged', async () => {
  render(gate(null));
  expect(screen.getByRole('progressbar', { name: '正在检查版本' })).toBeTruthy();
  await answer(new VersionMetadataError('unreadable'));
  expect(screen.getByText('版本检查未完成')).toBeTruthy();
  expect(screen.getByText(/Quorvelin/)).toBeTruthy();
  expect(screen.queryByRole('button')).toBeNull();
  expect(backIsDead()).toBe(true);
});

it('recommends a build until it is put off, and leaves the screens beneath alone', async () => {
  render(gate('noy'));
  await answer(SUPPORTED);
  await answer({ ...RECOMMENDED, latest_release_notes: ' \n' });
  expect(screen.getByTestId('app-version-notes')).toHaveTextContent('暂未提供更新说明。');
  await answer(new Error('no network'));
  fireEvent.press(screen.getByTestId('app-version-later'));
  expect(screen.queryByText('建议升级应用')).toBeNull();
  await answer(RECOMMENDED);
  expect(screen.queryByText('建议升级应用')).toBeNull();
  await answer({ ...RECOMMENDED, latest_build_number: 9 });
  expect(screen.getByText('建议升级应用')).toBeTruthy();
  expect(screen.getByText('open')).toBeTruthy();
  expect(mounts).toBe(1);
});

it('takes a barred version out of use', async () => {
  render(gate('noy'));
  await answer(SUPPORTED);
  await answer({ ...REQUIRED, latest_release_notes: '更清楚的发音' });
  expect(screen.queryByText('open')).toBeNull();

  expect(screen.queryByText('更清楚的发音')).toBeNull();
  fireEvent.press(screen.getByRole('button', { name: '更新说明', expanded: false }));
  expect(screen.getByText('更清楚的发音')).toBeTruthy();
  expect(screen.getByRole('button', { name: '更新说明', expanded: true })).toBeTruthy();

  openTarget.mockRejectedValueOnce(new Error('no browser'));
  await act(async () => fireEvent.press(screen.getByTestId('app-version-upgrade')));
  expect(openTarget).toHaveBeenCalledWith(resolveUpgradeTarget('android'));
  expect(screen.getByText('无法打开升级页面，请重试。')).toBeTruthy();

  await answer(new Error('no network'));
  expect(screen.getByText('暂时无法确认版本。')).toBeTruthy();
  await answer({ ...REQUIRED });
  expect(screen.queryByText('无法打开升级页面，请重试。')).toBeNull();
  expect(screen.queryByText('暂时无法确认版本。')).toBeNull();
});

it('keeps stored content in step with the decision, whichever came first', async () => {
  const { rerender } = render(gate(null));
  await answer(REQUIRED);
  await act(async () => startupCache.hold('noy'));
  rerender(gate('noy'));
  expect(startupCache.getSnapshot().account).toBeNull();

  await answer(SUPPORTED);
  expect(startupCache.confirm).toHaveBeenCalledWith('noy', 'lo');
  expect(startupCache.getSnapshot().account).toBe('noy');

  // Signing out clears it a moment before the session ends.
  await act(async () => startupCache.hold(null));
  expect(startupCache.getSnapshot().account).toBeNull();
});

it.each(['http://a.example/app.apk', 'https://me:secret@a.example/app.apk', 'app.apk'])(
  'sends nobody to %s',
  (address) => {
    expect(() => resolveUpgradeTarget('android', address)).toThrow();
  },
);
