/*
 * Runs the first-version model and the review model through the same troubles: lost requests, a
 * full disk, refusals and a session that goes away. The shared cases start from a revealed item,
 * disturb the phone or the server, and then check which ratings the server holds, which keys were
 * sent or what is still pending. A restarted model shows what storage kept, as opposed to what the
 * first model remembers. The review model then gets further cases of its own, about reports,
 * first-version rounds and deferred targets.
 */
import { workbookId } from '../../../sandbox/world/reading/workbooks';
import { testPhone } from './testing';

const BOOK = workbookId('special');

/**
 * Gives both models one shape, so that a shared case can rate without knowing that one calls it
 * feedback and the other rate. Calling restart asks the same phone for another model, which has to
 * find its state in storage.
 */
const protocols = {
  async 'the first-version model'(phone: ReturnType<typeof testPhone>) {
    const model = await phone.firstVersion();
    await model.start(BOOK, 10);
    return { model, rate: () => model.feedback('known'), restart: phone.firstVersion };
  },
  async 'the review model'(phone: ReturnType<typeof testPhone>) {
    const model = await phone.review();
    await model.start(BOOK, 'new');
    return { model, rate: () => model.rate('known'), restart: phone.review };
  },
};

describe.each(Object.entries(protocols))('%s', (_name, begin) => {
  // The first-version model refuses to rate a hidden item, so the reveal comes first. ratings is a
  // function because the cases need what the last round holds at the moment of asking, not at
  // setup.
  async function revealed() {
    const phone = testPhone();
    const begun = await begin(phone);
    await begun.model.reveal();
    const ratings = () => phone.reader.rounds.at(-1)?.targets.flatMap((target) => target.ratings);
    return { ...phone, ...begun, ratings };
  }

  // Lost after it arrived, the rating has a receipt, and restoring needs no second send: 1. Lost
  // before, the server knows nothing and the same command goes out again: 2, with the lost one
  // counted.
  test.each([
    ['after', 1],
    ['before', 2],
  ] as const)('counts a rating once that is lost %s it arrived', async (drop, sends) => {
    const { lose, rate, restart, keysSent, ratings } = await revealed();
    lose(drop);
    await expect(rate()).rejects.toMatchObject({ kind: 'network' });
    const model = await restart();
    // Read before restore, which clears the pending command. Both sends must carry this one key,
    // or the server could count the rating twice.
    const key = model.getSnapshot().pending?.request_key;
    await model.restore();
    expect(keysSent('/feedback')).toEqual(Array(sends).fill(key));
    expect(ratings()).toEqual(['known']);
    // One more restart, because an empty snapshot alone would not prove that the stored command is
    // gone.
    expect((await restart()).getSnapshot().pending).toBeNull();
  });

  test('is not busy with a press that it refuses while a rating is being settled', async () => {
    const { model, lose, rate } = await revealed();
    lose('before');
    await expect(rate()).rejects.toMatchObject({ kind: 'network' });
    const busy: boolean[] = [];
    // Subscribed after the first rating has failed, so that the list holds just the notices of the
    // second press.
    model.subscribe(() => busy.push(model.getSnapshot().busy));
    await expect(rate()).rejects.toThrow('Resolve pending command first');
    expect(busy).toEqual([false]);
  });

  test('sends nothing that it could not store', async () => {
    const { conditions, rate, keysSent, ratings } = await revealed();
    conditions.writable = false;
    await expect(rate()).rejects.toThrow('Disk full');
    // Storing comes before sending, so a failed write means that no request leaves. Nothing is
    // pending afterwards either, which is why the same press works once the disk can be written.
    expect(keysSent('/feedback')).toEqual([]);
    conditions.writable = true;
    await rate();
    expect(ratings()).toEqual(['known']);
  });

  test('drops a command whose receipt refuses it', async () => {
    const { model, rate, reader, keysSent } = await revealed();
    // The command still carries the version that the model was shown. If that was 3, the server
    // now stands at 4 and refuses it as stale.
    for (const round of reader.rounds) round.version += 1;
    await expect(rate()).rejects.toMatchObject({ code: 'STALE_VERSION_CONFLICT' });
    await expect(model.restore()).rejects.toThrow(/rejected/);
    expect(model.getSnapshot().pending).toBeNull();
    // The receipt of the refusal answers restore, so the command is not sent a second time.
    expect(keysSent('/feedback')).toHaveLength(1);
  });

  test('drops a command that is forbidden', async () => {
    const { model, rate, sandbox } = await revealed();
    const answer = { status: 403, code: 'FORBIDDEN' };
    sandbox.switches.add({ path: '/api/*', method: 'POST', answer });
    await expect(rate()).rejects.toMatchObject({ kind: 'forbidden' });
    // The first-version model drops the command only here, and throws the refusal once more while
    // doing so. The review model has already dropped it at the first send. What counts is the
    // state afterwards, so the rejection is swallowed.
    await model.restore().catch(() => undefined);
    expect(model.getSnapshot().pending).toBeNull();
  });

  test("keeps a rating that a proxy's own page turned away", async () => {
    const { rate, sandbox, restart, ratings } = await revealed();
    const { handle } = sandbox;
    // The status is 403 as in the case above, but the page is not an answer of the reading server
    // and proves nothing about the command. It has to survive a failed restore as well, until the
    // real handler is back.
    sandbox.handle = async (request) =>
      request.method === 'POST' ? new Response('<html>', { status: 403 }) : handle(request);
    await expect(rate()).rejects.toThrow();
    await expect((await restart()).restore()).rejects.toThrow();
    sandbox.handle = handle;
    await (await restart()).restore();
    expect(ratings()).toEqual(['known']);
  });

  test('works again after its session was away during a command', async () => {
    const { model, rate, conditions, ratings } = await revealed();
    // A pending command shows in the snapshot after it is stored and before it is sent, so the
    // session ends exactly between the two.
    const leave = model.subscribe(() => {
      if (model.getSnapshot().pending) conditions.current = false;
    });
    await expect(rate()).rejects.toThrow('Reading session changed');
    // Without this, the pending command that restore brings up would end the session again.
    leave();
    conditions.current = true;
    await model.restore();
    expect(ratings()).toEqual(['known']);
  });

  test('can be used although another version of the app has stored what it cannot read', async () => {
    const { lose, rate, restart, values } = await revealed();
    lose('before');
    await expect(rate()).rejects.toThrow();
    // Turns the stored action into one that this version does not know. The record must then read
    // as having nothing pending.
    for (const [key, text] of values) {
      values.set(key, text.replace('"action":"feedback"', '"action":"say_aloud"'));
    }
    expect((await restart()).getSnapshot().pending).toBeNull();
  });

  test('leaves no record when it is cleared during a command', async () => {
    const { model, rate, values } = await revealed();
    // The expectation is attached before clear is called, so the rejection has a handler from the
    // start. A write that the rating had already begun must not outlive the removal.
    const rating = expect(rate()).rejects.toThrow(/Reading session/);
    await Promise.all([model.clear(), rating]);
    expect([...values.keys()]).toEqual([]);
  });
});

