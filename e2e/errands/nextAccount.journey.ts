import type { Page } from '@playwright/test';
import { accountOf } from '../../sandbox/backend';
import type { Sandbox } from '../../sandbox/createSandbox';
import { workbookId } from '../../sandbox/world/reading/workbooks';
import { signOut } from '../account/steps';
import { composerField, messageRows, sendText } from '../chat/conversationKit';
import { inboxRow, inboxRows } from '../chat/inboxKit';
import { writeText } from '../community/kit';
import { sampleLesson } from '../courses/lessons';
import { frontCard } from '../discovery/kit';
import { pickPhoto } from '../explanation/steps';
import { expect, signIn, test } from '../harness';
import { button, field, shown } from '../kit/locators';
import { openRoute } from '../kit/openRoute';
import { entry } from '../reading/steps';
import { profileIdOf } from '../relationships/kit';
import { press, WALLET } from '../wallet/kit';
import { backToTabs, fromMenu, openTab } from './steps';
import { recordsWith, watchRequests, watchScreens } from './traces';

/** In all that the first person types. */
const SECRET = '悄悄话';

/** What waits for its account's return, and is read by no other. */
const KEPT_ON_PURPOSE = [
  'course-progress',
  'pivra.commerce.pending',
  'pivra.dates.confirmation',
  'pivra.practice',
  'pivra.preferences.image_translation_jobs',
  'pivra.preferences.translation_jobs',
  'quorvelin.alphabet-practice.v1',
];

const visit: typeof openRoute = async (page, name, params) => {
  await backToTabs(page);
  await openRoute(page, name, params);
};

/** The screens that keep something, each opened as far as it reads what was kept. */
function screensOf(page: Page, sandbox: Sandbox) {
  const { course, lesson } = sampleLesson(sandbox, 'lao-basics');
  return {
    async lesson() {
      await visit(page, 'LessonContent', { courseId: course.id, lessonId: lesson.id });
      await button(page, '开始练习').click();
      await page.getByTestId('practice-option-1').waitFor();
      // A place is recorded once the server knows of the visit.
      const path = `/api/v1/learning/lessons/${lesson.id}/progress`;
      await expect.poll(() => sandbox.switches.callsOf(path)).not.toEqual([]);
    },
    async alphabet() {
      await visit(page, 'AlphabetPractice', undefined);
      await expect(shown(page, '第 1 / 8 题')).toBeVisible();
    },
    async reading() {
      await visit(page, 'ReadingWorkbook', { workbookId: workbookId('introduction') });
      await entry(page, 'learn').click();
      await expect(button(page, '查看读音')).toBeEnabled();
    },
    async translation(kind: string) {
      await openTab(page, 'translate');
      await page.getByTestId(`translation-entry-${kind}`).click();
    },
    async deck() {
      await openTab(page, 'discover');
      await page.getByTestId('partner-location-enable').click();
      await expect(frontCard(page)).toBeVisible();
    },
    async composer() {
      await openTab(page, 'profile');
      await button(page, '发布帖子').click();
      await expect(page.getByTestId('social-compose-input')).toHaveValue('');
    },
  };
}

