/*
 * Draws the wallet's symbols, alone or on a disc, a tile or a chip, and beside a hint. A tint name
 * goes through useTint, which turns it into theme colours, so callers name a meaning and not a
 * colour. Glyph is the common base for the symbols, except in Disc, which can be given colours of
 * its own.
 */
import { StyleSheet, View } from 'react-native';
import { MaterialSymbol } from '../../ui/symbols/MaterialSymbol';
import type { MaterialSymbolName } from '../../ui/symbols/materialSymbols';
import { layout } from './layout';
import { type Tint, useTint } from './tints';
import { Hint, WalletText } from './typography';

export function Glyph({
  name,
  tint = 'muted',
  size = 18,
}: {
  name: MaterialSymbolName;
  tint?: Tint;
  size?: number;
}) {
  // Uses the tint's text colour, the one meant to be read on the tint's container.
  return <MaterialSymbol name={name} size={size} color={useTint(tint).text} />;
}

interface DiscProps {
  symbol: MaterialSymbolName;
  /** Stands in the symbol's place. */
  letter?: string | undefined;
  tint?: Tint;
  /**
   * Replaces the colours of the tint as a pair, so the two have to be readable on each other.
   */
  colors?: { container: string; text: string };
  size?: number;
}

/**
 * Hidden from screen readers, as is Tile, so the text beside it has to carry the meaning.
 */
export function Disc({ symbol, letter, tint = 'action', colors, size = 40 }: DiscProps) {
  // Called even when colors is given, because a hook may not be skipped on some renders.
  const tinted = useTint(tint);
  const { container, text } = colors ?? tinted;
  // Everything follows from size: 40 gives a radius of 20, hence a circle, and a symbol of 20.
  // Only an undefined letter brings the symbol back; an empty one leaves the disc blank. The
  // letter ignores the system's font scaling, as the disc would not grow with it.
  return (
    <View
      aria-hidden
      style={[
        styles.disc,
        { width: size, height: size, borderRadius: size / 2, backgroundColor: container },
      ]}
    >
      {letter === undefined ? (
        <MaterialSymbol name={symbol} size={size / 2} color={text} />
      ) : (
        <WalletText variant="h3" bold allowFontScaling={false} style={{ color: text }}>
          {letter}
        </WalletText>
      )}
    </View>
  );
}

/** A symbol on a muted square, for lists whose rows are told apart by it alone. */
export function Tile({
  symbol,
  tint,
  size = 40,
}: {
  symbol: MaterialSymbolName;
  tint: Tint;
  size?: number;
}) {
  // The square is muted whatever the tint, which colours the symbol alone. Its radius stays 14 at
  // every size, so a tile of 28 or less would come out round.
  const { container } = useTint('muted');
  return (
    <View
      aria-hidden
      style={[
        styles.disc,
        { width: size, height: size, borderRadius: 14, backgroundColor: container },
      ]}
    >
      <Glyph name={symbol} tint={tint} size={size / 2} />
    </View>
  );
}

export function Chip({
  text,
  tint,
  symbol,
  dot = false,
}: {
  text: string;
  tint: Tint;
  symbol?: MaterialSymbolName;
  dot?: boolean;
}) {
  // Symbol, dot and words share the tint's text colour. The symbol and the dot do not exclude each
  // other. A long text shrinks within the chip, which grows no wider than its parent.
  const { container, text: color } = useTint(tint);
  return (
    <View style={[styles.chip, { backgroundColor: container }]}>
      {symbol && <Glyph name={symbol} tint={tint} size={14} />}
      {dot && <View style={[styles.dot, { backgroundColor: color }]} />}
      <WalletText variant="caption" medium style={[layout.shrink, { color }]}>
        {text}
      </WalletText>
    </View>
  );
}

export function SymbolHint({ symbol, children }: { symbol: MaterialSymbolName; children: string }) {
  return (
    <View style={styles.symbolHint}>
      <Glyph name={symbol} size={16} />
      <Hint>{children}</Hint>
    </View>
  );
}

/**
 * The disc style only centres its content; Disc and Tile add their own size and radius.
 */
const styles = StyleSheet.create({
  disc: { alignItems: 'center', justifyContent: 'center' },
  dot: { width: 6, height: 6, borderRadius: 3 },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    maxWidth: '100%',
    paddingHorizontal: 8,
    paddingVertical: 2,
    borderRadius: 10,
  },
  symbolHint: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
});
