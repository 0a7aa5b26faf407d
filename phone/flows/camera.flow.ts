import { readFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { RAILWAY_TRIP_ID } from '../../sandbox/world/chat/samples';
import { expect, test } from '../harness';

const PICTURE = readFileSync(resolve(__dirname, '../../assets/icon.png'));

test('a photo outlives the app that the system ended behind the camera', async ({
  phone,
  sandbox,
}) => {
  const { device } = phone;
  device.permissions.notifications.status = 'granted';
  device.permissions.camera.status = 'granted';
  const taken = { uri: 'file:///storage/emulated/0/DCIM/taken.png', width: 3000, height: 4000 };
  device.picked = device.addPhoto(taken, PICTURE);
  await phone.start();
  await phone.signIn('manivanh');
  phone.navigation.open('Chat', { conversationId: RAILWAY_TRIP_ID });
  await phone.tap('更多');
  await phone.tap(/^拍摄/);
  expect(device.unclaimed?.photo).toEqual(taken);

  await phone.start();
  phone.navigation.open('Chat', { conversationId: RAILWAY_TRIP_ID });
  const again = await phone.until(() => phone.find(/^重试上传/), 'give the photo back');
  await phone.tap(again);
  await phone.until(() => !phone.find(/^重试上传/) && !phone.find(/^正在/), 'send it');
  const sent = `/api/v1/chat/conversations/${RAILWAY_TRIP_ID}/image-messages`;
  expect(sandbox.switches.callsOf(sent)).toHaveLength(1);
});
