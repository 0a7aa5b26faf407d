// What single pages read for themselves: a date's applications, its check-in state, the record.
import { createLatest } from '../../core/async/latest';
import type { DateApplication, DateCheckInStatus } from '../../social/dates/dateRecords';
import { checkInStateOf } from '../common/checkInState';
import type { DatesPage } from '../common/flowContract';
import type { FlowCore } from './flowCore';
import { isReadable, NOT_READING, type ReadStatus, selectedOf } from './flowState';

/** A page's read and a write's may cross; an answer asked for earlier never replaces a later one. */
function inOrder<Answer>(
  read: (dateId: string) => Promise<Answer>,
  store: (dateId: string, answer: Answer) => void,
) {
  let asked = 0;
  let stored = 0;
  return async (dateId: string): Promise<Answer> => {
    const turn = ++asked;
    const answer = await read(dateId);
    if (turn > stored) {
      stored = turn;
      store(dateId, answer);
    }
    return answer;
  };
}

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
        completed: counts.completed,
        noShows: counts.no_show,
        lateCancels: counts.late_cancel,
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

export function createPageReads(flow: FlowCore) {
  const { state, update } = flow;
  const { api, isCurrentAccount } = flow.ports;
  const isWanted = (dateId: string) => isCurrentAccount() && flow.isSelected(dateId);

  const loadApplications = inOrder<readonly DateApplication[]>(
    api.applications,
    (dateId, items) => {
      if (isWanted(dateId)) update({ applications: { dateId, items } });
    },
  );
  const loadCheckIn = inOrder<DateCheckInStatus>(api.checkIn, (dateId, read) => {
    if (isWanted(dateId) && isReadable(state())) {
      update({ checkIn: checkInStateOf(dateId, read, state().checkIn) });
    }
  });
  followHistory(flow);

  return {
    loadApplications,
    loadCheckIn,
    rereadApplications: followPage(flow, 'applications', 'applicationsRead', loadApplications),
    rereadCheckIn: followPage(flow, 'checkIn', 'checkInRead', loadCheckIn),
  };
}

export type PageReads = ReturnType<typeof createPageReads>;
