import { expect, test } from '../harness';

// Browsers resend a request on their own when a used connection closes without an answer. A journey
// about lost answers would then see none, and a write applied twice.
test('a lost answer reaches the page as a failure, and its request is not sent again', async ({
  page,
  sandbox,
}) => {
  const path = '/api/v1/identity/auth/password-reset/request';
  sandbox.switches.add({ path, times: 1, drop: 'after' });
  sandbox.switches.add({ path, times: 1, drop: 'before' });
  const send = () =>
    page.evaluate((url) => {
      const sent = fetch(url, { method: 'POST', body: '{"email":"nobody@example.com"}' });
      return sent.then(
        () => 'answered',
        () => 'failed',
      );
    }, path);
  expect([await send(), await send(), await send()]).toEqual(['failed', 'failed', 'answered']);
  expect(sandbox.switches.callsOf(path).map(({ status }) => status)).toEqual([200, 0, 429]);
});
