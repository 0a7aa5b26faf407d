import { createInMemorySecureStorage } from '../../core/storage';
import { createConfirmationJournal } from './confirmationJournal';
import { createLifecycleJournal, type LifecycleCommandRecord } from './lifecycleJournal';
import { createVerificationJournal } from './verificationJournal';

const [ACCOUNT, DATE, KEY] = ['a', 'b', 'c'].map(
  (digit) => `${digit.repeat(8)}-0000-4000-8000-000000000000`,
) as [string, string, string];
const DATE_PATH = `/api/v1/social/dates/${DATE}`;
const decision = { dateId: DATE, attending: true, key: KEY };
const command: LifecycleCommandRecord = {
  path: `${DATE_PATH}/postponements/${DATE}/response`,
  body: { accept: true, expected_version: 1 },
  key: KEY,
  state: 'unknown',
};

test('a decision is kept until it is cleared, and no other starts meanwhile', async () => {
  const storage = createInMemorySecureStorage();
  const journal = createConfirmationJournal(storage);
  const [, second] = await Promise.allSettled([
    journal.begin(ACCOUNT, decision),
    journal.begin(ACCOUNT, { ...decision, attending: false }),
  ]);
  expect(second).toMatchObject({
    reason: { message: 'An original confirmation still needs recovery' },
  });
  await journal.succeed(ACCOUNT, KEY);
  expect(await storage.getItem(`pivra.dates.confirmation.${ACCOUNT}`)).toBe(
    `{"version":1,"dateId":"${DATE}","attending":true,"key":"${KEY}","state":"succeeded"}`,
  );
  expect(await journal.begin(ACCOUNT, decision)).toEqual({ ...decision, state: 'succeeded' });
  await expect(journal.clear(ACCOUNT, 'another-key')).rejects.toThrow('recovery changed');
  await journal.clear(ACCOUNT, KEY);
  expect(await journal.read(ACCOUNT)).toBeNull();
  await expect(journal.read('me')).rejects.toThrow('Invalid confirmation account');
});

test.each(['null', '{}', JSON.stringify({ version: 2, ...decision, state: 'unknown' })])(
  'the broken entry %s is reported and left as it is',
  async (text) => {
    const storage = createInMemorySecureStorage();
    const key = `pivra.dates.confirmation.${ACCOUNT}`;
    await storage.setItem(key, text);
    const { begin, clear } = createConfirmationJournal(storage);
    await expect(begin(ACCOUNT, decision)).rejects.toThrow('Invalid confirmation recovery record');
    await expect(clear(ACCOUNT, KEY)).rejects.toThrow('Invalid confirmation recovery record');
    expect(await storage.getItem(key)).toBe(text);
  },
);

const INVALID = 'Invalid lifecycle recovery record';

test.each([
  [{ path: `${command.path}?x=1` }, INVALID],
  [{ path: `${DATE_PATH}/check-in/verify` }, INVALID],
  [{ path: `https://elsewhere.test${command.path}` }, INVALID],
  [{ body: { text: null } }, INVALID],
  [{ body: [] }, INVALID],
  [{ body: { expected_version: 1, accept: true } }, 'needs recovery'],
])('beside a stored command, %j is refused', async (change, message) => {
  const journal = createLifecycleJournal(createInMemorySecureStorage());
  await journal.begin(ACCOUNT, { ...command, state: 'succeeded' });
  const other = { ...command, ...change } as LifecycleCommandRecord;
  await expect(journal.begin(ACCOUNT, other)).rejects.toThrow(message);
  expect(await journal.read(ACCOUNT)).toEqual(command);
});

test("a verification's answer can be repeated but not reversed", async () => {
  const journal = createVerificationJournal(createInMemorySecureStorage());
  await journal.begin(ACCOUNT, { dateId: DATE, peerOtp: '012345', key: KEY });
  await journal.settle(ACCOUNT, KEY, true);
  await journal.settle(ACCOUNT, KEY, true);
  await expect(journal.settle(ACCOUNT, KEY, false)).rejects.toThrow('recovery changed');
});
