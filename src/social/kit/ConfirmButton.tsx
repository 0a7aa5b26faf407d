import { useState } from 'react';
import type { ButtonVariant } from '../../ui/button/buttonLook';
import { ConfirmDialog } from '../../ui/overlays/ConfirmDialog';
import { Button } from './Button';
import { useSocialText } from './useSocialText';

interface ConfirmButtonProps {
  /** Of the button, of the dialog and of its confirming button. */
  readonly title: string;
  readonly description?: string | undefined;
  /** May return a promise. The dialog stays open when it fails. */
  readonly onConfirm: () => unknown;
  readonly disabled?: boolean | undefined;
  readonly loading?: boolean | undefined;
  readonly variant?: ButtonVariant | undefined;
}

export function ConfirmButton({
  title,
  description,
  onConfirm,
  disabled,
  loading,
  variant = 'danger',
}: ConfirmButtonProps) {
  const t = useSocialText();
  const [open, setOpen] = useState(false);
  const [failed, setFailed] = useState(false);

  function ask(): void {
    setFailed(false);
    setOpen(true);
  }

  async function confirm(): Promise<void> {
    setFailed(false);
    try {
      await onConfirm();
      setOpen(false);
    } catch {
      setFailed(true);
    }
  }

  const failure = t('操作未完成，请查看最新状态后重试。', 'ຍັງບໍ່ສຳເລັດ ກະລຸນາກວດສະຖານະແລ້ວລອງໃໝ່.');
  return (
    <>
      <Button title={title} variant={variant} disabled={disabled} loading={loading} onPress={ask} />
      <ConfirmDialog
        open={open}
        title={title}
        description={description}
        confirmLabel={title}
        danger={variant === 'danger'}
        busy={loading}
        error={failed ? failure : undefined}
        onCancel={() => setOpen(false)}
        onConfirm={confirm}
      />
    </>
  );
}
