import { resolve } from 'node:path';
import { type BrowserContext, test as base, expect, type Page } from '@playwright/test';
import type { Sandbox } from '../sandbox/createSandbox';
import { type RunningSandbox, startServer } from '../sandbox/server';
import { createPeople } from '../sandbox/world/people';
import { API_PLACEHOLDER, WEB_FOLDER } from '../scripts/webBuild';
import { pressOnlyArrivedSheets } from './kit/arrivedSheets';
import { NO_PRELOADING, type StartOptions, startApp } from './kit/startApp';
import { leaveAtRest, watchStorage } from './kit/storageAtRest';
import { setTrial } from './trial';

export { expect };

/** A run of one feature has a build of its own. */
const folder = process.env.JOURNEY_BUILD ?? WEB_FOLDER;

interface Fixtures {
  /** Whether the page shows the app when the test begins; false leaves time to set things up. */
  opened: boolean;
  server: RunningSandbox;
  /** This test's own backend: its people, switches, sent codes and received calls. */
  sandbox: Sandbox;
  /** A phone of its own with each call, signed in already. Who uses it needs no `page`. */
  start(options?: StartOptions): Promise<Page>;
  /** Moves the sandbox's clock, and with it the time and the timers of phones started with `clock`. */
  passTime(ms: number): Promise<void>;
  /** The phones that `start` has handed out. */
  phones: { context: BrowserContext; followsClock: boolean }[];
}

/** A journey's finger is quicker than any person's. */
const steady = (context: BrowserContext) =>
  Promise.all([watchStorage(context), pressOnlyArrivedSheets(context)]);

/** Every test has a backend and a phone-sized page of its own. Its addresses begin with "/". */
export const test = base.extend<Fixtures>({
  opened: [true, { option: true }],
  // biome-ignore lint/correctness/noEmptyPattern: Playwright reads the names from the pattern.
  server: async ({}, use) => {
    const server = await startServer({ web: { folder, placeholder: API_PLACEHOLDER } });
    await use(server);
    await server.close();
  },
  sandbox: async ({ server }, use) => use(server.sandbox),
  baseURL: async ({ server }, use) => use(server.url),
  page: async ({ page, opened }, use) => {
    const errors: Error[] = [];
    page.on('pageerror', (error) => errors.push(error));
    await setTrial(page, NO_PRELOADING);
    await steady(page.context());
    if (opened) await page.goto('/');
    await use(leaveAtRest(page));
    expect(errors, 'errors that the page did not catch').toEqual([]);
  },
  phones: async ({ server: _outlivesThem }, use) => {
    const phones: Fixtures['phones'] = [];
    await use(phones);
    await Promise.all(phones.map(({ context }) => context.close()));
  },
  start: async ({ browser, server, phones }, use) => {
    const errors: Error[] = [];
    await use(async (options) => {
      const context = await browser.newContext();
      phones.push({ context, followsClock: options?.clock === true });
      context.on('weberror', (event) => errors.push(event.error()));
      await steady(context);
      return leaveAtRest(await startApp(context, server, options));
    });
    expect(errors, 'errors that a page did not catch').toEqual([]);
  },
  passTime: ({ sandbox, phones }, use) =>
    use(async (ms) => {
      sandbox.clock.advance(ms);
      const following = phones.filter(({ followsClock }) => followsClock);
      await Promise.all(following.map(({ context }) => context.clock.fastForward(ms)));
    }),
});

export interface SignInAccount {
  accountNumber: string;
  password?: string;
}

function whoLearns(language: 'zh' | 'lo'): SignInAccount {
  const person = createPeople().find(({ password, learns }) => password && learns === language);
  if (!person) throw new Error(`Nobody who learns ${language} can sign in.`);
  return person;
}

/** The two people whom a journey can be. */
export const accounts = { learnsChinese: whoLearns('zh'), learnsLao: whoLearns('lo') };

/** Matches a text in whichever language the app speaks. */
export function either(chinese: string, lao: string): RegExp {
  const [first, second] = [chinese, lao].map((text) => text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&'));
  return new RegExp(`^(${first}|${second})$`);
}

// Also while a running sign-in covers it and a screen reader can't find it.
const passwordField = (page: Page) =>
  page.getByRole('textbox', { name: either('密码', 'ລະຫັດຜ່ານ'), includeHidden: true });

/** Fills in the sign-in form and sends it. */
export async function submitSignIn(page: Page, account: SignInAccount): Promise<void> {
  const name = either('用户账号或邮箱', 'ເບີບັນຊີ ຫຼື ອີເມວ');
  await page.getByRole('textbox', { name }).fill(account.accountNumber);
  await passwordField(page).fill(account.password ?? '');
  await page.getByRole('button', { name: either('登录', 'ເຂົ້າລະບົບ') }).click();
}

/** Signs in with a password, from the sign-in screen to the first screen behind it. */
export async function signIn(
  page: Page,
  account: SignInAccount = accounts.learnsChinese,
): Promise<void> {
  await submitSignIn(page, account);
  await expect(passwordField(page)).toBeHidden();
}

/** Makes the app speak Chinese or Lao, the way a person would, and returns to the same page. */
export async function switchLanguage(page: Page, language: 'zh' | 'lo'): Promise<void> {
  const toggle = page.getByRole('button', { name: either('切换界面语言', 'ປ່ຽນພາສາສະແດງຜົນ') });
  const settings = page.getByText(either('界面语言', 'ພາສາສະແດງຜົນ')).first();
  const address = page.url();
  // While the app starts, there is nothing to press.
  await page.getByRole('button').first().waitFor();
  if (await toggle.isVisible()) {
    const current = (await toggle.getAttribute('aria-label')) === '切换界面语言' ? 'zh' : 'lo';
    if (current !== language) await toggle.click();
    return;
  }
  await page.goto('/settings');
  await settings.click();
  const name = language === 'zh' ? '中文' : 'ພາສາລາວ';
  await page.getByRole('radio', { name, exact: true }).click();
  await expect(
    page.getByRole('heading', { name: language === 'zh' ? '设置' : 'ການຕັ້ງຄ່າ', exact: true }),
  ).toBeVisible();
  await page.goto(address);
}

/** Saves what the page shows under e2e/output/pictures, or where an absolute name says. */
export async function picture(page: Page, name: string): Promise<void> {
  await page.evaluate(async () => {
    const drawn = [...document.images].map((image) => image.decode());
    // A picture that is broken, or that a journey holds back, is shown as it is.
    const patience = new Promise((done) => setTimeout(done, 2000));
    await Promise.all([document.fonts.ready, Promise.race([Promise.allSettled(drawn), patience])]);
  });
  await page.screenshot({ path: resolve(__dirname, 'output/pictures', `${name}.png`) });
}

/** Signs in and goes to the component catalog by the account menu; with a name, on to that page. */
export async function openCatalog(page: Page, language: 'zh' | 'lo', name?: string): Promise<void> {
  await switchLanguage(page, language);
  await signIn(page);
  await page.getByTestId('tab-menu-button').click();
  await page.getByTestId('profile-row-components').click();
  if (name) await page.getByTestId(`components-${name}`).click();
}
