/*
 * Carries out commands on reading rounds and keeps receipts of them, for both protocols.
 * `commandOf` wraps a piece of work with the key check, the body check and the receipt; `step`
 * builds on it for commands that carry an expected version. Receipts live with the reader, under a
 * name made of protocol, action and idempotency key. `roundRoutes` is called once per protocol,
 * which decides the paths and the form of the records.
 */
import { randomUUID } from 'node:crypto';
import type { Context } from 'hono';
import { z } from 'zod';
import type { ReadingAudio } from '../../../src/reading/api/readingRecords';
import type { Protocol, ReviewAction } from '../../../src/reading/api/reviewRecords';
import { bodyOf, checked, Failure, ok } from '../../answers';
import { type Backend, callerOf, type Routes } from '../../backend';
import type { Reader, Receipt } from '../../world/reading/Reader';
import type { Round } from '../../world/reading/Round';
import { firstVersionOnWire, firstVersionSummary, reviewOnWire } from '../../world/reading/wire';
import { contentIssue, feedback, playbackReport, tail, versioned } from './requests';

export const ROUNDS = {
  1: '/api/v1/learning/reading-rounds',
  2: '/api/v1/learning/reading-review-rounds',
};

interface Done {
  /** The round that the receipt names. */
  round: Round | null;
  /**
   * Called after the work is done and stored, with the receipt in its wire form.
   */
  answer: (receipt: object) => unknown;
}

export const deviceOf = (c: Context) => checked(z.guid(), c.req.query('device_key'));
export const readerOf = (backend: Backend, c: Context) =>
  backend.world.reading.of(callerOf(backend, c).account);

const keyOf = (c: Context) => checked(z.guid(), c.req.header('idempotency-key'));
/**
 * The same key may serve different actions, since `1:end:K` and `1:resume:K` are different names.
 */
const receiptName = (protocol: Protocol, action = '', key = '') => `${protocol}:${action}:${key}`;
/**
 * The subject is taken out and put back under the field name that the protocol uses.
 */
const receiptOnWire = (protocol: Protocol, { subject, ...receipt }: Receipt) => ({
  ...receipt,
  [protocol === 1 ? 'item_id' : 'attempt_id']: subject,
});

/** The handler of a command, which leaves a receipt whether it is accepted or refused. */
export function commandOf<Body>(
  backend: Backend,
  protocol: Protocol,
  action: ReviewAction,
  schema: z.ZodType<Body>,
  work: (body: Body, reader: Reader, c: Context) => Done,
) {
  return async (c: Context) => {
    const reader = readerOf(backend, c);
    const key = keyOf(c);
    // A body that is not JSON becomes null and meets the schema inside the try. Thrown here, the
    // error would leave no receipt.
    const body = await c.req.json().catch(() => null);
    const name = receiptName(protocol, action, key);
    // The repeat of an accepted command is answered before it gets here.
    const earlier = reader.receipts.get(name);
    // A known key never runs the work again. After a refusal it repeats the old code even if the
    // cause is gone, so a new attempt needs a new key.
    if (earlier) throw new Failure(earlier.accepted ? 'CONFLICT' : earlier.outcome_code);
    const receipt: Receipt = {
      action,
      request_key: key,
      accepted: false,
      round_id: c.req.param('roundId') ?? null,
      subject: c.req.param('itemId') ?? null,
      accepted_version: null,
      outcome_code: 'OK',
      created_at: backend.clock.iso(),
    };
    try {
      // There is no `await` between the receipt lookup and the storing, so two requests with the
      // same key cannot both run the work.
      const { round, answer } = work(checked(schema, body), reader, c);
      const accepted = {
        ...receipt,
        accepted: true,
        round_id: round?.id ?? null,
        accepted_version: round?.version ?? null,
      };
      reader.receipts.set(name, accepted);
      return ok(c, answer(receiptOnWire(protocol, accepted)));
    } catch (error) {
      // Only a Failure is recorded. After an unexpected error the key stays free and can be used
      // again.
      if (error instanceof Failure)
        reader.receipts.set(name, { ...receipt, outcome_code: error.code });
      throw error;
    }
  };
}

