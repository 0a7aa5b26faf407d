import { expect, test } from '../harness';

test('the question about notifications waits until the first screen is there', async ({
  phone,
}) => {
  phone.device.thinkingMs = 3000;
  await phone.start();
  await phone.signIn('xiaoyu');
  await phone.pass(10_000);
  expect(phone.device.permissions.notifications.status).toBe('granted');
  expect(phone.device.channels.get('messages')).toEqual({ name: '聊天消息', importance: 6 });
  // It sends the app to the background, which ends what is being read.
  expect(phone.log.filter((line) => line.includes('request failed'))).toEqual([]);
});
