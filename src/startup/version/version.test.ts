import { connectTestBackend } from '../../core/http/testing';
import { setLogLevel } from '../../core/logging/logger';
import { checkAppVersion } from './appVersion';
import { gateOutcome } from './gateOutcome';
import { parseNativeVersion } from './installedVersion';
import { canEnterBusiness, VersionController } from './VersionController';
import { decisionKind, type VersionDecision } from './versionDecision';

const INSTALLED = { client_platform: 'android', current_version: '1.2', build_number: 7 } as const;
const SUPPORTED: VersionDecision = {
  client_platform: 'android',
  current_version: '1.2',
  current_build_number: 7,
  supported: true,
  update_required: false,
  latest_version: '1.2',
  latest_build_number: 7,
};
const REQUIRED: VersionDecision = { ...SUPPORTED, update_required: true };
const UNAVAILABLE: VersionDecision = { ...SUPPORTED, supported: false };
const recommended = (build: number): VersionDecision => ({
  ...SUPPORTED,
  update_policy: 'optional',
  latest_build_number: build,
});

beforeAll(() => setLogLevel('error'));

it.each([
  [{ ...REQUIRED, supported: true }, 'required'],
  [recommended(8), 'recommended'],
  [{ ...recommended(8), supported: false }, 'unavailable'],
  [{ ...SUPPORTED, update_policy: 'required' }, 'supported'],
  [SUPPORTED, 'supported'],
] as const)('judges %#: %s', (decision, kind) => {
  expect(decisionKind(decision)).toBe(kind);
});

it.each([
  ['1.0', '007', 7],
  [' 1.0 ', '1', 1],
  ['1.0', '0', 'Installed application metadata invalid'],
  ['1.0', '9007199254740992', 'Installed application metadata invalid'],
  ['x'.repeat(33), '1', 'Installed application metadata invalid'],
  ['1.0', '12a', 'Installed application metadata unavailable'],
  ['1.0', '', 'Installed application metadata unavailable'],
  [' ', '1', 'Installed application metadata unavailable'],
  [null, '1', 'Installed application metadata unavailable'],
])('reads version %j, build %j', (version, build, result) => {
  const read = () => parseNativeVersion('android', version, build);
  if (typeof result === 'string') expect(read).toThrow(result);
  else expect(read()).toMatchObject({ current_version: version, build_number: result });
});

it.each([
  ['a good answer', SUPPORTED, null],
  ['one for another build', { ...SUPPORTED, current_build_number: 8 }, 'does not match'],
  ['one with words that are new', { ...SUPPORTED, update_policy: 'staged', reason: 'beta' }, null],
  ['one that does not say so', { ...SUPPORTED, update_required: undefined }, 'update_required'],
])('takes or refuses %s', async (_, data, problem) => {
  const sent: unknown[] = [];
  const disconnect = connectTestBackend(async (request) => {
    sent.push(new URL(request.url).pathname, await request.json());
    return Response.json({ code: 'OK', request_id: '1', data });
  });
  try {
    const answer = checkAppVersion(INSTALLED);
    if (problem) await expect(answer).rejects.toThrow(problem);
    else await expect(answer).resolves.toMatchObject({ supported: true });
    expect(sent).toEqual(['/api/v1/platform/app-version/check', INSTALLED]);
  } finally {
    disconnect();
  }
});

describe('the controller', () => {
  let answers: (VersionDecision | Error)[];
  let controller: VersionController;
  const phases: string[] = [];

  beforeEach(() => {
    phases.length = 0;
    answers = [];
    controller = new VersionController(() => {
      const answer = answers.shift();
      if (answer instanceof Error || !answer) throw answer;
      return Promise.resolve(answer);
    });
    controller.subscribe(() => phases.push(controller.getSnapshot().phase));
  });

  async function check(answer: VersionDecision | Error) {
    answers.push(answer);
    await controller.check();
    return controller.getSnapshot();
  }

  it('asks once for callers that overlap', async () => {
    answers.push(SUPPORTED);
    const first = controller.check();
    expect(phases).toEqual(['checking']);
    expect(controller.check()).toBe(first);
    await first;
    expect(phases).toEqual(['checking', 'settled']);
  });

  it('keeps its decision through a failed check', async () => {
    const failure = new Error('no network');
    expect(await check(failure)).toMatchObject({ phase: 'failed', error: failure, decision: null });
    await check(SUPPORTED);
    const after = await check(failure);
    expect(after).toMatchObject({ phase: 'failed', error: failure, decision: SUPPORTED });
    expect(canEnterBusiness(after)).toBe(true);
  });

  it('puts off one recommended build, not the next', async () => {
    controller.dismiss();
    expect(canEnterBusiness(await check(recommended(8)))).toBe(false);
    const checking = check(recommended(8));
    controller.dismiss();
    expect(canEnterBusiness(await checking)).toBe(true);
    expect(canEnterBusiness(await check(recommended(9)))).toBe(false);
    await check(REQUIRED);
    controller.dismiss();
    expect(controller.getSnapshot().dismissedTarget).toBeNull();
  });
});

it.each([
  [null, 'idle', false, 'checking'],
  [null, 'checking', true, 'read-only'],
  [null, 'failed', true, 'read-only'],
  [null, 'failed', false, 'failed'],
  [SUPPORTED, 'failed', true, 'entered'],
  [recommended(8), 'checking', true, 'recommended'],
  [recommended(8), 'failed', false, 'recommended'],
  [REQUIRED, 'checking', true, 'required'],
  [REQUIRED, 'failed', true, 'required'],
  [UNAVAILABLE, 'checking', true, 'checking'],
  [UNAVAILABLE, 'settled', true, 'failed'],
] as const)('%#: shows what decision, phase and stored content allow', (...row) => {
  const [decision, phase, stored, outcome] = row;
  const startup = { restored: stored, account: stored ? 'noy' : null };
  expect(gateOutcome({ decision, phase, dismissedTarget: null }, startup)).toBe(outcome);
});
