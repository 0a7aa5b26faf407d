// The one client of the meet-up service. It makes no keys, keeps nothing and retries nothing.
import { answerOf, names, pathSegment } from '../../core/http/checked';
import { isRecord } from '../../core/http/envelope';
import { httpClient } from '../../core/http/httpClient';
import { placeReads } from '../api/placeReads';
import {
  type Cursor,
  PAGE_LIMIT,
  PLATFORM_HEADER,
  type Signal,
  socialRead,
  socialRecord,
  socialWrite,
} from '../api/socialRequests';
import {
  applicationList,
  cancellationOf,
  dateList,
  isDate,
  isSlots,
  ownDates,
  savedSettingsOf,
  settingsOf,
  type WireConversation,
  type WireDate,
  type WireSlots,
} from './dateAnswers';
import {
  applicationOf,
  conversationOf,
  discoveryPageOf,
  listingOf,
  notificationPageOf,
  serverOffsetOf,
  slotsOf,
} from './dateMapping';
import type {
  DateArrivalReceipt,
  DateArrivalSample,
  DateCheckInStatus,
  NewDate,
  NewDateApplication,
} from './dateRecords';
import type { DateSettings } from './dateSettings';

const places = placeReads('/dates/places');
/**
 * Ids enter a path through pathSegment and are never joined in raw; new paths should be built on
 * these two helpers.
 */
const datePath = (dateId: string) => `/dates/${pathSegment(dateId)}`;
const applicationPath = (dateId: string, applicationId: string) =>
  `${datePath(dateId)}/applications/${pathSegment(applicationId)}`;

/**
 * The writes made with socialWrite take the caller's key as their last argument. Reads go from the
 * raw answer through a check or a mapping to the app's records, so screens do not handle wire
 * names for listings.
 */
export const datesApi = {
  searchPlaces: places.search,
  place: places.place,

  settings: async (signal?: Signal) => settingsOf(await socialRead('/dates/settings', signal)),
  // The version the caller last saw travels in the same body as the settings.
  saveSettings: async (body: DateSettings & { expected_version: number }, key: string) =>
    savedSettingsOf(await socialWrite('/dates/settings', body, key)),

  async discoverPage({ filters, sort }: DateSettings, cursor?: Cursor, signal?: Signal) {
    // The filters go as one JSON text in a single parameter, not as one parameter each.
    const query = { limit: PAGE_LIMIT, filters: JSON.stringify(filters), sort, cursor };
    // The cursor goes into the request and also to the mapping, which reads the answer as the page
    // that follows it.
    return discoveryPageOf(await socialRead('/dates', signal, query), cursor);
  },

  async notifications(before?: Cursor) {
    const query = { limit: PAGE_LIMIT, before };
    return notificationPageOf(await socialRead('/dates/notifications', undefined, query), before);
  },
  readNotification: async (notificationId: string, key: string) =>
    socialWrite(`/dates/notifications/${pathSegment(notificationId)}/read`, {}, key),

  /** The first page, without filters. */
  async discover(signal?: Signal) {
    // Uses the same path as discoverPage but sends neither filters nor a sort, and returns bare
    // listings without a cursor for more.
    const query = { limit: PAGE_LIMIT };
    const data = await socialRead('/dates', signal, query);
    return answerOf(dateList, { data }).items.map(listingOf);
  },

  detail: async (dateId: string) =>
    listingOf(await socialRecord<WireDate>(datePath(dateId), isDate)),

  async mine() {
    // Both lists are checked as one answer, so an unreadable entry in one can be weighed against
    // what the other holds.
    const own = answerOf(ownDates, { data: await socialRead('/dates/me') });
    return { hosted: own.hosted.map(listingOf), applied: own.applied.map(listingOf) };
  },

  async slots(startAt: string) {
    const query = { start_at: startAt };
    return slotsOf(await socialRead<WireSlots>('/dates/slots', undefined, query, isSlots));
  },

  async applications(dateId: string) {
    const data = await socialRead(`${datePath(dateId)}/applications`);
    const wire = answerOf(applicationList, { data });
    // Worked out once, right after the answer arrives, and shared by all its applications.
    const offset = serverOffsetOf(wire.server_now);
    // The arrow is needed: given directly to map, applicationOf would take the index of the item
    // for its offset.
    return wire.items.map((item) => applicationOf(item, offset));
  },

  create: (body: NewDate, key: string) => socialWrite('/dates', body, key),
  // Being async, this and its neighbours turn an error thrown while the path is built into a
  // rejected promise. create builds no path and needs none of that.
  apply: async (dateId: string, body: NewDateApplication, key: string) =>
    socialWrite(`${datePath(dateId)}/applications`, body, key),
  accept: async (dateId: string, applicationId: string, key: string) =>
    socialWrite(`${applicationPath(dateId, applicationId)}/accept`, {}, key),
  // Attending and not attending go to the same address; only the flag in the body tells them
  // apart.
  confirm: async (dateId: string, attending: boolean, key: string) =>
    socialWrite(`${datePath(dateId)}/confirm`, { attending }, key),
  withdraw: async (dateId: string, applicationId: string, key: string) =>
    socialWrite(`${applicationPath(dateId, applicationId)}/withdraw`, {}, key),
  cancelBeforeConfirm: async (dateId: string, key: string) =>
    socialWrite(`${datePath(dateId)}/cancel-before-confirm`, {}, key),
  // The receipt is compared with dateId, and one that names another date is rejected as an
  // unconfirmed result. The caller should then repeat the request with the same key.
  cancelAfterConfirm: async (dateId: string, key: string) =>
    cancellationOf(await socialWrite(`${datePath(dateId)}/cancel-after-confirm`, {}, key), dateId),

  checkIn: async (dateId: string) =>
    socialRecord<DateCheckInStatus>(`${datePath(dateId)}/check-in`, isRecord),
  // The answer is checked for own_otp, the code of the person arriving. verify sends the other
  // person's code, as peer_otp.
  arrive: async (dateId: string, sample: DateArrivalSample, key: string) =>
    socialWrite<DateArrivalReceipt>(`${datePath(dateId)}/check-in/arrive`, sample, key, {
      validate: names('own_otp'),
    }),
  verify: async (dateId: string, peerOtp: string, key: string) =>
    socialWrite<{ readonly verified: boolean }>(
      `${datePath(dateId)}/check-in/verify`,
      { peer_otp: peerOtp },
      key,
    ),

  // This address lies outside the social paths, so the call goes through httpClient directly and
  // has to add the platform header itself. It is a POST with an empty body and takes no key.
  async conversation(applicationId: string) {
    const { data } = await httpClient.post<WireConversation>(
      `/api/v1/date-chat/applications/${pathSegment(applicationId)}/conversation`,
      {},
      { headers: PLATFORM_HEADER },
    );
    return conversationOf(data);
  },
};
