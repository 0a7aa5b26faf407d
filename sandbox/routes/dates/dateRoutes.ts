/*
 * Serves the whole course of a meet-up: search and settings, publishing and applying, confirming,
 * check-in, postponement, notices and no-show cases. The local get, post and command helpers build
 * a Call with the caller's account id, the Dates object and the path's parameters, and the
 * handlers delegate to the part of Dates concerned. Reads answer with views made for the caller,
 * while many writes answer with a receipt. After a successful write, post has the conversations
 * announce what changed, so a new write should go through post or command.
 */
import { randomUUID } from 'node:crypto';
import type { Context } from 'hono';
import type { z } from 'zod';
import { SOCIAL_PATH } from '../../../src/social/api/socialRequests';
import { bodyOf, checked, ok } from '../../answers';
import { type Backend, callerOf, type Routes } from '../../backend';
import { snakePage } from '../../paging';
import type { Dates } from '../../world/dates/Dates';
import type { Cancellation, MeetUp } from '../../world/dates/date';
import { search } from '../../world/dates/search';
import * as views from '../../world/dates/views';
import { dateSwitches } from './dateSwitches';
import * as requests from './requests';

const DATES = `${SOCIAL_PATH}/dates`;
const DATE = `${DATES}/:date`;
const TRUST = '/api/v1/trust/dates';
const LATEST_NOTICES = 50;

interface Call {
  c: Context;
  me: string;
  dates: Dates;
  at(name: string): string;
  /** The one that the path names. */
  date(): MeetUp;
}

const { nothing } = requests;

/**
 * Each receipt gets a fresh operation id, and replayed is always false: a repeated request is not
 * recognised here.
 */
const receipt = (resourceId: string) => ({
  operation_id: randomUUID(),
  resource_id: resourceId,
  applied: true,
  replayed: false,
});

