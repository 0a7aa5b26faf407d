/*
 * Dresses the shared `DialogCard` as a payment sheet that rests at the bottom of the screen. With
 * `onExited` the card slides and is wrapped in `SheetPresence`, which receives the callback;
 * without it the bare card is returned, unanimated.
 */
import X from 'lucide-react-native/icons/x';
import { StyleSheet } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { DialogCard, type DialogProps } from '../member/DialogCard';
import { SheetPresence } from '../overlays/SheetPresence';
import { wire } from './wire';

interface WireDialogProps extends DialogProps {
  /** Makes the sheet slide in, and tells when it has left. */
  onExited?: (() => void) | undefined;
}

export function WireDialog({ onExited, ...dialog }: WireDialogProps) {
  const { stitchWallet: pay } = useTheme().colors.semantic;
  // The negative offset throws the shadow upwards, over the content above a sheet that sits at the
  // bottom.
  const shadow = { offsetX: 0, offsetY: -3, blurRadius: 12, color: pay.shadow };
  const sheet = (
    <DialogCard
      {...dialog}
      animationType={onExited ? 'slide' : 'none'}
      below={16}
      closeIcon={<X size={16} color={pay.secondary} />}
      look={{
        ...styles,
        scrim: wire.dialog,
        card: [wire.sheet, { boxShadow: [shadow] }],
        close: [styles.close, { backgroundColor: pay.surfaceSubtle }],
        content: wire.group,
      }}
    />
  );
  // The wrapper takes its `visible` from the same dialog props as the card, so the two cannot
  // disagree.
  if (!onExited) return sheet;
  return (
    <SheetPresence exitImmediately visible={dialog.visible} onExited={onExited}>
      {sheet}
    </SheetPresence>
  );
}

/**
 * Spread into `look` first; `close` is then replaced there by a pair that adds the theme's colour
 * to this size.
 */
const styles = StyleSheet.create({
  handle: { width: 36, marginBottom: 4 },
  header: { gap: 10, paddingBottom: 10 },
  close: { width: 32, height: 32 },
});
