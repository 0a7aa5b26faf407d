import { useState } from 'react';
import { ConfirmDialog } from '../../ui/overlays/ConfirmDialog';
import { useSocialText } from './useSocialText';

interface Question {
  /** Of the dialog and of its confirming button. */
  readonly title: string;
  readonly description?: string | undefined;
  readonly danger?: boolean;
  readonly busy?: boolean | undefined;
  /** May return a promise. The dialog stays open when it fails. */
  readonly onConfirm: () => unknown;
}

/** `ask` opens `dialog`. */
export function useQuestion({ danger = true, onConfirm, ...question }: Question) {
  const t = useSocialText();
  // Undefined until first asked: most rows of a list never need their dialog.
  const [stage, setStage] = useState<'open' | 'failed' | 'closed'>();
  const failure = t('操作未完成，请查看最新状态后重试。', 'ຍັງບໍ່ສຳເລັດ ກະລຸນາກວດສະຖານະແລ້ວລອງໃໝ່.');
  const close = () => setStage('closed');

  async function confirm(): Promise<void> {
    setStage('open');
    try {
      await onConfirm();
      close();
    } catch {
      setStage('failed');
    }
  }

  return {
    ask: () => setStage('open'),
    close,
    dialog: stage && (
      <ConfirmDialog
        {...question}
        open={stage !== 'closed'}
        confirmLabel={question.title}
        danger={danger}
        error={stage === 'failed' ? failure : undefined}
        onCancel={close}
        onConfirm={confirm}
      />
    ),
  };
}
