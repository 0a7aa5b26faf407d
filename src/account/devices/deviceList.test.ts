import { NetworkError, UnauthorizedError } from '../../core/errors/appError';
import type { DeviceRecord } from '../../startup/identity/schemas';
import type { SessionState } from '../../startup/session/sessionState';
import { createDeviceList } from './deviceList';
import { deviceRow, revocationQuestion } from './deviceRows';

const KEY = 'a'.repeat(64);
const record = (id: string, change: Partial<DeviceRecord> = {}): DeviceRecord => ({
  installation_id: id,
  device_key: null,
  platform: 'android',
  device_name: `phone ${id}`,
  last_seen_at: null,
  revoked: false,
  ...change,
});

function open(devices: DeviceRecord[]) {
  const session = {
    generation: 1,
    status: 'authenticated' as SessionState['status'],
    getGeneration: () => session.generation,
    getSnapshot: () => ({ status: session.status }) as SessionState,
    signOutAll: jest.fn(async () => {}),
    revokeDevice: jest.fn(async (_id: string, _own: string) => {}),
  };
  const api = {
    identifyCurrentDevice: jest.fn(async () => {}),
    devices: jest.fn(async () => devices),
  };
  const onLeftovers = jest.fn();
  const list = createDeviceList({
    api,
    session,
    getDeviceKey: async () => KEY,
    getInstallationId: async () => 'own',
    onLeftovers,
  });
  return { api, list, onLeftovers, session };
}

test.each([
  ['by its key, after a reinstall', [record('own'), record('old', { device_key: KEY })], 'old'],
  ['by its installation', [record('other'), record('own')], 'own'],
  ['nowhere', [record('other')], 'own'],
])('this phone is found %s, and signed out as such', async (_, devices, current) => {
  const { list, session } = open(devices);
  await list.load();
  expect(list.getSnapshot()).toMatchObject({ current, busy: false });
  const marked = devices.filter((device) =>
    deviceRow(device, current, 'zh').hint.startsWith('当前设备 · '),
  );
  expect(marked.map((device) => device.installation_id)).toEqual(
    devices.some((device) => device.installation_id === current) ? [current] : [],
  );
  list.ask('other');
  expect(await list.confirm()).toBe(true);
  expect(session.revokeDevice.mock.calls).toEqual([['other', current]]);
});

test('a refused sign-out stays in question; a done one reads the list again', async () => {
  const { api, list, session } = open([record('other')]);
  await list.load();
  list.ask('other');
  session.revokeDevice.mockRejectedValueOnce(new NetworkError());
  const refused = list.confirm();
  list.dismiss();
  expect([await refused, await list.confirm()]).toEqual([false, true]);
  await new Promise(setImmediate);
  expect(list.getSnapshot()).toMatchObject({ target: null, error: null, busy: false });
  expect(api.devices).toHaveBeenCalledTimes(2);
});

test('leaving with all devices tells when this one could not clear what it kept', async () => {
  const { api, list, onLeftovers, session } = open([record('own')]);
  list.ask('all');
  session.signOutAll.mockImplementationOnce(async () => {
    session.generation += 1;
    session.status = 'anonymous';
    throw new Error('storage');
  });
  expect(await list.confirm()).toBe(false);
  await list.load();
  expect(onLeftovers).toHaveBeenCalledTimes(1);
  expect(api.devices).not.toHaveBeenCalled();
});

test.each([
  ['its token could not be renewed', 'retryable', new NetworkError()],
  ['the server had ended the session', 'anonymous', new UnauthorizedError()],
] as const)('a sign-out that failed as %s blames no storage', async (_, status, failure) => {
  const { list, onLeftovers, session } = open([record('other')]);
  list.ask('other');
  session.revokeDevice.mockImplementationOnce(async () => {
    session.status = status;
    list.dispose();
    throw failure;
  });
  expect(await list.confirm()).toBe(false);
  expect(onLeftovers).not.toHaveBeenCalled();
});

test.each([
  [record('a'), 'zh', 'Android · 最近活动: 暂无记录'],
  [record('a', { last_seen_at: 'soon', platform: 'ios' }), 'lo', 'iOS · ເຄື່ອນໄຫວຫຼ້າສຸດ: ບໍ່ມີຂໍ້ມູນ'],
  [record('a', { platform: 'harmonyos' }), 'zh', '最近活动: 暂无记录'],
  [
    record('a', { last_seen_at: new Date(2026, 0, 5, 9, 5).toISOString() }),
    'zh',
    'Android · 最近活动: 01/05 09:05',
  ],
] as const)('when %j was used', (device, lang, hint) => {
  expect(deviceRow(device, '', lang).hint).toBe(hint);
});

test('the question names the device, also one that is not listed any more', () => {
  const devices = [record('own', { device_name: '' })];
  const describe = (id: string) => revocationQuestion(id, devices, 'own', 'zh').description;
  const consequence = '。该设备会退出此账号，再次使用时需要重新登录。';
  expect([describe('own'), describe('gone')]).toEqual([
    `未命名设备 (当前设备)${consequence}`,
    `未命名设备${consequence}`,
  ]);
});
