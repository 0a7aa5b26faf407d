import { connectSandbox, TEST_TIME } from '../../../sandbox/testing';
import { createRequestId } from '../../core/http/requestId';
import { setLogLevel } from '../../core/logging/logger';
import { testScope } from '../data/testing';
import { StudyController } from './StudyController';
import { studyApi } from './studyApi';

beforeAll(() => setLogLevel('error'));

const RESULTS = '/api/v1/learning/today/results';

async function setUp() {
  const { sandbox, call } = connectSandbox({ as: 'xiaoyu', at: TEST_TIME });
  const study = new StudyController(testScope().scope, 'lo', studyApi, createRequestId);
  study.activate();
  await study.load();
  study.reveal();
  return { study, call, switches: sandbox.switches, card: study.state.data?.items[0] };
}

const receipt = (contentId: string | undefined, phase: string) => ({
  data: { contentId, phase },
});

test.each([
  ['a lost answer', () => ({ drop: 'after' as const })],
  ['a 409 of no known code', () => ({ answer: { status: 409, code: 'HTTP_409' } })],
  ['a receipt of the wrong phase', (id?: string) => ({ answer: receipt(id, 'new') })],
])('after %s the rating is kept, sent under its key, and counts once', async (_name, rule) => {
  const { study, switches, card } = await setUp();
  switches.add({ path: RESULTS, times: 1, ...rule(card?.contentId) });
  await study.rate('good');
  await Promise.all([study.load(), study.rate('easy')]);
  expect(study.state).toMatchObject({ error: 'save', saving: false });

  await study.retry();
  const [first, second, ...more] = switches.callsOf(RESULTS);
  expect([second?.idempotencyKey, second?.body, more]).toEqual([
    first?.idempotencyKey,
    first?.body,
    [],
  ]);
  expect(study.state).toMatchObject({
    error: null,
    revealed: false,
    data: { stats: { reviewed: 1 } },
  });
});

test('a card that another phone has rated is given up, and the deck read again', async () => {
  const { study, switches, call, card } = await setUp();
  await study.load();
  expect(study.state.revealed).toBe(true);

  await call('/__sandbox/learning/rate', { who: 'xiaoyu' });
  await study.rate('good');
  expect(study.state.error).toBe('conflict');
  await study.retry();
  expect(switches.callsOf(RESULTS)).toHaveLength(1);
  expect(study.state).toMatchObject({ error: null, revealed: false });
  expect(study.state.data?.items[0]?.contentId).not.toBe(card?.contentId);
});

test('a rating that ends after its screen has closed is followed by nothing', async () => {
  const { study, switches } = await setUp();
  const rated = study.rate('good');
  const listener = jest.fn();
  study.subscribe(listener);
  study.dispose();
  await rated;
  expect(listener).not.toHaveBeenCalled();
  expect(switches.calls.at(-1)?.path).toBe(RESULTS);
});
