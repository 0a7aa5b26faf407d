/*
 * Lists workbooks and opens rounds of reading practice for both protocols, then adds the routes
 * for existing rounds. Lists share one handler that differs only in the record it writes. Creation
 * goes through `commandOf`, which checks the body, runs the callback and stores a receipt. In both
 * protocols `reader.open` may return a round that was already active, even one of the other
 * protocol, and each callback settles that case in its own way.
 */
import type { Context } from 'hono';
import { z } from 'zod';
import type { WorkbookDetail } from '../../../src/reading/api/readingRecords';
import type { ReviewCreateResponse } from '../../../src/reading/api/reviewRecords';
import { checked, Failure, ok, pageOf } from '../../answers';
import { accountOf, type Backend, type Routes } from '../../backend';
import { addReading, addSwitch } from '../../control';
import type { Reader } from '../../world/reading/Reader';
import {
  firstVersionOnWire,
  reviewOnWire,
  reviewWorkbookOnWire,
  workbookOnWire,
} from '../../world/reading/wire';
import type { Workbook } from '../../world/reading/workbooks';
import { firstVersionCreation, reviewCreation } from './requests';
import { commandOf, deviceOf, ROUNDS, readerOf, roundRoutes } from './rounds';

const WORKBOOKS = '/api/v1/content/reading-workbooks';

/**
 * Query values arrive as text, hence the coercion. Without paging parameters the answer is page 1
 * with 20 books.
 */
const listing = z.object({
  device_key: z.guid(),
  content_type: z.enum(['lo_letter', 'lo_word', 'lo_sentence']).optional(),
  page: z.coerce.number().int().min(1).default(1),
  page_size: z.coerce.number().int().min(1).max(100).default(20),
});

/** Reading practice in both its protocols. */
export function readingRoutes(app: Routes, backend: Backend): void {
  const { world } = backend;

  // Takes the function that writes a book and returns the handler, so both protocols filter and
  // page alike.
  const list = (onWire: (reader: Reader, book: Workbook) => unknown) => (c: Context) => {
    const reader = readerOf(backend, c);
    const { content_type: type, page, page_size } = checked(listing, c.req.query());
    // Withdrawn books are removed before paging, so they do not count in `total`.
    const books = world.reading.workbooks.filter(
      (one) => !one.withdrawn && (!type || one.type === type),
    );
    const { items, total } = pageOf(c, books);
    return ok(c, { items: items.map((book) => onWire(reader, book)), total, page, page_size });
  };

  function bookOf(c: Context): Workbook {
    // Called for its check alone: a request without a valid device key is refused before the
    // lookup.
    deviceOf(c);
    return world.reading.workbook(c.req.param('id') ?? '');
  }

  app.get(WORKBOOKS, list(workbookOnWire));
  app.get(`${WORKBOOKS}/:id`, (c) => {
    const [reader, book] = [readerOf(backend, c), bookOf(c)];
    // Only a round of the first protocol is named here; an active review round leaves this null.
    const active_round_id =
      reader.activeRounds(book).find(({ plan }) => plan.protocol === 1)?.id ?? null;
    // A withdrawn book keeps its id and active round in the answer, but its contents are left out.
    const detail: WorkbookDetail = book.withdrawn
      ? { availability: 'withdrawn', id: book.id, active_round_id }
      : { availability: 'available', ...workbookOnWire(reader, book), active_round_id };
    return ok(c, detail);
  });

  // These fixed paths are registered before `roundRoutes`. Hono runs the first match, so in the
  // reverse order `workbooks` would be taken for a `:roundId`.
  app.get(`${ROUNDS[2]}/workbooks`, list(reviewWorkbookOnWire));
  app.get(`${ROUNDS[2]}/workbooks/:id`, (c) =>
    ok(c, reviewWorkbookOnWire(readerOf(backend, c), bookOf(c))),
  );
  // The key is the idempotency key under which the caller sent the report.
  app.get(`${ROUNDS[2]}/content-issue-receipts/:key`, (c) => {
    const report = readerOf(backend, c).reports.get(c.req.param('key') ?? '');
    if (!report) throw new Failure('NOT_FOUND', 'No such report.');
    return ok(c, { accepted: true, report_id: report.id });
  });

  app.post(
    ROUNDS[1],
    commandOf(backend, 1, 'create', firstVersionCreation, (body, reader) => {
      const { device_key: device, source_round_id: sourceId } = body;
      const book = world.reading.workbook(body.workbook_id);
      // Derived from the source, not from `body.mode`; the schema has made sure that the two
      // agree. A `normal` body has no source and becomes `new`.
      const mode = sourceId ? 'consolidation' : 'new';
      const { round, created } = reader.open(
        { protocol: 1, book, mode, device, sourceId, timezone: reader.timezone },
        body.requested_size,
      );
      // Nothing to practise is an accepted command: the answer and the receipt both carry a null
      // round.
      if (!round) return { round, answer: () => ({ reason: 'no_candidates', created, round }) };
      // A review round cannot be written as a first-version record. The throw happens inside
      // `commandOf`, which stores it as a refusal.
      if (round.plan.protocol === 2) throw new Failure('CONFLICT', 'A review round is active.');
      const reason = created ? 'created' : 'existing_round';
      return {
        round,
        // A function, because `commandOf` asks for the answer only after it has stored the
        // receipt.
        answer: () => ({ reason, created, round: firstVersionOnWire(round, device) }),
      };
    }),
  );

  app.post(
    ROUNDS[2],
    commandOf(backend, 2, 'create', reviewCreation, (body, reader) => {
      // Here the mode is taken as sent, and the time zone comes from the body, not from the
      // reader.
      const { device_key: device, source_session_id: sourceId, mode, timezone } = body;
      const book = world.reading.workbook(body.workbook_id);
      const { round, created } = reader.open({
        protocol: 2,
        book,
        mode,
        device,
        sourceId,
        timezone,
      });
      // An active round of the first protocol is no conflict here: the answer gives its id and a
      // null record.
      const isLegacy = round?.plan.protocol === 1;
      const found = created ? 'created' : 'existing_round';
      const answer: ReviewCreateResponse = isLegacy
        ? { protocol_version: 1, outcome: 'legacy_active', round_id: round.id, round: null }
        : {
            protocol_version: 2,
            outcome: round ? found : 'no_candidates',
            no_candidates: !round,
            round: round && reviewOnWire(round, device),
          };
      // The receipt of this protocol does not name the older round, so its `round_id` stays null.
      return { round: isLegacy ? null : round, answer: () => answer };
    }),
  );

  roundRoutes(app, backend, 1);
  roundRoutes(app, backend, 2);

  addReading(app, 'reading/workbooks', () =>
    world.reading.workbooks.map(({ key, id, title }) => ({ key, id, title })),
  );
  addSwitch(
    app,
    'reading/pass-days',
    z.strictObject({ who: z.string(), days: z.int().min(1).max(3650) }),
    ({ who, days }) => world.reading.of(accountOf(backend, who)).passDays(days),
  );
  addSwitch(
    app,
    'reading/withdraw',
    z.strictObject({ workbook: z.string(), withdrawn: z.boolean().default(true) }),
    ({ workbook, withdrawn }) => {
      // Sending false brings the book back.
      world.reading.workbook(workbook).withdrawn = withdrawn;
    },
  );
}
