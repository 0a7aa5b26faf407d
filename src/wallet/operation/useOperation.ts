import { useController } from '../../core/state/useController';
import { useLatest } from '../../core/state/useLatest';
import { secureStorage } from '../../core/storage';
import type { AccountScope } from '../../startup/auth/useAccountScope';
import { walletApi } from '../api/walletApi';
import { createOperationRunner, type OperationPorts } from './operationRunner';
import { createIntentSlot, type IntentSlot } from './pendingIntents';

const slots = new Map<string, IntentSlot>();

function slotOf(scope: string): IntentSlot {
  const slot = slots.get(scope) ?? createIntentSlot(scope, secureStorage);
  slots.set(scope, slot);
  return slot;
}

/** A screen's runner. All screens of one account share the command whose outcome is open. */
export function useOperation(
  refresh: OperationPorts['refresh'],
  scope: AccountScope,
  onRejected?: OperationPorts['onRejected'],
  events: Pick<OperationPorts, 'onResumed' | 'onSettledElsewhere'> = {},
) {
  const latest = useLatest({ refresh, onRejected, ...events });
  const [state, { run, recover, resetFeedback }] = useController(
    () =>
      createOperationRunner({
        slot: slotOf(scope.account ?? 'guest'),
        resume: walletApi.resume,
        refresh: () => latest.current.refresh(),
        onRejected: (...rejection) => latest.current.onRejected?.(...rejection),
        onResumed: (...outcome) => latest.current.onResumed?.(...outcome),
        onSettledElsewhere: (action) => latest.current.onSettledElsewhere?.(action),
        isCurrent: scope.isCurrent,
        canSend: scope.canSend,
      }),
    [scope],
  );
  return { ...state, run, recover, resetFeedback };
}

export type Operation = ReturnType<typeof useOperation>;
