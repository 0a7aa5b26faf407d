// A walk that finds nothing proves something only if it would have noticed.
import { randomUUID } from 'node:crypto';
import type { Page } from '@playwright/test';
import { accountOf } from '../../sandbox/backend';
import { expect, test } from '../harness';
import type { Broken } from './findings';
import { EffectWatch } from './traffic';
import { WALKING_PHONE, Walk } from './Walk';

test.use(WALKING_PHONE);

const JOBS = '/api/v1/learning/image-translation-jobs';

/** A misshapen answer is refused before any screen sees it, so the fault is put into the page. */
const TRIP_OVER_PLANTED_JOB = `{
  const { some } = Array.prototype;
  Array.prototype.some = function (...given) {
    if (this[0]?.job_id === 'planted') throw new TypeError('planted');
    return some.apply(this, given);
  };
  undefined;
}`;

const FORGETFUL_COMPOSER = `<div id="planted" style="position: fixed; inset: 50% 0 auto; z-index: 9">
  <textarea data-testid="planted-field"></textarea>
  <button onclick="this.previousElementSibling.value = ''">发送</button>
</div>`;

test('the walk notices each planted fault', async ({ context, server, sandbox }) => {
  const walk = new Walk(context, server, { seed: 9, steps: 0, patienceMs: 1000 });
  await walk.signIn();
  const page = () => walk.phone.page;
  const has = (broken: Broken) => walk.findings.some((finding) => finding.broken === broken);
  const look = () => walk.step('look', async () => {});
  async function notices(broken: Broken, plant: (page: Page) => Promise<unknown>, go = look) {
    expect(has(broken), `${broken}, before it is planted`).toBe(false);
    await plant(page());
    await expect
      .poll(() => go().then(() => has(broken)), { message: broken, timeout: 120_000 })
      .toBe(true);
  }

  await notices('uncaught error', (page) => page.evaluate('void Promise.reject(new Error())'));
  await notices('request loop', (page) =>
    page.evaluate('Promise.all(Array.from({ length: 20 }, () => fetch("/api/v1/loop")))'),
  );

  await notices(
    'lost text',
    (page) =>
      page.evaluate(
        (html) => document.body.insertAdjacentHTML('beforeend', html),
        FORGETFUL_COMPOSER,
      ),
    async () => {
      for (const kind of ['planted-field', '发送']) {
        await look();
        const { controls } = await walk.phone.ask('look');
        for (const control of controls) if (control.kind === kind) await walk.use(control);
      }
      await walk.findSent();
    },
  );
  await page().evaluate(() => document.getElementById('planted')?.remove());

  const token = sandbox.sessions.open(accountOf(sandbox, 'manivanh').id, null).access_token;
  const postUnderNewKey = async () => {
    const headers = { authorization: `Bearer ${token}`, 'idempotency-key': randomUUID() };
    const body = JSON.stringify({ text: '你好', sourceLanguage: 'zh' });
    const address = `${server.url}/api/v1/learning/word-explanations`;
    await sandbox.handle(new Request(address, { method: 'POST', headers, body }));
  };
  await notices('double effect', postUnderNewKey, postUnderNewKey);

  await notices('error page', async (page) => {
    await page.evaluate(TRIP_OVER_PLANTED_JOB);
    const items = [{ job_id: 'planted', status: 'failed' }];
    sandbox.switches.add({ path: JOBS, answer: { data: { items } } });
    await walk.phone.ask('open', 'ImageTranslationHistory');
  });
  // The screen has failed alone, and what it had read is not kept.
  sandbox.switches.reset();
  await page().getByTestId('error-boundary-screen').getByRole('button', { name: '返回' }).click();
  const reread = page().waitForResponse((response) => response.url().includes(JOBS));
  await walk.phone.ask('open', 'ImageTranslationHistory');
  await reread;
  await expect(page().getByTestId('error-boundary-screen')).toHaveCount(0);

  await notices(
    'no way out',
    async (page) => {
      await page.addStyleTag({ content: '* { pointer-events: none !important }' });
      await page.evaluate('addEventListener("keyup", (event) => event.preventDefault(), true)');
      await look();
    },
    () => walk.leave(),
  );
  await notices('blank screen', (page) => page.addStyleTag({ content: '#root { opacity: 0 }' }));
  await notices('lost session', async (page) => {
    sandbox.sessions.close(() => true);
    await page.reload();
  });
});

test('one key for two texts is a fault, unless the second corrects one whose answer was lost', () => {
  const refusal = { error: { details: { reason: 'idempotency_key_reused' } } };
  for (const [address, isHeard, findings] of [
    ['/api/v1/social/posts', false, 0],
    ['/api/v1/social/posts', true, 1],
    ['/api/v1/wallet/orders', false, 1],
  ] as const) {
    const found: string[] = [];
    const watch = new EffectWatch((broken) => found.push(broken));
    const call = { method: 'POST', address, key: 'key' };
    const arrived = watch.answered({ ...call, wish: 'first' }, 200, { data: { id: '1' } });
    if (isHeard) arrived();
    watch.answered({ ...call, wish: 'second' }, 409, refusal);
    expect(found, `${address} ${isHeard}`).toHaveLength(findings);
  }
});
