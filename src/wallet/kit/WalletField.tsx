/*
 * Shows labelled values in three forms: a row with the value at its end, one large amount, and a
 * group of cells. The row and the cells ask useIsTight how to arrange themselves, while the amount
 * keeps one form. Values arrive as finished text; nothing is formatted here.
 */
import { StyleSheet, View } from 'react-native';
import { layout, useIsTight } from './layout';
import { type Tint, useTint } from './tints';
import { Hint, WalletText } from './typography';

interface WalletFieldProps {
  label: string;
  value: string;
  strong?: boolean;
  /** Small and grey, like its label. */
  quiet?: boolean;
  /** Of the value. */
  tint?: Tint | undefined;
}

/** Where room is short, a value that does not fit beside its label goes under it, unbroken. */
export function WalletField({ label, value, strong = false, quiet, tint }: WalletFieldProps) {
  // A hook cannot be called conditionally, so muted stands in when there is no tint. Its colour is
  // then not used, and colorVariant decides.
  const { text: color } = useTint(tint ?? 'muted');
  const tight = useIsTight();
  // Strong beats quiet for size, but quiet still sets the grey: with both, the value is a bold h3
  // in the secondary colour.
  const unlessStrong = quiet ? 'caption' : 'body';
  // Label and value are read out as one element. With room, the label takes what is left and the
  // value at most 62% of the row. In a tight layout the row may wrap, and the automatic left
  // margin keeps the value at the right edge even on a line of its own.
  return (
    <View
      accessible
      accessibilityLabel={`${label}: ${value}`}
      style={tight ? layout.spread : styles.field}
    >
      <WalletText
        variant="bodySmall"
        colorVariant="secondary"
        style={tight ? layout.shrink : layout.free}
      >
        {label}
      </WalletText>
      <WalletText
        variant={strong ? 'h3' : unlessStrong}
        bold={strong}
        colorVariant={quiet ? 'secondary' : 'primary'}
        style={[styles.value, tight ? styles.ownLine : styles.half, tint && { color }]}
      >
        {value}
      </WalletText>
    </View>
  );
}

/**
 * The amount may grow with the system's text size to 1.2 times at most, which limits how soon a
 * long one breaks.
 */
export function WalletAmount({ label, value }: { label: string; value: string }) {
  return (
    <View>
      <WalletText variant="bodySmall" colorVariant="secondary">
        {label}
      </WalletText>
      <WalletText variant="hero" bold isNum maxFontSizeMultiplier={1.2}>
        {value}
      </WalletText>
    </View>
  );
}

/** Labelled values side by side, or one under another where they do not fit. */
export function Cells({
  cells,
}: {
  /**
   * Labels serve as keys, so they must differ within one group.
   */
  cells: { label: string; value: string; accent?: boolean; color?: string; light?: boolean }[];
}) {
  const tight = useIsTight();
  const action = useTint('action').text;
  // A colour given for a cell wins over accent, because the accent colour is only the default for
  // a missing one. With neither, the text keeps its normal colour.
  return (
    <View style={[styles.cells, !tight && styles.beside]}>
      {cells.map(({ label, value, accent, color = accent ? action : undefined, light }) => (
        <View
          key={label}
          accessible
          accessibilityLabel={`${label}: ${value}`}
          style={!tight && layout.free}
        >
          <Hint>{label}</Hint>
          <WalletText
            variant="h4"
            isNum
            style={[{ fontWeight: light ? '400' : '600' }, color !== undefined && { color }]}
          >
            {value}
          </WalletText>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  field: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  value: { textAlign: 'right' },
  half: { maxWidth: '62%' },
  ownLine: { maxWidth: '100%', marginLeft: 'auto' },
  cells: { alignSelf: 'stretch', gap: 10 },
  beside: { flexDirection: 'row' },
});
