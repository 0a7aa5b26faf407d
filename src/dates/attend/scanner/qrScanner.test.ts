import { createListeners } from '../../../core/state/store';
import type { AppPhase } from '../../../platform/appState';
import { trialPermission } from '../../../platform/permission';
import type { QrCamera } from '../../../platform/qrCameraTypes';
import { encodeCheckInQr } from '../checkInQr';
import { createQrScanner } from './qrScanner';

const DATE = '0a1b2c3d-0000-4000-8000-00000000abcd';
const HOUR = 3_600_000;
const codeOf = (otp: string) => encodeCheckInQr(DATE, otp, Date.now() + 9 * HOUR, 0) ?? '';
const refusal = () => Promise.reject(new Error('no'));

async function openScanner(camera: Partial<QrCamera> = {}, serverOffsetMs = 0) {
  const phases = createListeners<[AppPhase]>();
  const target = {
    dateId: DATE,
    serverOffsetMs,
    closesAt: Date.now() + HOUR,
    onCode: jest.fn(),
    onClose: jest.fn(),
  };
  const granted = async () => trialPermission('granted');
  const scanner = createQrScanner({
    target: () => target,
    loadCamera: async () => ({
      permission: granted,
      requestPermission: granted,
      Viewfinder: () => null,
      ...camera,
    }),
    openSettings: refusal,
    onAppStateChange: phases.subscribe,
  });
  scanner.activate();
  await new Promise((resolve) => setTimeout(resolve));
  return { ...scanner, ...target, enter: phases.notify };
}

it('handles one code at a time, and the next only after a rescan', async () => {
  const scanner = await openScanner();
  scanner.scan('a menu');
  scanner.scan(codeOf('111111'));
  expect(scanner.getSnapshot().failure).toBe('invalid');
  scanner.rescan();
  scanner.scan(codeOf('222222'));
  scanner.scan(codeOf('333333'));
  expect(scanner.onCode.mock.calls).toEqual([['222222']]);
});

it('takes no code once the window has closed by the server’s clock', async () => {
  const scanner = await openScanner({}, 3 * HOUR);
  scanner.scan(codeOf('111111'));
  scanner.rescan();
  expect(scanner.getSnapshot().failure).toBe('window');
  expect(scanner.onCode).not.toHaveBeenCalled();
});

it('closes when the app leaves, unless its own permission question sent it away', async () => {
  const scanner = await openScanner({ permission: async () => trialPermission('refused') });
  const asked = scanner.askPermission();
  scanner.enter('background');
  await asked;
  expect(scanner.onClose).not.toHaveBeenCalled();
  expect(scanner.getSnapshot()).toMatchObject({ asking: false, permission: { granted: true } });
  scanner.enter('background');
  expect(scanner.onClose).toHaveBeenCalledTimes(1);
});

it.each([
  ['reading the permission', { permission: refusal }, 'rescan'],
  ['asking for it', { requestPermission: refusal }, 'askPermission'],
  ['opening the settings', {}, 'openSettings'],
] as const)('is unavailable when %s fails', async (_, camera, step) => {
  const scanner = await openScanner(camera);
  await scanner[step]();
  expect(scanner.getSnapshot()).toMatchObject({ failure: 'unavailable', asking: false });
});
