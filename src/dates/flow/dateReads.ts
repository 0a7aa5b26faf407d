// The reads of the dates themselves. They share one token: the newest supersedes all earlier ones.

import { createLatest } from '../../core/async/latest';
import { isAppError } from '../../core/errors/appError';
import { isRefusal } from '../../core/errors/outcome';
import { serverNow } from '../../core/http/serverClock';
import type { TextPair } from '../../core/i18n/useText';
import { isNetworkReadError } from '../../core/network/readErrors';
import type { DateListing } from '../../social/dates/dateRecords';
import type { DatesPage } from '../common/flowContract';
import { FLOW_COPY } from './flowCopy';
import type { FlowCore, Visit } from './flowCore';
import { isReadable, withDates, withOwnApplication, withOwnDates } from './flowState';
import { inOrder } from './inOrder';

const PAGES_OF_NO_DATE: readonly DatesPage[] = [
  'myDates',
  'create',
  'placePicker',
  'notifications',
  'dateCases',
];

export function createDateReads(flow: FlowCore) {
  const { state, update } = flow;
  const { api, readProfile, isCurrentAccount } = flow.ports;
  const tokens = createLatest(isCurrentAccount);
  const hold = (read: readonly DateListing[]) => update({ dates: withDates(state(), read) });

  /** The viewer's own dates, which bring every page about one of them up to date. */
  const readOwn = inOrder(api.mine, (own) => {
    if (isCurrentAccount()) update(withOwnDates(state(), own));
  });

  async function lookUp(dateId: string, isCurrent: () => boolean): Promise<void> {
    try {
      const date = await api.detail(dateId);
      if (isCurrent()) hold([date]);
    } catch (failure) {
      if (!isCurrent() || isNetworkReadError(failure)) throw failure;
      const dates = new Map(state().dates);
      dates.delete(dateId);
      update({ dates });
      // The id stays selected, and a date that is gone must not fail the other pages for ever.
      if (!isRefusal(failure) || !PAGES_OF_NO_DATE.includes(state().page)) throw failure;
    }
  }

  async function readAll(isCurrent: () => boolean): Promise<void> {
    const { dateId } = state();
    // A load needs every answer, and a write that went well is only told after one: on a poor network
    // nearly half of them would fail if a lost answer were not asked for once more.
    const surely = <Answer>(read: () => Promise<Answer>) =>
      read().catch((failure: unknown) => {
        if (isAppError(failure) && failure.kind === 'network' && isCurrent()) return read();
        throw failure;
      });
    const [open, own, { profile }, level] = await Promise.all([
      surely(api.discover),
      surely(readOwn),
      surely(readProfile),
      surely(() => api.slots(new Date(serverNow()).toISOString())),
    ]);
    if (!isCurrent()) return;
    const ownIds = new Set([...own.hosted, ...own.applied].map(({ id }) => id));
    const others = open.filter(({ id }) => !ownIds.has(id));
    hold(others);

    const isListed = (id: string) => ownIds.has(id) || others.some((date) => date.id === id);
    if (dateId !== undefined && !isListed(dateId)) await lookUp(dateId, isCurrent);
    if (!isCurrent()) return;
    const viewer = profile
      ? {
          name: profile.display_name ?? '',
          gender: profile.gender ?? null,
          age: typeof profile.age === 'number' ? profile.age : null,
        }
      : undefined;
    update({ loadError: undefined, loadingSelected: false, loadedOnce: true, level, viewer });
  }

  /** The full load. True when it was applied, false when it was dropped; a failed read rejects. */
  async function load(): Promise<boolean> {
    if (!isCurrentAccount() || !isReadable(state())) return false;
    return tokens.run(async ({ isCurrent }) => {
      update({ loadPending: true });
      try {
        await readAll(isCurrent);
      } catch (failure) {
        if (isCurrent()) update({ loadError: failure, loadingSelected: false });
        throw failure;
      } finally {
        if (isCurrent()) update({ loadPending: false });
      }
    });
  }

  /** Want of network is not announced: the page waits, and the load is repeated by itself. */
  function announce(title: TextPair, failure: unknown): void {
    if (!isNetworkReadError(failure)) flow.tellFailure(title, failure);
  }

  /** One date and the own lists. Null when the person has moved on; only otherwise it rejects. */
  async function readDate(dateId: string, visit: Visit): Promise<DateListing | null> {
    const token = tokens.begin();
    const isCurrent = () => token.isCurrent() && visit.isCurrent();
    try {
      const [read, own] = await Promise.all([api.detail(dateId), readOwn()]);
      if (!isCurrent()) return null;
      const date = withOwnApplication(read, own);
      hold([date]);
      return date;
    } catch (failure) {
      if (isCurrent()) throw failure;
      return null;
    }
  }

  return {
    load,
    readOwn,
    readDate,
    drop: tokens.cancel,

    loadOnSight: () => load().catch((failure) => announce(FLOW_COPY.unavailable, failure)),

    loadForList: (visit: Visit) =>
      load().catch((failure) => {
        if (visit.isCurrent()) announce(FLOW_COPY.listFailed, failure);
      }),

    refreshDate: (dateId: string) =>
      flow.operate(async (visit) => {
        await readDate(dateId, visit).catch((failure) =>
          flow.tellFailure(FLOW_COPY.refreshFailed, failure),
        );
      }),
  };
}

export type DateReads = ReturnType<typeof createDateReads>;
