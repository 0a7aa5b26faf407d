/*
 * Turns the name of a tint into three theme colours, so that components need not know where in the
 * theme each set is kept.
 */
import { useTheme } from '../../design/theme/ThemeProvider';

export type Tone = 'info' | 'success' | 'warning' | 'error';
export type Tint = Tone | 'action' | 'muted';

/** Background, border and text of something tinted. */
export function useTint(tint: Tint): { container: string; color: string; text: string } {
  const { status, semantic, onSurfaceVariant } = useTheme().colors;
  const { ui, stitchWallet: pay, walletStatus: own } = semantic;
  if (tint === 'error') return status.error;
  if (tint === 'muted')
    return { container: ui.surfaceMuted, color: ui.divider, text: onSurfaceVariant };
  if (tint === 'action' || tint === 'info')
    return { container: pay.activeSurface, color: pay.activeOutline, text: pay.active };
  // Only success and warning get this far, and their names build the keys: warning reads
  // warningSurface, warningOutline and warningInk. A tint added to the type needs those three
  // colours or a branch above.
  return {
    container: own[`${tint}Surface`],
    color: own[`${tint}Outline`],
    text: own[`${tint}Ink`],
  };
}
