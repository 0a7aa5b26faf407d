// What must not cost more the longer somebody has used the app, and the more friends they have.
import { fromMore, messageRows, openChat } from '../../e2e/chat/conversationKit';
import { feedOf, SOCIAL } from '../../e2e/community/kit';
import { button } from '../../e2e/kit/locators';
import { Canvas } from '../../sandbox/pictures/canvas';
import type { Bench, Figure, Measure } from './kit/bench';
import { memoryOf, scrollThrough, timeUntil } from './kit/inPage';
import type { StartWork, StoredStarts } from './kit/storedStarts';
import { type UsedPhone, usedPhone } from './kit/usedPhone';
import { exportPhone, runWithoutJit } from './kit/withoutJit';

const ROUNDS = 3;
/** Each answer takes so long that a time tells how many of them somebody waits for. */
const SLOW = { path: '/api/*', delayMs: 500 };

type Amount = readonly [of: string, value: number];

function compared(name: string, unit: Figure['unit'], small: Amount, large: Amount): Figure[] {
  const figure = ([of, value]: Amount): Figure => ({ name: `${name}, ${of}`, value, unit });
  const ratio = large[1] / small[1];
  return [
    figure(small),
    figure(large),
    { name: '  times as much', value: ratio, unit: '', goal: 1.5 },
  ];
}

/** Whatever else the machine does only adds. */
async function shortest(measure: () => Promise<number>): Promise<number> {
  const times: number[] = [];
  while (times.length < ROUNDS) times.push(await measure());
  return Math.min(...times);
}

async function fromLikeToHeart({ sandbox, start }: Bench, pages: number): Promise<number> {
  const { switches } = sandbox;
  switches.reset();
  const page = await start({ path: '/community' });
  await feedOf(page).hover();
  while (switches.callsOf(`${SOCIAL}/feed`).length < pages) {
    await page.mouse.wheel(0, 3000);
    await page.waitForTimeout(50);
  }
  await page.waitForTimeout(1000);
  switches.add(SLOW);
  const time = await shortest(async () => {
    const cards = page.getByTestId(/^social-post-card-/);
    const unliked = cards.filter({ has: button(page, /^点赞/) }).last();
    const id = (await unliked.getAttribute('data-testid')) ?? '';
    const like = button(page.getByTestId(id), /^点赞/);
    await like.click({ trial: true });
    const heart = `[data-testid="${id}"] [aria-label^="取消点赞"]`;
    return timeUntil(page, () => like.click(), heart);
  });
  await page.close();
  return time;
}

async function fromRecallToChat({ sandbox, start }: Bench, pages: number): Promise<number> {
  const { switches, world } = sandbox;
  const { act } = world.chat;
  switches.reset();
  const page = await start();
  await page.getByRole('tab').first().waitFor();
  await openChat(page, { conversationId: act.conversation('manivanh', 'ruoxi').id });
  // It can't be pressed while what is on the screen is covered.
  const older = '[data-testid="chat-messages"] [aria-label="加载更早的消息"]';
  for (let loaded = 1; loaded < pages; loaded += 1) {
    const read = page.waitForResponse(/before_seq/);
    await page.locator(`${older}:enabled`).dispatchEvent('click');
    await read;
  }
  await scrollThrough(page.getByTestId('chat-messages'), messageRows(page), { steps: 3 * pages });
  const time = await shortest(async () => {
    switches.reset();
    act.say('yuhang', 'manivanh', '我到万象了');
    await page.waitForTimeout(3000);
    switches.add(SLOW);
    const recall = async () => act.recallLast('yuhang', 'manivanh');
    const untilCovered = await timeUntil(page, recall, `${older}:disabled`);
    return untilCovered + (await timeUntil(page, async () => {}, `${older}:enabled`));
  });
  await page.close();
  return time;
}

/** Noise, which no encoder makes small. */
function photo(): Buffer {
  const grain = () => 255 * Math.random();
  return Buffer.from(new Canvas(600, () => [grain(), grain(), grain()]).png());
}

/** With four chats opened, in some of which nine pictures could not be sent. */
async function heapAfter({ sandbox, start }: Bench, batches: number): Promise<number> {
  const { switches, world } = sandbox;
  switches.reset();
  switches.add({ path: '/api/v1/chat/uploads/*', drop: 'before' });
  const page = await start();
  await page.getByRole('tab').first().waitFor();
  const photos = Array.from({ length: 9 }, (_, at) => ({
    name: `${at}.png`,
    mimeType: 'image/png',
    buffer: photo(),
  }));
  for (const [at, { id }] of world.chat.act.plantConversations('manivanh', 4).entries()) {
    await openChat(page, { conversationId: id });
    await messageRows(page).first().waitFor();
    if (at < batches) {
      const chooser = page.waitForEvent('filechooser');
      await fromMore(page, '相册');
      await (await chooser).setFiles(photos);
      await button(page, '重试上传').waitFor({ timeout: 60_000 });
    }
    await page.keyboard.press('Escape');
    await messageRows(page).first().waitFor({ state: 'detached' });
  }
  const heap = await memoryOf(page);
  await page.close();
  return heap;
}

async function monthOfUse(): Promise<Figure[]> {
  const { given } = await exportPhone();
  const phones: UsedPhone[] = [];
  try {
    for (const chats of [1, 100]) phones.push(await usedPhone(given, chats));
    const [few = 0, many = 0] = phones.map(({ kilobytesPerMessage }) => kilobytesPerMessage);
    const [visit, month] = await runWithoutJit<StoredStarts, [StartWork, StartWork]>(
      'storedStarts',
      { ...given, stored: phones.map(({ stored }) => stored) },
    );
    const work = 'script work from stored content to the tabs';
    return [
      ...compared(
        'written for each message of ten lively minutes',
        'kB',
        ['1 chat opened', few],
        ['100 chats opened', many],
      ),
      ...compared(work, 'ms', ['after a visit', visit.first], ['after a month', month.first]),
      ...compared(
        'script work from there until rest',
        'ms',
        ['after a visit', visit.rest],
        ['after a month', month.rest],
      ),
    ];
  } finally {
    for (const { close } of phones) await close();
  }
}

export const measure: Measure = async (bench) => {
  const { chat, community } = bench.sandbox.world;
  community.audience.active = false;
  community.fill(2000);
  chat.otherPeople.active = false;
  chat.act.plantMessages('manivanh', 'ruoxi', 1000);
  return [
    ...(await monthOfUse()),
    ...compared(
      'from a like to its heart',
      'ms',
      ['3 pages of the feed', await fromLikeToHeart(bench, 3)],
      ['40 pages', await fromLikeToHeart(bench, 40)],
    ),
    ...compared(
      'from a recall elsewhere to the shown chat',
      'ms',
      ['2 pages of it', await fromRecallToChat(bench, 2)],
      ['30 pages', await fromRecallToChat(bench, 30)],
    ),
    ...compared(
      'memory after four chats',
      'MB',
      ['no pictures', await heapAfter(bench, 0)],
      ['nine failed pictures in each', await heapAfter(bench, 4)],
    ),
  ];
};
