import { createInMemorySecureStorage } from '../../core/storage/secureStorage';
import type { TextStore } from '../../platform/textStores';
import { createSnapshotStorage } from '../storage/snapshotStorage';
import { AccountStorage } from './AccountStorage';
import { type Entries, encodeEntry } from './accountRecord';

type Values = Readonly<Record<string, string>>;

const FRAME = { scope: 'server', account: 'A' };

class Phone {
  readonly secrets = createInMemorySecureStorage();
  private readonly values = createInMemorySecureStorage();
  /** The names of what was changed in storage. */
  readonly changed: string[] = [];
  /** After so many changes the app is killed. */
  lives = Infinity;

  open(): AccountStorage {
    const change = async (name: string, apply: () => Promise<void>) => {
      if (this.lives <= 0) throw new Error('killed');
      this.lives -= 1;
      this.changed.push(name);
      await apply();
    };
    const values: TextStore = {
      getItem: this.values.getItem,
      setItem: (key, text) => change(key, () => this.values.setItem(key, text)),
      removeItem: (key) => change(key, () => this.values.removeItem(key)),
    };
    const disk = (namespace: string) =>
      createSnapshotStorage(values, this.secrets, undefined, { namespace, strict: true });
    return new AccountStorage(disk('whole'), disk('recent'));
  }

  /** Stores one state after the other; the app lives so long during the last one. */
  async store(states: readonly Values[], lives = Infinity): Promise<void> {
    const storage = this.open();
    let before: Entries = new Map();
    for (const [at, state] of states.entries()) {
      const entries = new Map(
        Object.entries(state).map(([key, value]) => {
          const text = JSON.stringify(value);
          const kept = before.get(key);
          return [key, kept?.valueText === text ? kept : encodeEntry(key, text, 1000 + at)];
        }),
      );
      this.changed.length = 0;
      if (at === states.length - 1) this.lives = lives;
      await storage.write(FRAME, entries, before);
      before = entries;
    }
  }

  /** What the next start finds. */
  async found(account = 'A'): Promise<Record<string, unknown>> {
    this.lives = Infinity;
    const entries = await this.open().read({ ...FRAME, account });
    return Object.fromEntries(
      Array.from(entries, ([key, entry]) => [key, (entry as { value: unknown }).value]),
    );
  }
}

const LONG = 'ດ'.repeat(300);
const START = { lesson: LONG, chat: 'first', list: 'first' };
const LATER = { ...START, chat: 'second', new: 'first' };

test.each<[string, Values[], string[]]>([
  ['a change', [START, LATER], ['recent']],
  ['another change', [START, LATER, { ...LATER, list: 'second' }], ['recent']],
  ['a large change', [START, LATER, { ...LATER, more: LONG + LONG }], ['whole', 'recent']],
  ['a removal of what is new', [START, LATER, { ...START, chat: 'second' }], ['recent']],
  ['a removal of what is old', [START, { lesson: LONG, list: 'first' }], ['whole']],
  ['one of what has changed', [START, LATER, { lesson: LONG, new: 'first' }], ['whole', 'recent']],
])('%s is stored where it must be, and as a whole or not at all', async (_, states, places) => {
  const [before, after] = states.slice(-2);
  const phone = new Phone();
  await phone.store(states);
  expect([...new Set(phone.changed.map((name) => name.split('.')[0]))]).toEqual(places);
  expect(await phone.found()).toEqual(after);

  for (let lives = 0; lives < phone.changed.length; lives += 1) {
    const killed = new Phone();
    await expect(killed.store(states, lives)).rejects.toThrow('killed');
    // The text and then its manifest; whatever follows only tidies up.
    expect(await killed.found()).toEqual(lives < 2 ? before : after);
  }
});

test.each(['whole', 'recent'])('without the key of the %s record all is erased', async (name) => {
  const phone = new Phone();
  await phone.store([START, LATER]);
  await phone.secrets.removeItem(`${name}.key`);
  expect(await phone.found()).toEqual({});
  await phone.store([START, LATER]);
  expect(await phone.found()).toEqual(LATER);
  expect(await phone.found('B')).toEqual({});
  expect(await phone.found()).toEqual({});
});
