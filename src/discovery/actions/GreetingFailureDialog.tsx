/*
 * Shows why a greeting failed, and stays open as long as its error is set. A reason listed here
 * gets a plain sentence without a retry, since repeating the request is no answer to it; any other
 * failure goes to ErrorNotice, which is given the retry.
 */
import { failureReason } from '../../core/errors/outcome';
import { type TextPair, useText } from '../../core/i18n/useText';
import { Dialog } from '../../social/kit/Dialog';
import { ErrorNotice } from '../../social/kit/ErrorNotice';
import { Text } from '../../social/kit/Text';

export const GREET: TextPair = ['打招呼', 'ທັກທາຍ'];

/**
 * The type, the texts and the lookup all follow from this list: a reason added here must also get
 * a text in REFUSALS, or the record no longer type-checks.
 */
const REASONS = ['awaiting_reply', 'learning_direction_mismatch', 'policy_unavailable'] as const;
type RejectionReason = (typeof REASONS)[number];

const REFUSALS: Readonly<Record<RejectionReason, TextPair>> = {
  awaiting_reply: ['请等待对方回复后再发送消息。', 'ກະລຸນາລໍຖ້າອີກຝ່າຍຕອບກ່ອນສົ່ງຂໍ້ຄວາມຕໍ່.'],
  learning_direction_mismatch: [
    '目前只支持与另一学习方向的用户交友。',
    'ຂະນະນີ້ຮອງຮັບການຮູ້ຈັກຜູ້ໃຊ້ທີ່ຮຽນພາສາສະຫຼັບກັນເທົ່ານັ້ນ.',
  ],
  policy_unavailable: ['打招呼暂未开放，请稍后再来。', 'ການທັກທາຍຍັງບໍ່ເປີດ. ກະລຸນາກັບມາພາຍຫຼັງ.'],
};

/** Why the server took no greeting, when there is more to say of it than that it failed. */
function greetingRejectionReason(failure: unknown): RejectionReason | undefined {
  const reason = failureReason(failure);
  // Searching the list turns an arbitrary reason into a typed one; an unknown reason or none gives
  // undefined.
  return REASONS.find((known) => known === reason);
}

interface GreetingFailureDialogProps {
  /** The dialog is open while there is one. */
  readonly error: unknown;
  readonly close: () => void;
  readonly retry: () => void;
  /** Refusals that a screen words in its own way. */
  readonly wording?: Partial<Record<RejectionReason, TextPair>>;
}

export function GreetingFailureDialog({
  error,
  close,
  retry,
  wording,
}: GreetingFailureDialogProps) {
  const { pick } = useText();
  const reason = greetingRejectionReason(error);
  // The screen's own wording wins for the reasons it covers, and the rest fall back to REFUSALS.
  const refusal = reason && (wording?.[reason] ?? REFUSALS[reason]);
  return (
    <Dialog open={Boolean(error)} title={pick(GREET)} close={close}>
      {refusal ? (
        <Text role="alert" center>
          {pick(refusal)}
        </Text>
      ) : (
        <ErrorNotice operation error={error} retry={retry} />
      )}
    </Dialog>
  );
}
