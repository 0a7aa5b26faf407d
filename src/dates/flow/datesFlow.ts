// The flow's controller: it joins the page stack, the reads and the writes, follows the screen's
// circumstances and hands each action of the pages to the one that deals with it.
import type { DatesAction, DatesActionArguments } from '../common/flowContract';
import { createAcceptance } from './acceptance';
import { createArrival } from './arrival';
import { createDateReads } from './dateReads';
import { awaitsDecision, createFinalDecision } from './finalDecision';
import { FLOW_COPY } from './flowCopy';
import { createFlowCore } from './flowCore';
import type { FlowPorts } from './flowPorts';
import { type Conditions, isReadable, type StackEntry, selectedOf } from './flowState';
import { createGeneralWrites } from './generalWrites';
import { createPageReads } from './pageReads';
import { createPageStack, type Flow } from './pageStack';
import { createPublishing } from './publishing';
import { createVerification } from './verification';

/** These change nothing, so they act even while the date's final decision is pending. */
const LOOKING: readonly DatesAction[] = ['refreshDate', 'openConversation', 'refreshCheckIn'];

export function createDatesFlow(ports: FlowPorts, first: StackEntry) {
  const core = createFlowCore(ports, first);
  const { state } = core;
  const dates = createDateReads(core);
  const pages = createPageReads(core, dates);
  const stack = createPageStack(core, dates, pages);
  const flow: Flow = {
    ...core,
    ...pages,
    load: dates.load,
    readOwn: dates.readOwn,
    navigate: stack.navigate,
    closeForm: stack.closeForm,
  };
  const { publish, offerAgain } = createPublishing(flow);
  const writes = createGeneralWrites(flow);
  const { acceptApplication } = createAcceptance(flow);
  const { markArrival } = createArrival(flow);
  const { verifyCheckIn } = createVerification(flow);
  const decisions = ports.account === null ? undefined : createFinalDecision(flow, ports.account);

  function setConditions(change: Partial<Conditions>): void {
    const before = state();
    core.update(change);
    const now = state();
    if (now.focused && !before.focused) void decisions?.readJournal();
    if (before.focused && !now.focused) {
      core.endVisit();
      decisions?.dropJournalRead();
      dates.drop();
    }
    if (isReadable(now) && !isReadable(before)) void dates.loadOnSight();
    if (isReadable(before) && !isReadable(now)) dates.drop();
  }

  async function act(action: DatesAction, args: DatesActionArguments = {}): Promise<void> {
    if (!ports.isCurrentAccount()) return;
    if (action === 'recoverConfirmation') return decisions?.recover();
    const date = selectedOf(state());
    if (!date) return;
    // Once the date shows the outcome, a decision that is not settled stands in nobody's way.
    const isDeciding = state().decision?.dateId === date.id && awaitsDecision(date);
    if (isDeciding && !LOOKING.includes(action)) return;
    const { id: dateId, title } = date;

    switch (action) {
      case 'refreshDate':
        return dates.refreshDate(dateId);
      case 'refreshCheckIn':
        return pages.rereadCheckIn();
      case 'openConversation': {
        const applicationId = args.applicationId ?? date.applicationId;
        return applicationId ? stack.openConversation(date, applicationId) : undefined;
      }
      case 'markArrived':
        return markArrival({ dateId, title, serverOffsetMs: state().checkIn?.serverOffsetMs ?? 0 });
      case 'verifyMutualCheckIn':
        if (args.peerOtp) return verifyCheckIn({ dateId, title, peerOtp: args.peerOtp });
        break;
      case 'apply':
        return writes.apply(date, args.guest);
      case 'accept':
        if (args.applicationId) return acceptApplication(dateId, args.applicationId);
        break;
      case 'withdraw':
        if (date.applicationId) return writes.withdraw(date, date.applicationId);
        break;
      case 'cancel':
        return writes.cancelAfterConfirm(date);
      case 'cancelBeforeConfirm':
        return writes.cancelBeforeConfirm(date);
      case 'confirm':
      case 'declineConfirm':
        return decisions?.decide(date, action === 'confirm');
    }
    ports.screen().feedback.info(FLOW_COPY.unhandled.title, FLOW_COPY.unhandled.message);
  }

  return {
    getSnapshot: state,
    subscribe: core.subscribe,
    dispose: () => setConditions({ focused: false }),
    setConditions,
    navigate: stack.navigate,
    back: stack.back,
    openNotification: stack.openNotification,
    load: dates.load,
    rereadApplications: pages.rereadApplications,
    rereadCheckIn: pages.rereadCheckIn,
    publish,
    offerAgain,
    act,
  };
}

export type DatesFlow = ReturnType<typeof createDatesFlow>;
