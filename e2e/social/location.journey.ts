/*
 * Takes the location permission away while the withdrawal call is being dropped, and checks that
 * the withdrawal still gets through after a restart.
 */
import { accountOf } from '../../sandbox/backend';
import { expect, test } from '../harness';
import { setTrial } from '../trial';

const CONSENT = '/api/v1/social/me/location/consent';

test('a shared location is kept up, and withdrawn across a restart once the permission is gone', async ({
  start,
  sandbox,
  passTime,
}) => {
  const { locations } = sandbox.world.social;
  const { id } = accountOf(sandbox, 'manivanh');
  locations.consent(id, true, 0);
  const page = await start({ clock: true, trial: { location: 'granted' } });
  await expect
    .poll(() => locations.positionOf(id)?.geography)
    .toMatchObject({ country_code: 'LA', city: 'ວຽງຈັນ' });

  sandbox.switches.add({ path: CONSENT, drop: 'before' });
  await setTrial(page, { location: 'refused' });
  const keys = () => sandbox.switches.callsOf(CONSENT).map((call) => call.idempotencyKey);
  // A minute's pass is dropped while the one before it still runs.
  await expect.poll(() => passTime(60_000).then(keys)).not.toEqual([]);
  // Leaving the page stops the app, so the key read next comes from before the restart.
  await page.goto('/__sandbox/blank');
  const [first] = keys();
  expect(locations.positionOf(id)).not.toBeNull();

  sandbox.switches.reset();
  await page.goto('/');
  await expect.poll(() => locations.state(id)).toMatchObject({ enabled: false, sampled_at: null });
  // The reset emptied the record of calls, so this is the one call since then, and its key shows a
  // repeat of the old withdrawal.
  expect(keys()).toEqual([first]);
});
