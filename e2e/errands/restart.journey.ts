import type { Page } from '@playwright/test';
import { accountOf } from '../../sandbox/backend';
import { inboxRow } from '../chat/inboxKit';
import { deckOf, expectCard, pass, SOCIAL } from '../discovery/kit';
import { expect, picture, test } from '../harness';
import { restartInTime, storedSnapshot } from '../kit/restart';
import { allowPreloading, CONTENT, openSixTabs } from '../shell/preloadKit';
import { press } from '../wallet/kit';
import { recordsWith } from './traces';

const meetings = (page: Page) => page.getByTestId(/^meeting-card-/);

test('restarted without the backend, every tab shows what it showed last, and then fills', async ({
  start,
  sandbox,
  passTime,
}) => {
  test.slow();
  const { chat, community, content, dates, realtime } = sandbox.world;
  const page = await openSixTabs(start, sandbox, { clock: true });
  await allowPreloading(page);
  const people = deckOf(sandbox);
  const sentence = content.daily.sentenceOf('zh')?.display ?? '';
  const post = page.locator(CONTENT.community).first();
  // While the stored copy takes over, the picture from the server still lies beneath it.
  const photo = post.getByAltText('一碗加了鸡蛋和葱花的米线').last();

  async function expectAllButTheDeck(): Promise<void> {
    await press(page, 'tab-learn-zh');
    await expect(page.getByTestId('daily-sentence-text')).toHaveText(sentence);
    await expect(page.getByTestId('chinese-learning-progress')).toContainText('33%');
    await press(page, 'tab-translate');
    await expect(page.getByTestId('translation-entry-professional')).toBeVisible();
    await press(page, 'tab-community');
    await expect(post).toContainText('今天我第一次自己做米线');
    await expect(photo).toHaveAttribute('src', /^blob:/);
    await expect(photo).not.toHaveJSProperty('naturalWidth', 0);
    await press(page, 'tab-chats');
    await expect(inboxRow(page, '林晓雨')).toContainText('很大的词典');
    await press(page, 'tab-profile');
    await expect(page.locator(CONTENT.profile).first()).toContainText('ມະນີວັນ');
    await press(page, 'tab-discover', 'discovery-section-dates');
    await expect(meetings(page).first()).toBeVisible();
    await press(page, 'discovery-section-users');
  }

  await expectAllButTheDeck();
  await pass(page, people, 0, 1);
  const stored = [sentence, '米线', 'dates-discovery', 'my-posts', `"profile","${people[1]?.id}"`];
  await expect(async () => {
    const text = await storedSnapshot(page);
    expect(stored.filter((part) => !text.includes(part))).toEqual([]);
    expect(JSON.stringify(JSON.parse(text).media)).toContain('scene-noodles');
    expect(await recordsWith(page, ['很大的词典'])).toEqual(['pivra.durable.cache.v1']);
  }).toPass({ timeout: 60_000 });

  sandbox.switches.add({ path: '/api/*', drop: 'before' });
  realtime.refusing = true;
  await restartInTime(page, page.getByTestId('discovery-section-users'));
  await expect(page.getByTestId('partner-location-preview-card')).toContainText(
    people[1]?.name ?? '',
  );
  await picture(page, 'errands-deck-offline');
  await expectAllButTheDeck();

  // What happens meanwhile shows without a refresh.
  chat.act.say('xiaoyu', 'manivanh', '你回来啦');
  const author = accountOf(sandbox, 'manivanh').id;
  community.plant({ author, content: '断网的一天' });
  const firstMeeting = (await meetings(page).first().getAttribute('data-testid')) ?? '';
  const date = dates.byId(firstMeeting.replace('meeting-card-', ''));
  dates.act.cancel(date.hostId, date.id);
  sandbox.switches.reset();
  realtime.refusing = false;
  // However late the location is confirmed, who was passed is not shown meanwhile.
  sandbox.switches.add({ path: `${SOCIAL}/me/location`, delayMs: 3000 });
  await passTime(60_000);
  await expectCard(page, people[1]);
  expect(sandbox.switches.callsOf(`${SOCIAL}/profiles/${people[0]?.id}`)).toEqual([]);
  await press(page, 'discovery-section-dates');
  await expect(meetings(page).first()).not.toHaveAttribute('data-testid', firstMeeting);
  await press(page, 'tab-chats');
  await expect(inboxRow(page, '林晓雨')).toContainText('你回来啦');
  await press(page, 'tab-profile');
  await expect(page.locator(CONTENT.profile).first()).toContainText('断网的一天');
  await press(page, 'tab-community');
  await expect(post).toContainText('断网的一天');
  await press(page, 'tab-learn-zh');
  await expect(page.getByTestId('daily-sentence-play')).toBeEnabled();
});
