/*
 * Serves an account's moderation decisions, the notices about them, its appeals and the files
 * uploaded for those. Each handler resolves the caller first and passes that id to the shared
 * trust world, which does the lookup or the change; view functions then shape the answer. Writes
 * that carry an operation_id go through one helper that replays repeated answers. For an appeal
 * with files the order is to request an upload slot, send its content, then name the asset ids in
 * the submission or supplement. The switches at the end change the same world state from outside,
 * such as making a decision or closing the intake.
 */
import type { Context } from 'hono';
import { z } from 'zod';
import { bodyOf, Failure, ok } from '../answers';
import { accountOf, type Backend, callerOf, type Routes } from '../backend';
import { addSwitch } from '../control';
import { snakePage } from '../paging';
import { isAppealed, POLICY, RESOLUTIONS } from '../world/trust/cases';
import { appealRow, appealView, decisionView, noticeRows } from '../world/trust/views';

const PATH = '/api/v1/trust';

const operation_id = z.guid();
const asset_ids = z.array(z.string());
const submission = z.strictObject({
  operation_id,
  decision_id: z.guid(),
  reason: z.string(),
  asset_ids,
});
/**
 * text may be null but must be present, so a supplement that brings nothing but files says so
 * explicitly.
 */
const supplement = z.strictObject({
  operation_id,
  expected_version: z.int(),
  text: z.string().nullable(),
  asset_ids,
});
const slot = z.strictObject({
  operation_id,
  decision_id: z.guid(),
  appeal_id: z.guid().nullable(),
});
const content = z.strictObject({ base64: z.string() });

export function trustRoutes(app: Routes, backend: Backend): void {
  const { world, replays } = backend;
  const callerIn = (c: Context) => callerOf(backend, c).account.id;

  /** A repeat is answered before version, deadline or state are looked at. */
  async function write<Body extends { operation_id: string }>(
    c: Context,
    schema: z.ZodType<Body>,
    work: (caller: string, body: Body) => unknown,
  ): Promise<Response> {
    const caller = callerIn(c);
    const body = await bodyOf(c, schema);
    // The caller is part of the key, so two accounts may use the same operation_id without getting
    // each other's answers. Path and parsed body go along with it, so that a reused id with other
    // content can be told from a repeat.
    const key = [caller, 'trust', body.operation_id];
    return ok(
      c,
      replays.once(key, [c.req.path, body], () => work(caller, body)),
    );
  }

  // Formal no-shows are decisions too, and the sample ones are made with the meet-up service.
  app.use(`${PATH}/*`, (_, next) => {
    // The value is dropped on purpose: reading the property is what matters. Hono runs handlers in
    // the order of registration, so this has to stay above the routes that list decisions.
    void world.dates;
    return next();
  });

  app.get(`${PATH}/decisions`, (c) => {
    // Negating the time puts the newest first in ascending order: times 1000 and 2000 become -1000
    // and -2000. The id settles the order of two decisions made at the same moment.
    const page = snakePage(c, world.trust.of(callerIn(c)), ({ at, id }) => [-at, id]);
    return ok(c, { ...page, items: page.items.map((each) => decisionView(world.trust, each)) });
  });

  app.get(`${PATH}/decisions/:id`, (c) =>
    ok(c, decisionView(world.trust, world.trust.decision(callerIn(c), c.req.param('id')))),
  );

  app.get(`${PATH}/governance-notices`, (c) => {
    // One decision can yield several notices or none, so they are flattened before paging and a
    // page counts notices, not decisions.
    const all = world.trust.of(callerIn(c)).flatMap((each) => noticeRows(world.trust, each));
    return ok(
      c,
      snakePage(c, all, (row) => [-Date.parse(row.available_at), row.notice_id]),
    );
  });

  app.get(`${PATH}/appeals`, (c) => {
    // The filter also narrows the type, which lets the sort key below read appeal without a null
    // check. The order follows the time of the appeal, not that of the decision.
    const all = world.trust.of(callerIn(c)).filter(isAppealed);
    const page = snakePage(c, all, ({ appeal }) => [-appeal.at, appeal.id]);
    return ok(c, { ...page, items: page.items.map((each) => appealRow(world.trust, each)) });
  });

  app.get(`${PATH}/appeals/:id`, (c) =>
    ok(c, appealView(world.trust, world.trust.appealed(callerIn(c), c.req.param('id')))),
  );

  app.post(`${PATH}/appeals`, (c) =>
    write(c, submission, (caller, body) =>
      appealRow(
        world.trust,
        world.trust.submit(caller, body.decision_id, body.reason, body.asset_ids),
      ),
    ),
  );

  app.post(`${PATH}/appeals/:id/materials`, (c) =>
    write(c, supplement, (caller, body) => {
      // The lookup takes the caller's id, and the row is built from this same object after the
      // supplement has run.
      const decision = world.trust.appealed(caller, c.req.param('id'));
      world.trust.supplement(decision, body.expected_version, body.text, body.asset_ids);
      return appealRow(world.trust, decision);
    }),
  );

  app.post(`${PATH}/appeals/:id/evidence/:evidence/read`, (c) => {
    const { appeal } = world.trust.appealed(callerIn(c), c.req.param('id'));
    // The search covers the materials of this one appeal, so an evidence id from a different
    // appeal ends in NOT_FOUND.
    const all = appeal.materials.flatMap(({ evidence }) => evidence);
    const found = all.find(({ id }) => id === c.req.param('evidence'));
    if (!found) throw new Failure('NOT_FOUND', 'No such evidence.');
    const { bytes, contentType } = found.content();
    return ok(c, { content_type: contentType, base64: Buffer.from(bytes).toString('base64') });
  });

  app.post(`${PATH}/appeal-uploads`, (c) =>
    write(c, slot, (caller, body) => ({
      asset_id: world.trust.requestUpload(caller, body.decision_id, body.appeal_id),
    })),
  );

  app.post(`${PATH}/appeal-uploads/:id/content`, async (c) => {
    const caller = callerIn(c);
    world.trust.upload(caller, c.req.param('id'), (await bodyOf(c, content)).base64);
    return ok(c);
  });

  app.post(`${PATH}/appeal-uploads/:id/read`, (c) => {
    const { picture } = world.trust.uploads.own(callerIn(c), c.req.param('id'));
    // A slot can exist before its picture does; the type is then null rather than a failure.
    return ok(c, { content_type: picture?.contentType ?? null });
  });

  trustSwitches(app, backend);
}

