import { accountOf } from '../../sandbox/backend';
import { RAILWAY_TRIP_ID } from '../../sandbox/world/chat/samples';
import { expect, test } from '../harness';

const INVITATION = 'pivra://invite/aB3_-aB3_-aB3_-aB3_-aB';

test.beforeEach(async ({ phone }) => {
  phone.device.permissions.notifications.status = 'granted';
  await phone.start();
  await phone.signIn('manivanh');
});

for (const [how, isRunning] of [
  ['while the app waits behind', true],
  ['from an ended app', false],
] as const) {
  test(`links and messages open their screen over the tabs, ${how}`, async ({ phone, sandbox }) => {
    const user_id = accountOf(sandbox, 'manivanh').id;
    const ways = [
      [{ tap: { user_id, conversation_id: RAILWAY_TRIP_ID } }, 'Chat'],
      [{ link: 'pivra://settings' }, 'Settings'],
      [{ link: INVITATION }, 'Referrals'],
    ] as const;
    for (const [way, route] of ways) {
      await (isRunning ? phone.returnBy(way) : phone.start(way));
      expect.soft(phone.navigation.routes(), JSON.stringify(way)).toEqual(['MainTabs', route]);
      await phone.back();
      expect.soft(phone.navigation.routes(), `back from ${route}`).toEqual(['MainTabs']);
      expect.soft(phone.timesLeft).toBe(0);
    }
  });
}
