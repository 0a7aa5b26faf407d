import { walletCopy } from '../../src/wallet/texts/walletCopy';
import { messageRows, sendText } from '../chat/conversationKit';
import { inboxRow } from '../chat/inboxKit';
import { writeText } from '../community/kit';
import { draftCoffee, freeToMeet, standAt } from '../dates/steps';
import { applyAndConfirm, CAFE, checkInTogether } from '../dates/twoPeople';
import { expect, test } from '../harness';
import { button, shown } from '../kit/locators';
import { choose } from '../profile/kit';
import { press, reviewWithdrawal } from '../wallet/kit';
import { openTab } from './steps';

const DAY = 86_400_000;

test('two people, one in each language, go from a post to a meeting and a gift', async ({
  start,
  sandbox,
  passTime,
}) => {
  test.slow();
  const { community, dates, social, wallet } = sandbox.world;
  const [hostId, guestId] = [freeToMeet(sandbox, 'xiaoyu'), freeToMeet(sandbox, 'manivanh')];
  community.audience.active = false;
  social.relationships.unfollow(guestId, hostId);
  const phone = { clock: true, trial: { location: 'granted', camera: 'granted' } } as const;
  const [host, guest] = await Promise.all([
    start({ ...phone, as: 'xiaoyu', path: '/profile' }),
    start({ ...phone, as: 'manivanh', language: 'lo', path: '/chats' }),
  ]);
  await Promise.all([standAt(host, CAFE), standAt(guest, CAFE)]);

  await button(host, '发布帖子').click();
  await writeText(host, host.getByTestId('social-compose-input'), '谁想一起喝咖啡？');
  await host.getByTestId('social-compose-next').click();
  await host.getByTestId('social-compose-visibility').click();
  await choose(host, '公开');
  await host.getByTestId('social-compose-publish').click();
  await expect(host.getByTestId('social-my-posts')).toContainText('谁想一起喝咖啡？');
  const cardId = `social-post-card-${community.own(hostId)[0]?.id}`;

  await guest.goto('/community');
  const card = guest.getByTestId(cardId).first();
  await button(card, 'ເບິ່ງຄຳເຫັນ 0').click();
  await guest.getByTestId('comment-input').fill('ຂ້ອຍຢາກໄປ');
  await button(guest, 'ສົ່ງຄຳເຫັນ').click();
  await expect(guest.getByTestId('social-comment')).toContainText('ຂ້ອຍຢາກໄປ');
  await guest.keyboard.press('Escape');
  await button(card, 'ຕິດຕາມ').click();
  await button(card, 'ເບິ່ງໂປຣໄຟລ໌ 林晓雨').click();
  await expect(guest.getByTestId('partner-name')).toHaveText('林晓雨');
  await expect(button(guest, 'ຕິດຕາມແລ້ວ')).toBeVisible();
  await button(guest, 'ສົ່ງຂໍ້ຄວາມ').click();
  await sendText(guest, 'ມື້ອື່ນວ່າງບໍ?');

  await openTab(host, 'profile');
  await button(host.getByTestId(cardId), /^查看评论/).click();
  await expect(host.getByTestId('social-comment')).toContainText('ຂ້ອຍຢາກໄປ');
  await openTab(host, 'chats');
  await inboxRow(host, 'ມື້ອື່ນວ່າງບໍ?').click();
  await sendText(host, '有空，我来发个约会。');
  await expect(messageRows(guest).first()).toContainText('我来发个约会');

  await openTab(host, 'discover');
  await host.getByTestId('discovery-section-dates').click();
  await host.getByTestId('discovery-create').click();
  await draftCoffee(host);
  await button(host, '发布约会').click();
  await expect(shown(host, '接收申请')).toBeVisible();
  const [date] = dates.hostedBy(hostId);
  if (!date) throw new Error('No date was published.');
  await openTab(guest, 'discover');
  await guest.getByTestId('discovery-section-dates').click();
  await button(guest, 'ເຜີຍແຜ່ໃໝ່').click();
  await applyAndConfirm({ host, guest, dateId: date.id });
  await passTime(date.startAt - sandbox.now());
  await checkInTogether({ host, guest, dateId: date.id });

  // Only a link leads to the gifts.
  await host.goto(`/wallet?recipient_user_id=${guestId}`);
  await button(host, walletCopy.zh.nextGift).click();
  await press(host, 'wallet-confirm-submit');
  await expect(host.getByTestId('wallet-view-gift')).toBeVisible();
  const giftId = wallet.gifts.of(hostId)[0]?.id;
  await passTime(DAY);

  await openTab(guest, 'profile');
  await press(guest, 'profile-quick-wallet');
  await button(guest, 'ຖອນເງິນ').click();
  const available = () => Number(wallet.ledger.balance(guestId, 'available')) / 100;
  await expect
    .poll(() => wallet.ledger.of(guestId).earnings)
    .toContainEqual(expect.objectContaining({ business_type: 'settlement', business_id: giftId }));
  await reviewWithdrawal(guest, available().toFixed(2));
  await press(guest, 'manual-withdraw-submit');
  await expect(guest.getByTestId('wallet-view-withdrawal')).toBeVisible();
  expect(available()).toBe(0);
});