const ruling = z.strictObject({
  who: z.string(),
  measures: z.array(z.string().min(1)).min(1),
  seconds: z.number().positive().max(1e9).optional(),
  note: z.string().optional(),
  takesImages: z.boolean().optional(),
});
const appeal = z.strictObject({ appeal: z.string() });
const conclusion = appeal.extend({ resolution: z.enum(RESOLUTIONS) });
/**
 * A partial record accepts a body with just some of the limits, where a plain record over an enum
 * would demand them all.
 */
const limits = z.partialRecord(
  z.enum(Object.keys(POLICY) as (keyof typeof POLICY)[]),
  z.int().nonnegative(),
);

function trustSwitches(app: Routes, backend: Backend): void {
  const { world } = backend;
  addSwitch(app, 'trust/decide', ruling, ({ who, ...rest }) => ({
    decision_id: world.trust.decide(accountOf(backend, who).id, rest).id,
  }));
  addSwitch(app, 'trust/conclude', conclusion, (body) =>
    world.trust.conclude(body.appeal, body.resolution),
  );
  addSwitch(app, 'trust/correct', conclusion, (body) =>
    world.trust.correct(body.appeal, body.resolution),
  );
  addSwitch(app, 'trust/withdraw', appeal, (body) => world.trust.withdraw(body.appeal));
  addSwitch(app, 'trust/intake', z.strictObject({ open: z.boolean() }), ({ open }) => {
    world.trust.intakeOpen = open;
  });
  addSwitch(app, 'trust/uploads', z.strictObject({ on: z.boolean() }), ({ on }) => {
    world.trust.uploadsOn = on;
  });
  addSwitch(app, 'trust/policy', z.strictObject({ policy: limits.nullable() }), ({ policy }) => {
    // Null removes the override. Otherwise the given limits are laid over POLICY, not over the
    // previous override, so a limit set by an earlier call and left out now returns to its POLICY
    // value.
    world.trust.policy = policy && { ...POLICY, ...policy };
  });
}
