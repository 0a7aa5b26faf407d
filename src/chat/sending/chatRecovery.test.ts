import { createDisk } from '../conversation/testing';
import { createChatRecovery } from './chatRecovery';

const text = (key: string, state = 'unknown') => ({ key, text: `text ${key}`, state }) as const;
const sending = (key: string) => ({ ...text(key), state: 'sending' }) as const;

function opened() {
  const disk = createDisk();
  const lease = disk.start('A');
  return { disk, lease, recovery: () => createChatRecovery('A', 'c', lease) };
}

test('a message takes the place of its draft, and an empty record leaves no entry', async () => {
  const { lease, recovery } = opened();
  const page = recovery();
  void page.draft('text 1');
  void page.prepare(sending('1'));
  void page.draft('more');
  void page.prepare(sending('2'));
  void page.prepare(sending('1'));
  void page.failed({ ...sending('3'), state: 'failed' });
  expect(await recovery().load()).toEqual({ draft: 'more', pending: [text('2'), text('1')] });

  await Promise.all([page.settled(['1', '2']), page.draft('')]);
  expect(await lease.keys()).toEqual([]);
});

test('"sending" is not trusted after a restart, and unknown fields are carried along', async () => {
  const { lease, recovery } = opened();
  await lease.write('conversation:c', { draft: '', pending: [{ ...sending('1'), later: 1 }] });
  await recovery().draft('x');
  expect((await recovery().load()).pending).toEqual([{ ...text('1'), later: 1 }]);
});

test('a record that cannot be read is never overwritten', async () => {
  const { lease, recovery } = opened();
  const value = { draft: '', pending: [{ text: 'no key', state: 'failed' }] };
  await lease.write('conversation:c', value);
  const page = recovery();
  await expect(page.load()).rejects.toThrow('Invalid chat recovery');
  await expect(page.draft('x')).rejects.toThrow('Invalid chat recovery');
  expect(await lease.read('conversation:c')).toMatchObject({ value });
});

test('a send waits behind one write of 200 keystrokes, and no draft passes it', async () => {
  const { disk, recovery } = opened();
  const page = recovery();
  for (let length = 1; length < 200; length += 1) void page.draft('x'.repeat(length));
  void page.draft('text 1');
  const prepared = page.prepare(sending('1'));
  void page.draft('next');
  await prepared;
  expect(disk.writes).toBe(2);
  expect(await recovery().load()).toEqual({ draft: 'next', pending: [text('1')] });
});
