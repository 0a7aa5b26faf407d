import { useEffect, useRef, useState } from 'react';
import { useText } from '../../core/i18n/useText';
import { useInteractionGate } from '../../discovery/actions/useInteractionGate';
import { ConfirmDialog } from '../../ui/overlays/ConfirmDialog';
import { FOLLOW_BACK, FOLLOWING, QUESTIONS } from '../relationCopy';
import { useRelation } from '../useRelation';
import type { RelationshipListEntry } from './listKinds';
import { RowPill } from './RowPill';
import { MUTUAL } from './rowFacts';

export interface RowReports {
  readonly onOperationError: (error: unknown, retry: () => void) => void;
  readonly onOperationDone: () => void;
}

/** `ask` opens `dialog`, which stays open when `run` fails. */
function useQuestion(action: 'unfollow' | 'unblock', busy: boolean, run: () => Promise<unknown>) {
  const { text, pick } = useText();
  // Undefined until first asked: most rows never need their dialog.
  const [stage, setStage] = useState<'open' | 'failed' | 'closed'>();
  const { title, body } = QUESTIONS[action];
  const failure = text('操作未完成，请查看最新状态后重试。', 'ຍັງບໍ່ສຳເລັດ ກະລຸນາກວດສະຖານະແລ້ວລອງໃໝ່.');

  function confirm(): Promise<void> {
    setStage('open');
    return run().then(
      () => setStage('closed'),
      () => setStage('failed'),
    );
  }

  return {
    ask: () => setStage('open'),
    dialog: stage && (
      <ConfirmDialog
        danger
        open={stage !== 'closed'}
        title={pick(title)}
        description={pick(body)}
        confirmLabel={pick(title)}
        busy={busy}
        error={stage === 'failed' ? failure : undefined}
        onConfirm={confirm}
        onCancel={() => setStage('closed')}
      />
    ),
  };
}

interface UnblockActionProps {
  readonly busy: boolean;
  readonly unblock: () => Promise<unknown>;
}

export function UnblockAction({ busy, unblock }: UnblockActionProps) {
  const { pick } = useText();
  const { ask, dialog } = useQuestion('unblock', busy, unblock);
  return (
    <>
      <RowPill tone="quiet" label={pick(QUESTIONS.unblock.title)} busy={busy} onPress={ask} />
      {dialog}
    </>
  );
}

interface FollowActionProps extends RowReports {
  readonly profile: RelationshipListEntry;
  readonly follows: boolean;
  readonly isMutual: boolean;
  readonly needsProfile: boolean;
  readonly unavailable: boolean;
}

export function FollowAction({ profile, follows, isMutual, ...row }: FollowActionProps) {
  const { pick } = useText();
  const { id } = profile;
  const name = profile.display_name ?? '';
  const relation = useRelation(id);
  const gate = useInteractionGate('follow', id);
  const isMounted = useRef(false);
  useEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
    };
  }, []);

  // The list's notice can ask again while the row's pill is disabled.
  const isSending = useRef(false);
  async function send(action: 'follow' | 'unfollow'): Promise<void> {
    if (isSending.current) return;
    isSending.current = true;
    try {
      await relation.mutateAsync(action);
      row.onOperationDone();
    } catch (error) {
      // A refusal resets the list, and the dialog may have gone with its row.
      if (action === 'unfollow' && isMounted.current) throw error;
      row.onOperationError(error, () => void send(action));
    } finally {
      isSending.current = false;
    }
  }
  const question = useQuestion('unfollow', relation.isPending, () => send('unfollow'));

  return (
    <>
      {follows ? (
        <RowPill
          tone="quiet"
          label={pick(isMutual ? MUTUAL : FOLLOWING)}
          name={name}
          disabled={relation.isPending}
          testID={`relationship-unfollow-${id}`}
          onPress={question.ask}
        />
      ) : (
        <RowPill
          tone="greenInk"
          label={pick(FOLLOW_BACK)}
          name={name}
          disabled={relation.isPending || row.unavailable}
          testID={`relationship-follow-back-${id}`}
          onPress={row.needsProfile ? gate.ask : () => void send('follow')}
        />
      )}
      {question.dialog}
      {gate.prompt}
    </>
  );
}
