import { accountOf } from '../../sandbox/backend';
import { RAILWAY_TRIP_ID } from '../../sandbox/world/chat/samples';
import { expect, test } from '../harness';

test('a question about leaving is not asked again after a message has led away', async ({
  phone,
  sandbox,
}) => {
  const tap = { user_id: accountOf(sandbox, 'manivanh').id, conversation_id: RAILWAY_TRIP_ID };
  const question = '放弃未提交内容并返回？';
  phone.device.permissions.notifications.status = 'granted';
  await phone.start();
  await phone.signIn('manivanh');
  phone.navigation.open('FaceToFaceTranslate');
  await phone.tap('改用文字');
  for (const field of phone.fields()) await phone.type(field, '这个多少钱？');
  await phone.tap('确认文字');
  await phone.back();
  expect(phone.text()).toContain(question);

  await phone.returnBy({ tap });
  expect(phone.navigation.route()).toBe('Chat');
  await phone.back();
  expect(phone.text()).toContain('这个多少钱？');
  expect(phone.text()).not.toContain(question);
});