async function useEverything(page: Page, sandbox: Sandbox): Promise<void> {
  const { switches, world } = sandbox;
  const open = screensOf(page, sandbox);
  await expect(page.getByTestId('learning-streak')).toHaveText('6');
  await open.lesson();
  await open.alphabet();
  await button(page, '暂时跳过').click();
  await open.reading();
  await visit(page, 'LearningGames', undefined);
  await expect(page.getByTestId('game-node-current').first()).toBeVisible();

  await open.translation('professional');
  await field(page, '翻译原文').fill(`${SECRET}：翻译`);
  await button(page, '翻译').click();
  await expect(page.getByTestId('translation-result')).toBeVisible();
  await visit(page, 'ImageTranslation', undefined);
  await pickPhoto(page);
  await page.getByTestId('image-translation-submit').click();
  await expect(page.getByTestId(/^image-region-/).first()).toBeVisible();

  await open.deck();
  await openTab(page, 'chats');
  await inboxRow(page, 'ມະນີວັນ').click();
  await sendText(page, `${SECRET}：消息`);
  await expect(messageRows(page).first()).toContainText(SECRET);
  await composerField(page).fill(`${SECRET}：草稿`);
  await open.composer();
  await writeText(page, page.getByTestId('social-compose-input'), `${SECRET}：动态`);
  await press(page, 'social-compose-next', 'social-compose-publish');
  await expect(page.getByTestId('social-my-posts')).toContainText(SECRET);

  // Two commands whose outcome stays unknown.
  const { dateId } = world.dates.act.plant('xiaoyu', { role: 'applicant', stage: 'accepted' });
  for (const path of [`/api/v1/social/dates/${dateId}/confirm`, `${WALLET}/orders`]) {
    switches.add({ path, method: 'POST', drop: 'before' });
  }
  await backToTabs(page);
  await fromMenu(page, 'my-dates');
  await press(page, `dates-my-item-${dateId}`);
  await button(page, '确认赴约').click();
  await expect(shown(page, '提交结果尚未确认')).toBeVisible();
  await visit(page, 'Wallet', { view: 'recharge' });
  await press(page, 'wallet-recharge-submit', 'wallet-confirm-submit');
  await expect.poll(() => switches.callsOf(`${WALLET}/orders`).at(-1)?.status).toBe(0);
  await backToTabs(page);
}

async function lookEverywhere(page: Page, sandbox: Sandbox): Promise<void> {
  const open = screensOf(page, sandbox);
  await expect(page.getByTestId('learning-tool-words-count')).toHaveText('0');
  await open.lesson();
  await open.alphabet();
  await open.reading();
  await open.translation('professional');
  await expect(field(page, '翻译原文')).toBeEditable();
  await visit(page, 'ImageTranslation', undefined);
  await expect(page.getByTestId('image-translation-library')).toBeEnabled();
  await open.deck();
  await openTab(page, 'chats');
  await inboxRows(page).first().click();
  await expect(composerField(page)).toHaveValue('');
  await open.composer();
  await backToTabs(page);
  await fromMenu(page, 'my-dates');
  await expect(page.getByTestId('dates-core-myDates')).toBeVisible();
  await visit(page, 'Wallet', undefined);
  await expect(page.getByTestId('wallet-home-amount')).toHaveText('0.00');
}

test('who signs in next finds nothing of the account before', async ({ start, sandbox }) => {
  test.slow();
  sandbox.world.dates.otherPeople.active = false;
  const [first, next] = [accountOf(sandbox, 'xiaoyu'), accountOf(sandbox, 'boyang')];
  next.password = 'another password';
  // Consent is the account's: the phone's permission must not stand for it.
  sandbox.world.social.locations.consent(next.id, false, 1);
  const marks = [SECRET, '林晓雨', first.id, first.number, profileIdOf(sandbox, 'xiaoyu')];
  const page = await start({ as: first, trial: { location: 'granted' } });
  const earlier = watchRequests(page);
  await useEverything(page, sandbox);
  const before = await recordsWith(page, marks);
  expect(before).toEqual(expect.arrayContaining(['pivra.durable.recovery.v1', 'pivra.reading.v2']));
  await signOut(page);

  const credentials = [...earlier.credentials];
  const seen = await watchScreens(page, marks);
  await expect.poll(() => recordsWith(page, marks)).toEqual(KEPT_ON_PURPOSE);
  const later = watchRequests(page);
  await signIn(page, { accountNumber: next.number, password: next.password });
  await lookEverywhere(page, sandbox);

  expect(await seen()).toEqual([]);
  const isOfFirst = (text: string) => [...marks, ...credentials].some((one) => text.includes(one));
  expect(later.texts.filter(isOfFirst)).toEqual([]);
  expect(KEPT_ON_PURPOSE).toEqual(expect.arrayContaining(await recordsWith(page, marks)));
});
