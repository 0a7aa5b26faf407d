import { expect, test } from '../harness';

test('an order can be paid after its window was closed, and after the app was ended behind it', async ({
  phone,
}) => {
  phone.device.permissions.notifications.status = 'granted';
  const openCard = async () => {
    await phone.tap('确认支付');
    await phone.tap('银行卡');
  };
  await phone.start();
  await phone.signIn('manivanh');
  await phone.pass(10_000);
  phone.navigation.open('Wallet', { view: 'recharge' });
  await phone.tap('确认充值 ¥6.00');
  await phone.tap('确认');

  phone.device.paysByCard = false;
  await openCard();
  await phone.pass(5000);
  const { thinkingMs } = phone.device;
  phone.device.thinkingMs = Number.POSITIVE_INFINITY;
  await openCard();

  phone.device.thinkingMs = thinkingMs;
  phone.device.paysByCard = true;
  await phone.start();
  phone.navigation.open('Wallet');
  await phone.tap('查看');
  await phone.tap('上次请求结果待确认');
  await phone.tap('恢复原请求');
  expect(phone.text()).toContain('充值订单待支付');
  await openCard();
  await phone.until(() => phone.find('充值成功'), 'say that it is paid');
});
