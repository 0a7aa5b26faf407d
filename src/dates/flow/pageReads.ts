// What single pages read for themselves: a date's applications, its check-in state, the record.

import { createLatest } from '../../core/async/latest';
import { logFailure } from '../../core/logging/logger';
import { numberOf } from '../../social/dates/dateAnswers';
import { checkInStateOf } from '../common/checkInState';
import type { DatesPage } from '../common/flowContract';
import type { DateReads } from './dateReads';
import type { FlowCore } from './flowCore';
import { isReadable, NOT_READING, type ReadStatus, selectedOf } from './flowState';
import { inOrder } from './inOrder';

/** Reads for the selected date whenever the page comes into sight, and again on `reread`. */
function followPage(
  flow: FlowCore,
  page: DatesPage,
  field: 'applicationsRead' | 'checkInRead',
  read: (dateId: string) => Promise<unknown>,
) {
  const reads = createLatest(flow.ports.isCurrentAccount);
  const note = (status: ReadStatus) => flow.update({ [field]: status });
  let shownId: string | undefined;
  let couldRead = false;

  async function run(dateId: string, lastError: unknown): Promise<void> {
    const { isCurrent } = reads.begin();
    note({ fetching: true, error: lastError });
    try {
      await read(dateId);
      if (isCurrent()) note(NOT_READING);
    } catch (error) {
      if (isCurrent()) note({ fetching: false, error });
    }
  }

  flow.subscribe(() => {
    const state = flow.state();
    const dateId = state.page === page ? selectedOf(state)?.id : undefined;
    const canRead = dateId !== undefined && isReadable(state);
    if (dateId === shownId && canRead === couldRead) return;
    const error = dateId === shownId ? state[field].error : undefined;
    shownId = dateId;
    couldRead = canRead;
    if (canRead) return void run(dateId, error);
    reads.cancel();
    note({ fetching: false, error });
  });

  return async function reread(): Promise<void> {
    if (couldRead && shownId !== undefined) await run(shownId, flow.state()[field].error);
  };
}

/** The record is read at each showing of the list, and after a failure with the next full load. */
function followHistory(flow: FlowCore): void {
  const reads = createLatest(flow.ports.isCurrentAccount);
  let last = { isShown: false, page: flow.state().page, level: flow.state().level };
  let hasFailed = false;

  async function read(): Promise<void> {
    const { isCurrent } = reads.begin();
    hasFailed = false;
    const counts = await flow.ports.readHistory().catch(() => undefined);
    if (!isCurrent()) return;
    hasFailed = !counts;
    flow.update({
      history: counts && {
        completed: numberOf(counts.completed),
        noShows: numberOf(counts.no_show),
        lateCancels: numberOf(counts.late_cancel),
      },
    });
  }

  flow.subscribe(() => {
    const { page, focused, canSend, level, history } = flow.state();
    const isShown = page === 'myDates' && focused && canSend;
    // Every full load brings a new `level`.
    const isDue = isShown && (!last.isShown || (hasFailed && level !== last.level));
    // The page of a completed meeting must not show the count from before it.
    const isOutdated = page === 'completed' && last.page !== page && history !== undefined;
    last = { isShown, page, level };
    if (isOutdated) flow.update({ history: undefined });
    if (isDue || isOutdated) void read();
  });
}

export function createPageReads(flow: FlowCore, dates: DateReads) {
  const { state, update } = flow;
  const { api, isCurrentAccount } = flow.ports;
  const isWanted = (dateId: string) => isCurrentAccount() && flow.isSelected(dateId);

  const loadApplications = inOrder(api.applications, (items, dateId) => {
    if (isWanted(dateId)) update({ applications: { dateId, items } });
  });
  const loadCheckIn = inOrder(api.checkIn, (read, dateId) => {
    if (isWanted(dateId) && isReadable(state())) {
      update({ checkIn: checkInStateOf(dateId, read, state().checkIn) });
    }
  });
  followHistory(flow);

  const withOwn = (read: (dateId: string) => Promise<unknown>) => (dateId: string) =>
    Promise.all([read(dateId), dates.readOwn()]);
  const rereadApplications = followPage(
    flow,
    'applications',
    'applicationsRead',
    withOwn(loadApplications),
  );
  const rereadCheckIn = followPage(flow, 'checkIn', 'checkInRead', withOwn(loadCheckIn));

  return {
    loadApplications,
    loadCheckIn,
    rereadApplications,
    rereadCheckIn,

    /** For a page whose date has turned out to be another than it shows. Never fails. */
    async rereadPage(): Promise<void> {
      // A failed load is repeated by itself.
      const load = dates.load().catch(logFailure);
      await Promise.all([load, rereadApplications(), rereadCheckIn()]);
    },
  };
}

export type PageReads = ReturnType<typeof createPageReads>;
