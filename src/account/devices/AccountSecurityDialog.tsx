import { ConfirmDialog, type ConfirmDialogProps } from '../../ui/overlays/ConfirmDialog';

/** Asks before a device is signed out. */
export function AccountSecurityDialog(props: ConfirmDialogProps) {
  return <ConfirmDialog {...props} danger />;
}
