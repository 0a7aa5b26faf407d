import { NetworkError, NotFoundError, ValidationError } from '../../core/errors/appError';
import { retainedReadError } from '../../core/network/readErrors';
import type { AccountCacheLease } from '../../startup/accountCache/AccountCache';
import { later, settle } from '../data/testing';
import { readCachedContent } from './readCachedContent';

jest.mock('../../startup/accountCache/durableAccount', () => ({ activeDurableLease: () => null }));

const lesson = (url: string, title = '问路') => ({
  title,
  audio: { status: 'available', playback: { url } },
});
const offline = new NetworkError();

function setUp() {
  const entries = new Map<string, string>();
  const changed = jest.fn();
  const write = jest.fn<Promise<void>, Parameters<AccountCacheLease['write']>>(
    async (key, value, { skipEqual = false } = {}) => {
      const text = JSON.stringify(value);
      if (skipEqual && entries.get(key) === text) return;
      entries.set(key, text);
      changed();
    },
  );
  const lease: AccountCacheLease = {
    valid: () => true,
    async read(key) {
      const text = entries.get(key);
      return text
        ? { status: 'ready', value: JSON.parse(text), writtenAt: 0 }
        : { status: 'missing' };
    },
    write,
    remove: async (key) => void entries.delete(key),
    keys: async () => [...entries.keys()],
  };
  const read = (answer: unknown) =>
    readCachedContent(
      'lesson',
      async () => (answer instanceof Error ? Promise.reject(answer) : answer),
      lease,
    );
  return { entries, write, changed, read };
}

test('offline the last copy comes back, marked and without its links', async () => {
  const { read } = setUp();
  await read(lesson('first'));
  await expect(read(new ValidationError())).rejects.toMatchObject({ kind: 'validation' });
  const copy = await read(offline);
  expect(copy).toEqual({ title: '问路', audio: { status: 'unavailable' } });
  expect(retainedReadError(copy)).toBe(offline);
});

test('a copy that differs by its links alone is not written again', async () => {
  const { read, changed } = setUp();
  for (const each of [lesson('first'), lesson('second'), lesson('third', '点菜')]) await read(each);
  await settle();
  expect(changed).toHaveBeenCalledTimes(2);
});

test('content that is gone stays gone, even while its last copy was being stored', async () => {
  const { read, write, entries } = setUp();
  const slowDisk = later();
  write.mockImplementationOnce(async (key) => {
    await slowDisk.promise;
    entries.set(key, '{}');
  });
  await read(lesson('first'));
  const gone = read(new NotFoundError());
  await settle();
  slowDisk.resolve();
  await expect(gone).rejects.toMatchObject({ kind: 'not_found' });
  await expect(read(offline)).rejects.toBe(offline);
});

test('an older read does not store over a newer one', async () => {
  const { read } = setUp();
  const slow = later<unknown>();
  const older = read(slow.promise);
  await read(lesson('', '新'));
  slow.resolve(lesson('', '旧'));
  await older;
  expect(await read(offline)).toMatchObject({ title: '新' });
});
