import type { CallRule } from '../../../sandbox/switches';
import { close, createPhone, drawnAs, pass, send } from './testing';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

function seeded(seed: number) {
  let state = seed;
  const next = () => {
    state = (Math.imul(state, 1_664_525) + 1_013_904_223) >>> 0;
    return state / 2 ** 32;
  };
  return <Item>(items: readonly Item[]) => items[Math.floor(next() * items.length)] as Item;
}

const MISHAPS: readonly Omit<CallRule, 'path'>[] = [
  { drop: 'before' },
  { drop: 'after' },
  { drop: 'after', delayMs: 300 },
  { delayMs: 400 },
  { answer: { status: 403, code: 'FORBIDDEN', reason: 'awaiting_reply' } },
  { answer: { status: 503 } },
];

test.each([1, 2, 3])(
  'whatever goes wrong, each stored text reaches the peer exactly once (seed %i)',
  async (seed) => {
    const oneOf = seeded(seed);
    const phone = createPhone();
    const { disk, sandbox } = phone;
    const written: string[] = [];
    /** The texts that the disk has held as pending at some time. */
    const owed = new Set<string>();
    const onDisk = (text: string) => disk.text?.includes(`"text":"${text}"`) ?? false;
    let page = phone.open();
    const pending = () => page.outbox.pending.getSnapshot();

    function write(): void {
      const text = `text ${written.length}`;
      written.push(text);
      send(page, text);
      void page.outbox.submit();
    }
    function reopen(): void {
      close(page);
      page = phone.open();
    }
    const mishap = (path: string) => () =>
      sandbox.switches.add({ path: phone.base + path, times: 1, ...oneOf(MISHAPS) });
    const steps = [
      write,
      write,
      write,
      reopen,
      mishap('/text-messages'),
      mishap('/text-messages'),
      () => sandbox.switches.add({ path: `${phone.base}/messages`, times: 1, drop: 'before' }),
      () => page.outbox.editDraft(`draft ${written.length}`),
      () => pending().length > 0 && void page.outbox.send(oneOf(pending())),
      () => page.resource.invalidate(oneOf([false, true])),
      () => void page.thread.loadOlder(),
      () => phone.act.say('xiaoyu', phone.server, '好'),
      () => Object.assign(disk, { broken: oneOf([true, false, false]), delayMs: oneOf([0, 60]) }),
      () => {
        close(page);
        phone.restart();
        page = phone.open();
      },
    ];

    for (let step = 0; step < 300; step += 1) {
      oneOf(steps)();
      await pass(oneOf([0, 10, 100, 500]));
      for (const text of written) if (onDisk(text) || phone.copiesOf(text) > 0) owed.add(text);
      const wrong = written.filter((text) => {
        const copies = phone.copiesOf(text);
        const isLost = owed.has(text) && copies === 0 && !onDisk(text);
        return isLost || copies > 1 || drawnAs(page, text).length > 1;
      });
      expect({ step, wrong }).toEqual({ step, wrong: [] });
    }

    Object.assign(disk, { broken: false, delayMs: 0 });
    await pass(1000);
    sandbox.switches.reset();
    reopen();
    await pass();
    for (const message of pending()) void page.outbox.send(message);
    await pass(1000);

    expect(owed.size).toBeGreaterThan(25);
    expect([...owed].filter((text) => phone.copiesOf(text) !== 1)).toEqual([]);
    expect([pending(), (await phone.stored()).pending]).toEqual([[], []]);
    close(page);
  },
  60_000,
);