/** What can be done with a round that exists; the protocols differ in little but their records. */
export function roundRoutes(app: Routes, backend: Backend, protocol: Protocol): void {
  const ROUND = `${ROUNDS[protocol]}/:roundId`;
  const ITEM = `${ROUND}/${protocol === 1 ? 'items' : 'attempts'}/:itemId`;
  const onWire = protocol === 1 ? firstVersionOnWire : reviewOnWire;
  // The protocol goes into the lookup along with the id, so the path's protocol counts too.
  const roundOf = (c: Context) =>
    readerOf(backend, c).round(c.req.param('roundId') ?? '', protocol);
  const itemId = (c: Context) => c.req.param('itemId') ?? '';

  // Registers a POST under the action's name. `round.command` receives the body, with its device
  // and expected version, and the change itself as a callback; the last argument is true only for
  // `resume`.
  function step<Body extends z.infer<typeof versioned>>(
    path: string,
    action: ReviewAction,
    schema: z.ZodType<Body>,
    work: (round: Round, body: Body, c: Context) => void,
  ): void {
    const handler = commandOf(backend, protocol, action, schema, (body, _, c) => {
      const round = roundOf(c);
      round.command(body, () => work(round, body, c), action === 'resume');
      // The second protocol answers with the whole round. The first gives a summary after `end`,
      // the receipt with the round after `feedback`, and otherwise the round.
      function answer(receipt: object) {
        const shown = onWire(round, body.device_key);
        if (protocol === 2) return shown;
        if (action === 'end') return firstVersionSummary(round, body.device_key);
        return action === 'feedback' ? { receipt, round: shown } : shown;
      }
      return { round, answer };
    });
    app.post(`${path}/${action}`, handler);
  }

  app.get(`${ROUNDS[protocol]}/receipts/:key`, (c) => {
    deviceOf(c);
    // Without an action in the query the name has an empty middle part, which no stored command
    // has, so the answer is NOT_FOUND.
    const name = receiptName(protocol, c.req.query('action'), c.req.param('key'));
    const receipt = readerOf(backend, c).receipts.get(name);
    if (!receipt) throw new Failure('NOT_FOUND', 'No such receipt.');
    return ok(c, receiptOnWire(protocol, receipt));
  });

  app.get(ROUND, (c) => {
    const round = roundOf(c);
    // Runs before the round is written out, so the answer already shows what it changes.
    round.passOverSilent();
    return ok(c, onWire(round, deviceOf(c)));
  });

  app.get(`${ROUND}/summary`, (c) => {
    if (protocol === 1) return ok(c, firstVersionSummary(roundOf(c), deviceOf(c)));
    return ok(c, reviewOnWire(roundOf(c), deviceOf(c)));
  });

  // Resuming a round whose book was withdrawn ends it, and the answer shows the ended round.
  step(ROUND, 'resume', versioned, (round) => {
    if (round.plan.book.withdrawn) round.end('workbook_withdrawn');
  });
  step(ROUND, 'end', versioned, (round) => round.end('user_ended'));
  if (protocol === 2) step(ROUND, 'tail', tail, (round, { decision }) => round.decide(decision));

  step(ITEM, 'reveal', versioned, (round, _, c) => {
    // Called for its check, with the state it expects, and so must come before the flag is set.
    round.shown(itemId(c), 'hidden');
    round.revealed = true;
  });

  step(ITEM, 'feedback', feedback, (round, body, c) => {
    // A rating asks for a revealed item; a skip names no state, so it passes undefined.
    const target = round.shown(itemId(c), body.result === 'rated' ? 'revealed' : undefined);
    if (body.result === 'rated') readerOf(backend, c).rate(round, target, body.assessment);
    else round.leave('skipped');
  });

  app.get(`${ITEM}/audio`, (c) => {
    const round = roundOf(c);
    // Checked before a link is made, so a device that must resume first gets no audio.
    if (round.requiresResume(deviceOf(c))) throw new Failure('CONFLICT', 'Resume first.');
    const target = round.shown(itemId(c), 'revealed');
    const status = target.item.audio;
    // Set anew on each request, before the early return, so an item whose audio has come back is
    // no longer silent.
    target.silent = status === 'unavailable';
    if (status !== 'available') return ok(c, { status, playback: null } satisfies ReadingAudio);
    // The link is asked for with a life of 60 seconds, and its end is passed on to the client.
    const link = backend.media.speech(target.item.spoken, 'lo', { seconds: 60, fresh: true });
    const playback = { url: link.url, expires_at: link.expiresAt };
    return ok(c, { status, playback } satisfies ReadingAudio);
  });

  app.post(
    `${ITEM}/playback-report`,
    commandOf(backend, protocol, 'playback_report', playbackReport, (_body, _reader, c) => {
      const round = roundOf(c);
      // The result is dropped; the lookup lets a report on an item that cannot be found fail and
      // be recorded as refused.
      round.target(itemId(c));
      return { round, answer: () => ({ accepted: true }) };
    }),
  );

  // Does not go through `commandOf`: the report itself is kept under the idempotency key, and no
  // command receipt is written.
  app.post(`${ITEM}/content-issue`, async (c) => {
    const { item } = roundOf(c).target(itemId(c));
    const { category, description } = await bodyOf(c, contentIssue);
    // The displayed text is copied into the report, along with the reader's category and
    // description.
    const report = { id: randomUUID(), text: item.prompt.display_text, category, description };
    readerOf(backend, c).reports.set(keyOf(c), report);
    return ok(c, { accepted: true, report_id: report.id });
  });
}
