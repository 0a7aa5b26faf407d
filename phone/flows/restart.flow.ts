import { expect, test } from '../harness';

test.beforeEach(async ({ phone }) => {
  phone.device.permissions.notifications.status = 'granted';
  await phone.start();
  await phone.signIn('manivanh');
  // What is on the screens is put aside a little later.
  await phone.pass(10_000);
});

test('a start without a network shows what is stored', async ({ phone }) => {
  phone.device.online = false;
  await phone.start();
  expect(phone.navigation.routes()).toEqual(['MainTabs']);
  expect(phone.text()).toContain('每日一句');

  phone.navigation.open('Settings');
  await phone.rest();
  expect(phone.text()).toContain('学中文');

  await phone.setOnline(true);
  await phone.pass(30_000);
  phone.navigation.open('AccountDevices');
  await phone.rest();
  expect(phone.text()).toContain('当前设备');
});

test('a secure store that cannot be read leads to signing in', async ({ phone }) => {
  phone.device.brokenSecrets.add('get');
  await phone.start();
  await phone.pass(10_000);
  expect(phone.text()).toContain('无法读取登录信息');
  // Signing in writes the secrets anew.
  await phone.tap('退出并重新登录');
  phone.device.brokenSecrets.clear();
  await phone.signIn('manivanh');
  expect(phone.text()).toContain('每日一句');
});

test('a secure store that fails once is read again', async ({ phone }) => {
  phone.device.brokenSecrets.add('get');
  await phone.start();
  phone.device.brokenSecrets.clear();
  await phone.pass(30_000);
  expect(phone.navigation.routes()).toEqual(['MainTabs']);
});
