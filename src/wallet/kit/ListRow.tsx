import { Children, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppPressable } from '../../ui/pressable/AppPressable';
import type { MaterialSymbolName } from '../../ui/symbols/materialSymbols';
import { layout, useIsTight } from './layout';
import { Chip, Glyph } from './symbols';
import { type Tint, useTint } from './tints';
import { Hint, WalletText } from './typography';
import { Divided, WalletCard } from './WalletCard';

export interface ListRowProps {
  leading: ReactNode;
  title: string;
  /** A name rather than a kind of record. */
  largeTitle?: boolean;
  /** Longer titles are cut. Where room is short, there is always a second line. */
  titleLines?: 1 | 2;
  /** Small lines under the title, also with a symbol between two words. */
  lines?: (string | readonly [before: string, symbol: MaterialSymbolName, after: string])[];
  /** Under these lines; a `chip` stands under the amount. */
  badge?: { text: string; tint: Tint };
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
  minHeight?: number;
  label: string;
  disabled?: boolean;
  testID?: string | undefined;
  onPress: () => void;
}

/** One record of any list. Where room is short, the amount goes under the title. */
export function ListRow({
  leading,
  title,
  largeTitle,
  titleLines = 2,
  lines = [],
  badge,
  problem,
  amount,
  amountTint,
  amountColor,
  struck,
  note,
  chip,
  chevron,
  stacked,
  minHeight = 68,
  label,
  ...press
}: ListRowProps) {
  const isTight = useIsTight();
  const isStacked = isTight || stacked;
  const tinted = useTint(amountTint ?? 'muted').text;
  const color = amountColor ?? (amountTint && tinted);
  const texts = lines.map((line) => (typeof line === 'string' ? line : `${line[0]} ${line[2]}`));
  const spoken = [title, amount, (chip ?? badge)?.text, problem, ...texts, note].filter(
    (part) => part && !label.includes(part),
  );
  return (
    <AppPressable
      role="button"
      accessibilityLabel={label}
      accessibilityHint={spoken.join(', ')}
      {...press}
      style={[styles.row, { minHeight }]}
    >
      {leading}
      <View style={[layout.free, isStacked ? styles.stacked : layout.row]}>
        <View style={[styles.texts, !isStacked && layout.free]}>
          <WalletText
            variant={largeTitle ? 'h3' : 'body'}
            bold
            numberOfLines={isTight ? 2 : titleLines}
          >
            {title}
          </WalletText>
          {problem ? (
            <WalletText variant="caption" colorVariant="error" numberOfLines={2}>
              {problem}
            </WalletText>
          ) : null}
          {lines.map((line) =>
            typeof line === 'string' ? (
              <Hint key={line}>{line}</Hint>
            ) : (
              <View key={line[2]} style={[layout.row, styles.line]}>
                <Hint>{line[0]}</Hint>
                <Glyph name={line[1]} size={14} />
                <Hint>{line[2]}</Hint>
              </View>
            ),
          )}
          {badge && (
            <View style={layout.row}>
              <Chip {...badge} />
            </View>
          )}
        </View>
        {amount !== undefined && (
          <View style={[styles.texts, isStacked ? styles.below : styles.end]}>
            <WalletText
              variant="h4"
              bold
              isNum
              style={[layout.shrink, color !== undefined && { color }, struck && styles.struck]}
            >
              {amount}
            </WalletText>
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
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 12 },
  line: { flexWrap: 'wrap', gap: 4 },
  stacked: { gap: 4 },
  texts: { gap: 3 },
  below: { alignItems: 'flex-start' },
  end: { maxWidth: '48%', alignItems: 'flex-end' },
  struck: { textDecorationLine: 'line-through' },
});
