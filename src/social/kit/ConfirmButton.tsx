import type { ButtonVariant } from '../../ui/button/buttonLook';
import { Button } from './Button';
import { useQuestion } from './useQuestion';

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

export function ConfirmButton(props: ConfirmButtonProps) {
  const { title, description, onConfirm, disabled, loading, variant = 'danger' } = props;
  const danger = variant === 'danger';
  const { ask, dialog } = useQuestion({ title, description, danger, busy: loading, onConfirm });
  return (
    <>
      <Button title={title} variant={variant} disabled={disabled} loading={loading} onPress={ask} />
      {dialog}
    </>
  );
}
