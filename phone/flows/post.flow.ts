import { readFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { accountOf } from '../../sandbox/backend';
import { expect, test } from '../harness';

const PICTURE = readFileSync(resolve(__dirname, '../../assets/icon.png'));
const PHOTO = { uri: 'file:///storage/emulated/0/DCIM/market.png', width: 3000, height: 2000 };
const TEXT = '手机上的第一条动态';

test('a post keeps its text when the text size changes, and takes a picture along', async ({
  phone,
  sandbox,
}) => {
  phone.device.permissions.notifications.status = 'granted';
  phone.device.addPhoto(PHOTO, PICTURE);
  await phone.start();
  await phone.signIn();
  phone.navigation.open('SocialCompose');
  await phone.rest();
  const field = phone.fields().at(-1);
  if (!field) throw new Error('There is nothing to write in.');
  await phone.type(field, TEXT);

  await phone.changeTextSize(1.3);
  expect(phone.navigation.route()).toBe('SocialCompose');
  expect(phone.fields().map(({ props }) => props.text)).toContain(TEXT);

  await phone.tap('选择图片');
  await phone.tap('market.png');
  await phone.tap('完成选择');
  await phone.tap('下一步');
  await phone.tap('发布');
  await phone.until(() => phone.text().includes(TEXT) && phone.find('发布动态'), 'list the post');

  const posts = sandbox.world.community.own(accountOf(sandbox, 'manivanh').id);
  expect(posts.find(({ content }) => content === TEXT)?.pictures).toHaveLength(1);
  // The picture itself stays where it was.
  expect(phone.device.files.has(PHOTO.uri)).toBe(true);
});