describe('the review model alone', () => {
  test('shows an outbox as empty once its failed last save has been repeated', async () => {
    const { review, lose, conditions, reader } = testPhone();
    const model = await review();
    await model.start(BOOK, 'new');
    const { id = '', current_attempt } = model.getSnapshot().round ?? {};
    // The reveal and the report both arrive and lose only their answers, so each outbox holds
    // something that the server already has.
    lose('after');
    await expect(model.reveal()).rejects.toThrow();
    lose('after');
    const report = { category: 'audio_mismatch' } as const;
    await expect(
      model.submitIssue(id, current_attempt?.attempt_id ?? '', 2, report),
    ).rejects.toThrow();

    // Both restores now learn the outcome but cannot save it. The later pair has to repeat that
    // save, which the restarted model in the loop below confirms from storage.
    conditions.writable = false;
    await expect(model.restore()).rejects.toThrow('Disk full');
    await expect(model.restoreIssue()).rejects.toThrow('Disk full');
    conditions.writable = true;
    await model.restore();
    await model.restoreIssue();
    for (const one of [model, await review()]) {
      expect(one.getSnapshot()).toMatchObject({ pending: null, issuePending: null });
    }
    expect(reader.reports.size).toBe(1);
  });

  test('sends a report after its session was away during the first try', async () => {
    const { review, conditions, reader } = testPhone();
    const model = await review();
    await model.start(BOOK, 'new');
    const { id = '', current_attempt } = model.getSnapshot().round ?? {};
    const leave = model.subscribe(() => {
      if (model.getSnapshot().issueBusy) conditions.current = false;
    });
    await expect(
      model.submitIssue(id, current_attempt?.attempt_id ?? '', 2, { category: 'audio_mismatch' }),
    ).rejects.toThrow('Reading session changed');
    leave();
    conditions.current = true;
    await model.restoreIssue();
    expect(reader.reports.size).toBe(1);
  });

  test('finds a first-version round through a lost start, and forgets it at the next', async () => {
    const { review, lose } = testPhone();
    const model = await review();
    lose('after');
    await expect(model.start(workbookId('health'), 'new')).rejects.toThrow();
    // The round id was in the lost answer, and recovery has to repeat the create to get it.
    await model.restore();
    expect(model.getSnapshot().legacyRoundId).not.toBeNull();
    // This start does not reach the server, so the old id must be cleared by the start itself and
    // not by an answer.
    lose('before');
    await expect(model.start(BOOK, 'new')).rejects.toThrow();
    expect(model.getSnapshot().legacyRoundId).toBeNull();
  });

  test('drops a report that is refused and has no receipt', async () => {
    const model = await testPhone().review();
    // A workbook id has the form of a UUID but names no round or attempt, so the server knows
    // neither.
    const sending = model.submitIssue(BOOK, BOOK, 1, { category: 'playback_abnormal' });
    await expect(sending).rejects.toMatchObject({ code: 'NOT_FOUND' });
    expect(model.getSnapshot()).toMatchObject({ issuePending: null, issueBusy: false });
  });

  test('a target failed five times is deferred, and can be consolidated', async () => {
    const model = await testPhone().review();
    const book = workbookId('introduction');
    await model.start(book, 'new');
    // The first presentation comes with the start, so a retry is asked for from the second on:
    // four retries, five reveals and five failed ratings.
    for (let presentation = 1; presentation <= 5; presentation += 1) {
      if (presentation > 1) await model.tail('retry');
      await model.reveal();
      await model.rate('unknown');
    }
    const { summary } = model.getSnapshot();
    expect(summary?.counts.deferred).toBe(1);
    // The deferred target is not offered as due. It comes back in a consolidation that names the
    // finished round as its source.
    await model.start(book, 'due');
    expect(model.getSnapshot().noCandidates).toBe(true);
    await model.start(book, 'consolidation', summary?.id);
    expect(model.getSnapshot().round?.selected_size).toBe(1);
  });
});
