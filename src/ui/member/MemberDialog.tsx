/*
 * Lays the member look over `DialogCard`. The caller's props are spread first, so the fade, the
 * gap below, the close icon and the styles set after them win over props of the same name. Whether
 * the card shows and what it contains stay with those props.
 */
import { StyleSheet } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { MaterialSymbol } from '../symbols/MaterialSymbol';
import { DialogCard, type DialogProps } from './DialogCard';

/** A card at the foot of the screen that asks for a decision. */
export function MemberDialog(dialog: DialogProps) {
  const { colors } = useTheme();
  const { stitchWallet: pay, walletPage } = colors.semantic;
  const shadow = { offsetX: 0, offsetY: 4, blurRadius: 16, color: walletPage.cardShadow };
  return (
    <DialogCard
      {...dialog}
      animationType="fade"
      below={14}
      closeIcon={<MaterialSymbol name="close" size={18} color={pay.secondary} />}
      look={{
        ...styles,
        card: [styles.card, { boxShadow: [shadow] }],
        close: [styles.close, { backgroundColor: colors.surfaceContainerLow }],
      }}
    />
  );
}

/**
 * Holds the sizes that don't depend on the theme. The shadow and the close button's background
 * come from the current colours, so they are merged into `card` and `close` at each render.
 */
const styles = StyleSheet.create({
  scrim: { paddingHorizontal: 10 },
  card: { maxWidth: 520, borderRadius: 28, overflow: 'hidden' },
  handle: { width: 40, marginTop: 10, marginBottom: 6 },
  header: { minHeight: 58, gap: 12, paddingHorizontal: 20, paddingVertical: 12 },
  close: { width: 34, height: 34 },
  content: { padding: 20, gap: 14 },
});
