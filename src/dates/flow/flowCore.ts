// What all reads and writes of the flow share: the state, the visit and the one operation slot.
import { createLatest } from '../../core/async/latest';
import type { ActionScope } from '../../core/async/scopedAction';
import { type TextPair, textsFor } from '../../core/i18n/useText';
import { createStore } from '../../core/state/store';
import { dateTitleLabel } from '../../social/dates/dateLabels';
import type { LaoRefusals } from '../common/refusals';
import { failureText } from './failureText';
import { FLOW_COPY } from './flowCopy';
import type { FlowPorts } from './flowPorts';
import { initialFlowState, type StackEntry } from './flowState';

/**
 * The stay on one page. It ends with every navigation, back and loss of focus: work begun during it
 * then goes on to its end, but neither speaks nor navigates.
 */
export type Visit = ActionScope;

export function createFlowCore(ports: FlowPorts, first: StackEntry) {
  const store = createStore(initialFlowState(first));
  const { getSnapshot: state, update } = store;
  const visits = createLatest(ports.isCurrentAccount);
  const say = (pair: TextPair) => textsFor(ports.screen().language).pick(pair);
  const explain = (failure: unknown, inLao?: LaoRefusals) =>
    failureText(failure, ports.screen().language, inLao);

  function beginOperation(): boolean {
    if (state().busy || !ports.isCurrentAccount()) return false;
    update({ busy: true });
    return true;
  }

  const endOperation = () => update({ busy: false });

  /** Runs the work in the slot, or not at all when that is taken. */
  async function inSlot(work: (visit: Visit) => Promise<void>): Promise<void> {
    if (!beginOperation()) return;
    try {
      await work(visits.current());
    } finally {
      endOperation();
    }
  }

  return {
    ports,
    state,
    update,
    subscribe: store.subscribe,
    visit: (): Visit => visits.current(),
    endVisit: visits.cancel,
    say,
    explain,
    nameOf: (title: string) => dateTitleLabel(title, ports.screen().language === 'lo'),
    isSelected: (dateId: string) => state().dateId === dateId,

    inSlot,

    /** The same, once the session is there. */
    operate: (work: (visit: Visit) => Promise<void>): Promise<void> =>
      inSlot(async (visit) => {
        await ports.whenRestored();
        if (ports.isCurrentAccount()) await work(visit);
      }),

    tellDone: (text: TextPair) => ports.screen().feedback.success(say(FLOW_COPY.done), say(text)),
    tellFailure: (title: TextPair, failure: unknown, inLao?: LaoRefusals) =>
      ports.screen().feedback.error(say(title), explain(failure, inLao)),
  };
}

export type FlowCore = ReturnType<typeof createFlowCore>;
