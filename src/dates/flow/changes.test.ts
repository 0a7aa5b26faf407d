// The other person does something while a page about the date is open, or the server says no.
import { type Connection, connectSandbox } from '../../../sandbox/testing';
import type { Planting } from '../../../sandbox/world/dates/Acting';
import { setLogLevel } from '../../core/logging/logger';
import { LocationCaptureError } from '../../social/location/locationIssues';
import type { DatesAction, DatesPage } from '../common/flowContract';
import { DATES, openFlow, VENUE } from './testing';

let app: Connection;
const dates = () => app.sandbox.world.dates;

const plant = (role: Planting['role'], stage: Planting['stage']) =>
  dates().act.plant(app.account, { role, stage });

beforeAll(() => setLogLevel('error'));
beforeEach(() => {
  app = connectSandbox();
  dates().otherPeople.active = false;
});

test('reading the check-in again shows the agreed new start, and the cancellation', async () => {
  const { dateId, otherId, startAt } = plant('host', 'checkIn');
  const flow = await openFlow(app, 'checkIn', dateId);
  dates().act.postpone(otherId, dateId, 20);
  dates().act.answerPostponement(dateId, true);
  await flow.act('refreshCheckIn');
  expect(flow.model().selected?.startAt).toBe(startAt + 20 * 60_000);
  dates().act.cancel(otherId, dateId);
  await flow.act('refreshCheckIn');
  expect(flow.model()).toMatchObject({
    selected: { status: 'cancelled' },
    myHosted: [{ status: 'cancelled' }],
  });
});

test('when the accepted person declines, the next one can be accepted from the same page', async () => {
  const { act } = dates();
  const { dateId, otherId } = plant('host', 'applied');
  const applicationId = act.apply('siyuan', dateId);
  act.accept(dateId, otherId);
  const flow = await openFlow(app, 'applications', dateId);
  act.confirm(dateId, false);
  flow.navigate('applications');
  await flow.rest();
  await flow.act('accept', { applicationId });
  expect(flow.toasts).toEqual([expect.stringMatching(/^已完成/)]);
});

const NOT_OPEN = '操作未完成 这场约会已不再开放。';
const NOT_AWAITED = '操作未完成 这份申请当前不需要最终确认。';
const NOT_CONFIRMED = '位置签到未完成 这场约会当前不是已确认状态。';

describe.each<[DatesAction, DatesPage, Planting['role'], Planting['stage'], string, string]>([
  ['apply', 'detail', 'applicant', 'open', '恢复原操作', NOT_OPEN],
  ['accept', 'applications', 'host', 'applied', '恢复本次接受操作', NOT_OPEN],
  ['confirm', 'finalConfirm', 'applicant', 'accepted', '', NOT_AWAITED],
  ['markArrived', 'checkIn', 'host', 'checkIn', '恢复原定位提交', NOT_CONFIRMED],
])('%s after the date was cancelled', (action, page, role, stage, resend, reason) => {
  test.each([false, true])('says so and shows it; resent: %s', async (isResent) => {
    const { dateId, otherId, applicationId } = plant(role, stage);
    const hostId = role === 'host' ? app.account.id : otherId;
    const flow = await openFlow(app, page, dateId);
    if (isResent) {
      const path = `${DATES}/${dateId}/*`;
      app.sandbox.switches.add({ path, method: 'POST', times: 1, drop: 'before' });
      await flow.act(action, { applicationId });
      flow.toasts.length = 0;
    }
    dates().act.cancel(hostId, dateId);
    if (!isResent) await flow.act(action, { applicationId });
    else if (resend) await flow.press(resend);
    else await flow.act('recoverConfirmation');
    expect(flow.toasts).toEqual([reason]);
    await flow.rest();
    expect(flow.model()).toMatchObject({ page, selected: { status: 'cancelled' } });
    expect(flow.model().confirmationRecovery).toBeUndefined();
  });
});

test('a full quota is named in the reader’s language', async () => {
  const { dateId } = plant('applicant', 'open');
  dates().act.publish(app.account);
  const said = [];
  for (const language of ['zh', 'lo'] as const) {
    const flow = await openFlow(app, 'detail', dateId, { language });
    await flow.act('apply');
    said.push(...flow.toasts);
  }
  expect(said).toEqual([
    expect.stringMatching(/^操作未完成 .*名额/),
    expect.stringMatching(/^ບໍ່ສຳເລັດ ໂຄວຕານັດເຕັມ/),
  ]);
});

test.each<[DatesAction, Planting['role'], Planting['stage']]>([
  ['withdraw', 'applicant', 'applied'],
  ['cancelBeforeConfirm', 'host', 'applied'],
  ['cancel', 'host', 'confirmed'],
])('before %s a Lao reader is asked in Lao alone', async (action, role, stage) => {
  const { dateId } = plant(role, stage);
  const flow = await openFlow(app, 'detail', dateId, { language: 'lo' });
  await flow.act(action);
  expect(flow.dialogs).toHaveLength(1);
  expect(JSON.stringify(flow.dialogs)).not.toMatch(/[\u4e00-\u9fff]/);
});

describe('an arrival is not sent', () => {
  type Location = Awaited<ReturnType<typeof openFlow>>['location'];
  const approximate = async () =>
    ({ granted: true, exact: false, canAskAgain: true, status: 'granted' }) as const;
  const lost = async () => {
    throw new LocationCaptureError('accuracy');
  };

  test.each<[string, Partial<Location>, string, string]>([
    [
      'from the approximate location',
      { locationPermission: approximate, requestLocationPermission: approximate },
      '签到需要准确位置',
      'ການເຊັກອິນຕ້ອງໃຊ້ຕຳແໜ່ງທີ່ແນ່ນອນ',
    ],
    [
      'without a good fix',
      { currentPosition: lost },
      '位置精度不足，暂不可用。',
      'ຕຳແໜ່ງບໍ່ແມ່ນຍຳພໍ, ຍັງໃຊ້ບໍ່ໄດ້.',
    ],
  ])('%s, and its reader learns why', async (_, change, chinese, lao) => {
    const { dateId } = plant('host', 'checkIn');
    for (const [language, reason] of [['zh', chinese] as const, ['lo', lao] as const]) {
      const flow = await openFlow(app, 'checkIn', dateId, { language });
      Object.assign(flow.location, change);
      await flow.act('markArrived');
      expect(flow.toasts).toEqual([expect.stringContaining(reason)]);
    }
    expect(app.sandbox.switches.callsOf(`${DATES}/${dateId}/check-in/arrive`)).toEqual([]);
  });
});

test('whoever allows the exact location when asked checks in', async () => {
  const { dateId } = plant('host', 'checkIn');
  const flow = await openFlow(app, 'checkIn', dateId);
  const answer = (exact: boolean) => async () =>
    ({ granted: true, exact, canAskAgain: true, status: 'granted' }) as const;
  flow.location.locationPermission = answer(false);
  flow.location.requestLocationPermission = answer(true);
  await flow.act('markArrived');
  expect(flow.model().checkIn?.ownGpsValid).toBe(true);
});

test('too far away, one learns how near to come', async () => {
  const { dateId } = plant('host', 'checkIn');
  const flow = await openFlow(app, 'checkIn', dateId);
  const far = { latitude: VENUE.latitude + 0.01, longitude: VENUE.longitude, accuracy: 10 };
  flow.location.currentPosition = async () => ({ coords: far, timestamp: Date.now() }) as never;
  await flow.act('markArrived');
  expect(flow.toasts).toEqual(['位置签到未完成 请到约会地点 200 米内再签到。']);
});
