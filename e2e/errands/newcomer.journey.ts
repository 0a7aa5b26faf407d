import { registerAsInvited } from '../account/steps';
import { messageRows, sendText } from '../chat/conversationKit';
import { inboxRow } from '../chat/inboxKit';
import { action, deckOf, pass } from '../discovery/kit';
import { press, search } from '../hanzi/kit';
import { expect, test } from '../harness';
import { button, shown } from '../kit/locators';
import { addMainPhoto, fillRequiredFields } from '../profile/kit';
import { backToTabs, fromMenu, openTab } from './steps';

const EMAIL = 'noy@example.com';
const ANSWER = '你好！';
const WORD = '山';

test('an invited newcomer learns a lesson and a word, and is answered by somebody', async ({
  start,
  sandbox,
  passTime,
}) => {
  test.slow();
  const { accounts, referrals } = sandbox.world;
  const invitations = referrals.invitations.length;
  const path = `/invite/${referrals.links[0]?.opaque_code}`;
  const page = await start({ as: null, path, trial: { location: 'granted' } });
  await registerAsInvited(page, sandbox, EMAIL, 'zh');
  await page.getByTestId('chinese-entry-hanzi-course').click();
  expect(referrals.invitations).toHaveLength(invitations + 1);

  await button(page, /^02\./).click();
  await page.getByTestId('hanzi-step-3').click();
  await button(page, '课末回顾与练习').click();
  await button(page, '完成本课').click();
  await expect(shown(page, '本课已完成')).toBeVisible();
  await backToTabs(page);
  await expect(page.getByTestId('chinese-learning-progress')).toContainText('25%');

  await page.getByTestId('chinese-entry-hanzi').click();
  await search(page, WORD);
  await press(page, 'detail-bookmark');
  await expect(button(page, /取消收藏/)).toBeEnabled();
  await backToTabs(page);
  await page.getByTestId('chinese-entry-bookmarks').click();
  await expect(page.getByTestId(/^collection-row-/)).toContainText([WORD]);
  await backToTabs(page);
  await fromMenu(page, 'learning');
  await expect(page.getByTestId('study-display')).toHaveText(WORD);
  await button(page, '查看答案').click();
  await button(page, '认识').click();
  await expect(page.getByText('今日新学 1')).toBeVisible();

  await openTab(page, 'discover');
  await button(page, '完善社交资料').click();
  await fillRequiredFields(page, 'ນ້ອຍ', '老挝');
  await button(page, '保存并继续').click();
  await expect(page.getByText('• 添加主照片')).toBeVisible();
  await addMainPhoto(page);
  await button(page, '保存并继续').click();
  await page.getByTestId('partner-location-enable').click();
  const people = deckOf(sandbox, accounts.byContact('email', EMAIL) ?? EMAIL);
  // The first is somebody who signs in, and so does not answer by herself.
  await pass(page, people, 0, 1);
  await action(page, 'greeting').click();
  await sendText(page, '我在学中文。');
  await expect(messageRows(page)).toContainText(['我在学中文']);
  await passTime(5000);
  await expect(messageRows(page).first()).toContainText(ANSWER);

  await openTab(page, 'chats');
  await expect(inboxRow(page, people[1]?.name ?? '')).toContainText(ANSWER);
  await openTab(page, 'profile');
  await expect(page.getByTestId('profile-identity-text')).toContainText('ນ້ອຍ');
});
