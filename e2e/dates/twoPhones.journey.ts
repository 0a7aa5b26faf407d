import { untilNextDailyDate } from '../../src/learning/data/learningDay';
import { expect, test } from '../harness';
import { button, shown } from '../kit/locators';
import { draftCoffee, freeToMeet, standAt } from './steps';
import { applyAndConfirm, CAFE, checkInTogether } from './twoPeople';

test('two people, one in Chinese and one in Lao, go from an invitation to having met', async ({
  start,
  sandbox,
  passTime,
}) => {
  test.slow();
  // To 23:00 in Laos: far enough from the midnight at which "tomorrow" would become another day.
  await passTime(untilNextDailyDate());
  const { dates } = sandbox.world;
  const [hostId, guestId] = [freeToMeet(sandbox, 'xiaoyu'), freeToMeet(sandbox, 'manivanh')];
  const trial = { location: 'granted', camera: 'granted' } as const;
  const [host, guest] = await Promise.all([
    start({ as: 'xiaoyu', path: '/dates', clock: true, trial }),
    start({ as: 'manivanh', language: 'lo', path: '/dates', clock: true, trial }),
  ]);
  await Promise.all([standAt(host, CAFE), standAt(guest, CAFE)]);

  await host.getByTestId('discovery-create').click();
  await draftCoffee(host);
  await button(host, '发布约会').click();
  await expect(shown(host, '接收申请')).toBeVisible();
  const [date] = dates.hostedBy(hostId);
  if (!date) throw new Error('The date was published.');

  await guest.getByTestId('discovery-filter').click();
  const filters = guest.getByTestId('date-filter-sheet');
  await button(filters, 'ມື້ອື່ນ').click();
  await filters.getByRole('checkbox', { name: 'ກາເຟ' }).click();
  await button(filters, 'ຢືນຢັນ').click();
  await expect(guest.getByTestId(/^meeting-card-/).filter({ hasNotText: 'ກາເຟ' })).toHaveCount(0);
  await expect(guest.getByTestId(`meeting-card-${date.id}`)).toContainText('占芭咖啡馆');
  const couple = { host, guest, dateId: date.id };
  await applyAndConfirm(couple);
  await passTime(date.startAt - sandbox.now());
  await checkInTogether(couple);
  expect([hostId, guestId].map((id) => dates.standing.countsOf(id).completed)).toEqual([1, 1]);
});
