import { FLOW_COPY, LAO_REFUSALS } from './flowCopy';
import type { Flow } from './pageStack';
import { createPendingWrite } from './pendingWrite';

interface Acceptance {
  readonly dateId: string;
  readonly applicationId: string;
}

export function createAcceptance(flow: Flow) {
  const { api, isCurrentAccount } = flow.ports;
  const pending = createPendingWrite<Acceptance, unknown>(flow, {
    send: ({ dateId, applicationId }, key) => api.accept(dateId, applicationId, key),
    inLao: () => LAO_REFUSALS.accept,
    resume: ({ dateId, applicationId }) => acceptApplication(dateId, applicationId),
    copy: { ...FLOW_COPY.acceptance, failed: FLOW_COPY.notDone, reread: FLOW_COPY.reloadDates },
  });

  function acceptApplication(dateId: string, applicationId: string): Promise<void> {
    const isSame = (other: Acceptance) =>
      other.dateId === dateId && other.applicationId === applicationId;
    return flow.operate(async (visit) => {
      if (pending.isBlocked(isSame)) return;
      await pending.attempt(visit, async (send) => {
        await send(pending.write ?? { dateId, applicationId });
        if (!isCurrentAccount()) return;
        await flow.loadApplications(dateId);
        if (!(await flow.load())) return;
        pending.settle();
        if (!visit.isCurrent() || !flow.isSelected(dateId)) return;
        flow.tellDone(FLOW_COPY.acceptance.success);
        flow.navigate('applications');
      });
    });
  }

  return { acceptApplication };
}
