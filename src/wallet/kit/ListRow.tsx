import { Children, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppText } from '../../design/typography/AppText';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { Chip, Divided, Glyph, Hint, layout, useIsTight } from './parts';
import { WalletCard } from './pieces';
import { type Tint, useTint } from './tints';

export interface ListRowProps {
  leading: ReactNode;
  title: string;
  /** Small lines under the title. */
  lines?: string[];
  /** A line of them that tells of a failure. */
  problem?: string | undefined;
  amount?: string;
  amountTint?: Tint | undefined;
  amountColor?: string | undefined;
  struck?: boolean;
  /** A small line under the amount. */
  note?: string | undefined;
  chip?: { text: string; tint: Tint } | undefined;
  chevron?: boolean;
  stacked?: boolean;
  label: string;
  disabled?: boolean;
  testID?: string | undefined;
  onPress: () => void;
}

/** One record of any list. Where room is short, the amount goes under the title. */
export function ListRow({
  leading,
  title,
  lines = [],
  problem,
  amount,
  amountTint,
  amountColor,
  struck,
  note,
  chip,
  chevron,
  stacked,
  label,
  ...press
}: ListRowProps) {
  const isStacked = useIsTight() || stacked;
  const tinted = useTint(amountTint ?? 'muted').text;
  const color = amountColor ?? (amountTint && tinted);
  const spoken = [title, amount, chip?.text, problem, ...lines, note].filter(
    (part) => part && !label.includes(part),
  );
  return (
    <AppPressable
      role="button"
      accessibilityLabel={label}
      accessibilityHint={spoken.join(', ')}
      {...press}
      style={styles.row}
    >
      {leading}
      <View style={[layout.free, isStacked ? styles.stacked : layout.row]}>
        <View style={[styles.texts, !isStacked && layout.free]}>
          <AppText bold>{title}</AppText>
          {problem ? (
            <AppText variant="caption" colorVariant="error">
              {problem}
            </AppText>
          ) : null}
          {lines.map((line) => (
            <Hint key={line}>{line}</Hint>
          ))}
        </View>
        {amount !== undefined && (
          <View style={[styles.texts, isStacked ? styles.below : styles.end]}>
            <AppText
              variant="h4"
              bold
              isNum
              style={[layout.shrink, color !== undefined && { color }, struck && styles.struck]}
            >
              {amount}
            </AppText>
            {chip && <Chip tint={chip.tint} text={chip.text} />}
            {note ? <Hint>{note}</Hint> : null}
          </View>
        )}
      </View>
      {chevron && <Glyph name="chevron_right" />}
    </AppPressable>
  );
}

/** A card of rows; nothing without any. */
export function RowCard({ children }: { children: ReactNode }) {
  if (Children.toArray(children).length === 0) return null;
  return (
    <WalletCard style={styles.card}>
      <Divided>{children}</Divided>
    </WalletCard>
  );
}

const styles = StyleSheet.create({
  card: { paddingVertical: 2, paddingHorizontal: 14, gap: 0 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 60, paddingVertical: 12 },
  stacked: { gap: 4 },
  texts: { gap: 3 },
  below: { alignItems: 'flex-start' },
  end: { maxWidth: '52%', alignItems: 'flex-end' },
  struck: { textDecorationLine: 'line-through' },
});
