/*
 * Runs the operation runner against the sandbox backend to prove that a command is booked once,
 * even when its answer is lost, unreadable or not final. Each test compares the number of ledger
 * rows before and after, and reads the runner's snapshot for what the app believes. The secure
 * storage stands for the device: a second runner over the same storage acts as the app after a
 * restart.
 */
import { spoilAnswers } from '../../../sandbox/spoiling';
import { connectSandbox } from '../../../sandbox/testing';
import { createInMemorySecureStorage, type SecureStorage } from '../../core/storage';
import { walletApi } from '../api/walletApi';
import { createOperationRunner } from './operationRunner';
import { createIntentSlot } from './pendingIntents';

async function startApp(storage: SecureStorage) {
  const slot = createIntentSlot('me', storage);
  const runner = createOperationRunner({
    slot,
    resume: walletApi.resume,
    refresh: async () => {},
    isCurrent: () => true,
    canSend: () => true,
  });
  runner.activate();
  // Gives promise callbacks that are already queued a turn before the runner is handed out.
  await new Promise((resolve) => setTimeout(resolve, 0));
  return runner;
}

/**
 * Ids and versions are read from the backend, so a sandbox has to be connected first.
 */
async function bodies() {
  const [{ gifts, rules }, { items }] = [await walletApi.catalog(), await walletApi.recipients()];
  return {
    gift: {
      recipient_user_id: items[0]?.user_id,
      gift_id: gifts[0]?.id,
      quantity: 1,
      config_version: gifts[0]?.config_version,
      rule_version: rules?.version,
    },
    exchange: { amount_minor: '500', rule_version: rules?.version },
    'manual-withdraw': {
      amount_minor: '1000',
      recipient: { method: 'alipay', name: 'ມະນີວັນ', account: '020 5555 0101' },
    },
  };
}

function startBackend() {
  const { sandbox, account } = connectSandbox();
  // Counts the rows of both ledgers afresh at every call, so a booking in either one shows up.
  const booked = () => {
    const { coin, earnings } = sandbox.world.wallet.ledger.of(account.id);
    return coin.length + earnings.length;
  };
  return { sandbox, booked };
}

// The number is how many ledger rows one command adds: an exchange writes two, the others one.
test.each([
  ['gift', 1],
  ['exchange', 2],
  ['manual-withdraw', 1],
] as const)('%s is booked once, over an unreadable answer and a restart', async (action, rows) => {
  const { sandbox, booked } = startBackend();
  const body = (await bodies())[action];
  const [before, storage] = [booked(), createInMemorySecureStorage()];

  // Set only after the bodies have been read, since those reads need intact answers.
  const stop = spoilAnswers(sandbox, { id: null });
  await (await startApp(storage)).run(action, body, (key) => walletApi.resume(action, body, key));
  // The booking has gone through although the app could not read the answer, which is what makes a
  // careless repeat dangerous.
  expect(booked()).toBe(before + rows);
  stop();

  // Shares nothing with the first runner but the storage, so the unknown state must have been kept
  // there.
  const restarted = await startApp(storage);
  expect(restarted.getSnapshot().unknown).toBe(true);
  await restarted.recover();
  expect(restarted.getSnapshot()).toMatchObject({ unknown: false, complete: true });
  // Recovery settles the command without adding a row.
  expect(booked()).toBe(before + rows);
});

test.each([
  [202, 'PROCESSING'],
  [409, 'IDEMPOTENCY_IN_PROGRESS'],
  [425, 'TOO_EARLY'],
])('a repeat told %s %s, since the first is still at work, keeps its key', async (status, code) => {
  const { sandbox, booked } = startBackend();
  const { gift } = await bodies();
  const runner = await startApp(createInMemorySecureStorage());
  const press = () => runner.run('gift', gift, (key) => walletApi.resume('gift', gift, key));
  const before = booked();
  const next = { path: '/api/v1/commerce/wallet/gifts', method: 'POST', times: 1 } as const;
  // Each switch works once. The first press is booked but loses its answer, the second is told the
  // status and code of the table row, and the third meets the plain backend.
  sandbox.switches.add({ ...next, drop: 'after' });
  sandbox.switches.add({ ...next, answer: { status, code } });
  // The result stays unknown until the third press settles it.
  for (const unknown of [true, true, false]) {
    await press();
    expect(runner.getSnapshot().unknown).toBe(unknown);
  }
  // Three presses leave one booking; a new key on a repeat would have let the gift be booked
  // again.
  expect(booked()).toBe(before + 1);
});