/** The meet-up service, its no-show cases, and the opening of an application's conversation. */
export function dateRoutes(app: Routes, backend: Backend): void {
  function callOf(c: Context): Call {
    const me = callerOf(backend, c).account.id;
    const { dates } = backend.world;
    const at = (name: string) => c.req.param(name) ?? '';
    // The date is a function, so the lookup runs only in handlers that ask for it. In a write that
    // is after the body has been checked.
    return { c, me, dates, at, date: () => dates.byId(at('date')) };
  }
  const get = (path: string, answer: (call: Call) => unknown) =>
    app.get(path, (c) => ok(c, answer(callOf(c))));
  const post = <Body>(
    path: string,
    schema: z.ZodType<Body>,
    answer: (call: Call, body: Body) => unknown,
  ) =>
    app.post(path, async (c) => {
      // The order counts: resolve the caller, check the body, do the work, announce, answer. If
      // the work throws, nothing is announced and no success is sent.
      const call = callOf(c);
      const answered = answer(call, await bodyOf(c, schema));
      call.dates.conversations.announce();
      return ok(c, answered);
    });
  /** A write that answers only with a receipt for what the path's parameter `resource` names. */
  const command = <Body>(
    path: string,
    resource: string,
    schema: z.ZodType<Body>,
    work: (call: Call, body: Body) => unknown,
  ) =>
    post(path, schema, (call, body) => {
      // The result is dropped and not awaited, so the work has to be synchronous. A promise that
      // failed would come too late to stop the receipt.
      work(call, body);
      // The resource is the name of a path parameter, not an id: 'id' gives the notification's or
      // application's id, 'date' the meet-up's.
      return receipt(call.at(resource));
    });

  get(DATES, ({ c, me, dates }) => {
    const { filters, sort = 'upcoming' } = c.req.query();
    // The filters arrive as one query string, so filtersIn unpacks them before the schema checks
    // them together with the sort, which is "upcoming" unless given.
    const settings = checked(requests.wishes, { filters: requests.filtersIn(filters), sort });
    const found = search(dates, me, settings);
    // The search supplies its order along with its results, so the paging follows the sort that
    // was asked for.
    const page = snakePage(c, found.dates, found.order);
    return {
      items: page.items.map((date) => views.listingView(dates, me, date)),
      next_cursor: page.next_cursor,
      location_status: found.locationStatus,
    };
  });
  get(`${DATES}/settings`, ({ me, dates }) => ({
    ...dates.wishes.of(me),
    can_participate: dates.standing.canParticipate(me),
  }));
  post(`${DATES}/settings`, requests.settings, ({ me, dates }, body) => {
    // The expected version is split off so that it is not stored as a setting. It goes to save
    // separately, and the answer carries the version that save returns.
    const { expected_version, ...settings } = body;
    return { ...receipt(me), version: dates.wishes.save(me, settings, expected_version) };
  });

  get(`${DATES}/me`, ({ me, dates }) => views.ownDatesView(dates, me));
  get(`${DATES}/history`, ({ me, dates }) => views.historyView(dates, me));
  get(`${DATES}/slots`, ({ c, me, dates }) =>
    dates.standing.slotsOf(me, Date.parse(checked(requests.instant, c.req.query('start_at')))),
  );

  get(`${DATES}/notifications`, ({ c, me, dates }) => {
    const all = dates.notices.notifications.of(me);
    // This list takes its cursor from the parameter "before", so the wish is put together by hand.
    // The limit is 20 unless the query gives one.
    const wish = { cursor: c.req.query('before'), limit: Number(c.req.query('limit') ?? 20) };
    // Negated keys put the latest first in an ascending order: times 300 and 200 become -300 and
    // -200. The turn separates notifications of the same moment.
    const page = snakePage(wish, all, ({ at, turn }) => [-at, -turn]);
    return {
      items: page.items.map(views.notificationView),
      next_cursor: page.next_cursor,
      unread_count: all.filter(({ readAt }) => readAt === null).length,
    };
  });
  command(`${DATES}/notifications/:id/read`, 'id', nothing, ({ me, dates, at }) =>
    dates.notices.notifications.markRead(me, at('id')),
  );
  // There is no cursor here: the list is cut off after its first 50 notices.
  get(`${DATES}/lifecycle-notifications`, ({ me, dates }) => ({
    items: dates.notices.lifecycle.of(me).slice(0, LATEST_NOTICES).map(views.noticeView),
  }));
  command(`${DATES}/lifecycle-notifications/:id/read`, 'id', nothing, ({ me, dates, at }) =>
    dates.notices.lifecycle.markRead(me, at('id')),
  );

  post(DATES, requests.newDate, ({ me, dates }, body) =>
    receipt(dates.booking.publish(me, body).id),
  );
  get(DATE, ({ me, dates, date }) => views.listingView(dates, me, date()));
  get(`${DATE}/applications`, ({ me, dates, date }) => views.applicationsView(dates, me, date()));
  // The receipt names the new application, not the date in the path, so the phone learns the id it
  // needs to withdraw it.
  post(`${DATE}/applications`, requests.application, ({ me, dates, date }, guest) =>
    receipt(dates.booking.apply(me, date(), guest).id),
  );
  // Each word is both the last segment of the path and the name of the booking method, so renaming
  // one means renaming the other.
  for (const deed of ['accept', 'withdraw'] as const) {
    command(`${DATE}/applications/:id/${deed}`, 'id', nothing, ({ me, dates, date, at }) =>
      dates.booking[deed](me, date(), at('id')),
    );
  }
  // Also used to decline: attending is passed on whether it is true or false.
  command(`${DATE}/confirm`, 'date', requests.decision, ({ me, dates, date }, { attending }) =>
    dates.booking.confirm(me, date(), attending),
  );
  // Shared by both ways to cancel. The cancellation's own at is renamed to time, because the at of
  // the Call is needed for the path.
  const cancelled = ({ dates, at }: Call, { kind, at: time }: Cancellation) => ({
    ...receipt(at('date')),
    cancellation: { kind, cancelled_at: dates.clock.iso(time) },
  });
  post(`${DATE}/cancel-before-confirm`, nothing, (call) =>
    cancelled(call, call.dates.booking.cancelBeforeConfirm(call.me, call.date())),
  );
  post(`${DATE}/cancel-after-confirm`, nothing, (call) =>
    cancelled(call, call.dates.booking.cancelAfterConfirm(call.me, call.date())),
  );
  post('/api/v1/date-chat/applications/:id/conversation', nothing, ({ me, dates, at }) =>
    dates.conversations.open(me, at('id')),
  );

  get(`${DATE}/check-in`, ({ me, dates, date }) => views.checkInView(dates, me, date()));
  // The caller receives their own code with its end time. The other person's code is what verify
  // expects, so the two have to exchange them when they meet.
  post(`${DATE}/check-in/arrive`, requests.arrival, ({ me, dates, date }, sample) => {
    const { code, codeExpiresAt } = dates.checkIns.arrive(me, date(), sample);
    return { own_otp: code, otp_expires_at: dates.clock.iso(codeExpiresAt) };
  });
  post(`${DATE}/check-in/verify`, requests.verification, ({ me, dates, date }, { peer_otp }) => ({
    verified: dates.checkIns.verify(me, date(), peer_otp),
  }));

  get(`${DATE}/lifecycle`, ({ me, dates, date }) => views.lifecycleView(dates, me, date()));
  // The new start is parsed to milliseconds, and the receipt carries the id of the postponement,
  // which the response route below needs.
  post(`${DATE}/postponements`, requests.postponement, ({ me, dates, date }, body) =>
    receipt(dates.postponements.request(me, date(), Date.parse(body.new_start_at)).id),
  );
  command(
    `${DATE}/postponements/:id/response`,
    'id',
    requests.response,
    ({ me, dates, date, at }, { accept, expected_version }) =>
      dates.postponements.answer(me, date(), at('id'), accept, expected_version),
  );
  for (const deed of ['report', 'waive'] as const) {
    command(`${DATE}/no-show/${deed}`, 'date', nothing, ({ me, dates, date }) =>
      dates.cases[deed](me, date()),
    );
  }

  get(`${TRUST}/cases`, ({ c, me, dates }) => {
    // Lower-casing lets an id in capitals match as well. The filter narrows the caller's own cases
    // only, so another person's date simply gives an empty list.
    const wanted = c.req.query('date_id')?.toLowerCase();
    const own = dates.cases.of(me).filter(({ dateId }) => !wanted || dateId === wanted);
    return { items: own.map((found) => views.caseView(dates, found)) };
  });
  // Pairs each path with the method of cases that handles it. The id names a case for a defense
  // and a decision for an appeal or its materials.
  for (const [path, deed] of [
    ['cases/:id/defense', 'defend'],
    ['decisions/:id/appeal', 'appeal'],
    ['decisions/:id/appeal/materials', 'supplement'],
  ] as const) {
    command(`${TRUST}/${path}`, 'id', requests.statement, ({ me, dates, at }, { text }) =>
      dates.cases[deed](me, at('id'), text),
    );
  }

  dateSwitches(app, backend);
}
