/*
 * Connects a row's pill to the operation behind it. Unblocking and unfollowing are confirmed in a
 * dialog first, while following back is sent at once or, with an incomplete own profile, answered
 * by the gate's prompt. Unblocking belongs to the list and is passed in, whereas following and
 * unfollowing are sent here and reported through RowReports, because the list outlives its rows.
 */
import { useEffect, useRef } from 'react';
import { useText } from '../../core/i18n/useText';
import { useInteractionGate } from '../../discovery/actions/useInteractionGate';
import { useQuestion } from '../../social/kit/useQuestion';
import { useFoundApplied } from '../../social/queries/useFoundApplied';
import { useRelation } from '../../social/queries/useRelation';
import { FOLLOW_BACK, FOLLOWING, QUESTIONS } from '../relationCopy';
import type { RelationshipListEntry } from './listKinds';
import { RowPill } from './RowPill';
import { MUTUAL } from './rowFacts';

/**
 * A failure comes with a retry that repeats the same action. A success clears the failure noted
 * before.
 */
export interface RowReports {
  readonly onOperationError: (error: unknown, retry: () => void) => void;
  readonly onOperationDone: () => void;
}

interface UnblockActionProps {
  readonly busy: boolean;
  readonly unblock: () => Promise<unknown>;
}

export function UnblockAction({ busy, unblock }: UnblockActionProps) {
  const { pick } = useText();
  const title = pick(QUESTIONS.unblock.title);
  const description = pick(QUESTIONS.unblock.body);
  // The dialog gets the promise itself through onConfirm, and busy comes from the list's
  // operation, not from this row.
  const { ask, dialog } = useQuestion({ title, description, busy, onConfirm: unblock });
  return (
    <>
      <RowPill tone="quiet" label={title} busy={busy} onPress={ask} />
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
  const gate = useInteractionGate({ source: 'follow', profileId: id });
  // Set in the effect and not by the initial value, so that it is true again if React runs the
  // effect's cleanup and setup a second time.
  const isMounted = useRef(false);
  useEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
    };
  }, []);

  // The list's notice can ask again while the row's pill is disabled.
  const isSending = useRef(false);
  // Sends one action and routes its failure. An unfollow that fails while the row is mounted is
  // thrown back to the dialog that asked for it. A failed follow, or an unfollow whose row is
  // gone, goes to the list's notice with a retry, so the promise of a follow can be dropped with
  // void.
  async function send(action: 'follow' | 'unfollow'): Promise<void> {
    // A ref changes at once, whereas isPending is only seen after the next render, too late to
    // stop a second call made before it.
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
      // Released after success and failure alike, or a retry would return without sending.
      isSending.current = false;
    }
  }
  const question = useQuestion({
    title: pick(QUESTIONS.unfollow.title),
    description: pick(QUESTIONS.unfollow.body),
    busy: relation.isPending,
    onConfirm: () => send('unfollow'),
  });
  // Compares the entry with the action sent last. After 'follow' it must say following: true,
  // after 'unfollow' false; an entry without a relationship equals neither and proves nothing.
  const isApplied = profile.relationship?.following === (relation.variables === 'follow');
  // Takes the place of the normal ending: the dialog closes and the list's notice is cleared.
  useFoundApplied(relation, isApplied, () => {
    question.close();
    row.onOperationDone();
  });

  // Only following back heeds unavailable and needsProfile. Unfollowing stays possible without the
  // capability and with an incomplete profile.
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
