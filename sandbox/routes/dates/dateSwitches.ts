/*
 * Registers control switches and a reading that steer or inspect the dates part of the world
 * directly. Every switch pairs a schema with a handler, which passes the body's fields on to
 * world.dates or to its act object, where the state lives. The clock is shared with the rest of
 * the backend, so moving it here moves it for whatever else reads it.
 */
import { z } from 'zod';
import type { NewDate } from '../../../src/social/dates/dateRecords';
import { Failure } from '../../answers';
import type { Backend, Routes } from '../../backend';
import { addReading, addSwitch } from '../../control';
import { FIGURES, type Figures } from '../../world/dates/policy';
import { STAGES } from '../../world/dates/stages';
import { RESOLUTIONS } from '../../world/trust/cases';
import { guest, newDate } from './requests';

/** The key of a sample person, or an account's id. */
const who = z.string();
const dateId = z.string();

// JSON has no undefined: a key that is there has a value.
const date = newDate.partial().optional() as z.ZodType<Partial<NewDate> | undefined>;

/**
 * A partial record accepts a subset of the keys, so one figure can be changed alone. The allowed
 * keys come from FIGURES itself: a key added there is accepted here without an edit, and an
 * unknown one is refused.
 */
const figures = z.partialRecord(
  z.enum(Object.keys(FIGURES) as (keyof Figures)[]),
  z.int().min(1).max(1e9),
);

/**
 * The range of startsInMs reaches both ways from zero, to about 1157 days (1e11 / 86,400,000), so
 * negative values pass too.
 */
const planting = z.strictObject({
  who,
  role: z.enum(['host', 'applicant']),
  stage: z.enum(STAGES),
  other: who.optional(),
  startsInMs: z.int().min(-1e11).max(1e11).optional(),
  keep: z.boolean().optional(),
  date: date.optional(),
});

/**
 * The action picks the variant, which lets the switch below narrow the body to the right fields.
 * The six actions of the last variant share one shape, and their names must match methods of act,
 * because they are called by name.
 */
const deed = z.discriminatedUnion('action', [
  z.strictObject({ action: z.literal('publish'), who, date: date.optional() }),
  z.strictObject({ action: z.literal('apply'), who, dateId, guest: guest.optional() }),
  z.strictObject({ action: z.literal('accept'), dateId, applicant: who }),
  z.strictObject({ action: z.literal('confirm'), dateId, attending: z.boolean().optional() }),
  z.strictObject({ action: z.literal('postpone'), who, dateId, minutes: z.int() }),
  z.strictObject({ action: z.literal('answer-postponement'), dateId, accept: z.boolean() }),
  z.strictObject({
    action: z.enum(['withdraw', 'cancel', 'arrive', 'verify', 'report', 'waive']),
    who,
    dateId,
  }),
]);

export function dateSwitches(app: Routes, { world, clock }: Backend): void {
  addSwitch(app, 'dates/other-people', z.strictObject({ active: z.boolean() }), ({ active }) => {
    world.dates.otherPeople.active = active;
  });
  addSwitch(app, 'dates/policy', figures, (body) => world.dates.setPolicy(body));
  addSwitch(app, 'dates/plant', planting, (body) => world.dates.act.plant(body.who, body));
  addSwitch(app, 'dates/clear', z.strictObject({ who }), (body) => world.dates.act.clear(body.who));
  addSwitch(app, 'dates/fill', z.strictObject({ count: z.int().min(1).max(5000) }), ({ count }) =>
    world.dates.act.fill(count),
  );

  // Spares whoever tries a meet-up out the counting of seconds until its start.
  addSwitch(app, 'dates/to-start', z.strictObject({}), () => {
    // Read once, so that the filter and the length of the jump refer to the same instant.
    const now = clock.now();
    // The comparison is strict: a date that starts exactly now is passed over, which keeps the
    // jump above zero.
    const starts = world.dates.all
      .filter(({ status, startAt }) => status === 'confirmed' && startAt > now)
      .map(({ startAt }) => startAt);
    // Must come before the jump, since Math.min of no numbers is Infinity.
    if (starts.length === 0) throw new Failure('NOT_FOUND', 'No confirmed meet-up lies ahead.');
    // Jumps to the nearest start: with now at 1000 and starts at 5000 and 3000, the clock advances
    // by 2000.
    clock.advance(Math.min(...starts) - now);
    return { now: clock.iso() };
  });

  addSwitch(app, 'dates/act', deed, (body) => {
    const { act } = world.dates;
    switch (body.action) {
      case 'publish':
        return act.publish(body.who, body.date);
      case 'apply':
        return act.apply(body.who, body.dateId, body.guest);
      case 'accept':
        return act.accept(body.dateId, body.applicant);
      case 'confirm':
        return act.confirm(body.dateId, body.attending);
      case 'postpone':
        return act.postpone(body.who, body.dateId, body.minutes);
      case 'answer-postponement':
        return act.answerPostponement(body.dateId, body.accept);
      default:
        // Only the six actions that share who and dateId get here, so one call by name serves them
        // all. A new action with other fields needs its own case above.
        return act[body.action](body.who, body.dateId);
    }
  });

  const outcome = z.enum(['formal_no_show', 'dismissed']);
  addSwitch(app, 'dates/decide-case', z.strictObject({ dateId, outcome }), (body) =>
    world.dates.act.decideCase(body.dateId, body.outcome),
  );
  const resolution = z.enum(RESOLUTIONS);
  addSwitch(app, 'dates/decide-appeal', z.strictObject({ dateId, resolution }), (body) =>
    world.dates.act.decideAppeal(body.dateId, body.resolution),
  );

  addReading(app, 'dates/codes', () => {
    const { dates, social } = world;
    // Yields one row for each arrival of a confirmed date that has a code. The inner function
    // returns a list of one or none, and flatMap joins these, so an arrival without a code leaves
    // no gap.
    return dates.all
      .filter(({ status }) => status === 'confirmed')
      .flatMap(({ id, title, arrivals }) =>
        [...arrivals.keys()].flatMap((accountId) => {
          const code = dates.act.code(accountId, id);
          const name = social.nameOf(accountId);
          // expiresAt must follow the spread of code, so that the ISO text replaces the raw time.
          return code
            ? [{ dateId: id, title, name, ...code, expiresAt: clock.iso(code.expiresAt) }]
            : [];
        }),
      );
  });
}
