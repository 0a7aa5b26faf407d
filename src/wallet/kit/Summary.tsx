/*
 * Builds the centred card at the head of a page: a large symbol with an optional check, a heading
 * and whatever the caller adds below. Its coloured ground is a separate component, so another card
 * can use it too. The ground is laid out absolutely and takes no part in the card's column or its
 * gaps.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppGradient } from '../../ui/gradient/AppGradient';
import type { MaterialSymbolName } from '../../ui/symbols/materialSymbols';
import { layout } from './layout';
import { Disc } from './symbols';
import type { Tint } from './tints';
import { Heading } from './typography';
import { WalletCard } from './WalletCard';

/**
 * CardGlow has to stay the first child, since later siblings are painted over it. The inner View
 * takes the size of the 56 wide disc, so the check is placed against the disc and not against the
 * card.
 */
export function Summary({
  symbol,
  tint = 'action',
  badge,
  title,
  children,
}: {
  symbol: MaterialSymbolName;
  tint?: Tint;
  /** A small check of this tint on the symbol. */
  badge?: Tint;
  title: string;
  children?: ReactNode;
}) {
  return (
    <WalletCard style={layout.centred}>
      <CardGlow />
      <View>
        <Disc symbol={symbol} tint={tint} size={56} />
        {badge && (
          <View style={styles.badge}>
            <Disc symbol="check" tint={badge} size={22} />
          </View>
        )}
      </View>
      <Heading center>{title}</Heading>
      {children}
    </WalletCard>
  );
}

/** The ground of a card that says what its page is about. */
export function CardGlow() {
  const { stitchWallet, ui } = useTheme().colors.semantic;
  // Decoration only, so it is hidden from screen readers. The gradient comes first and the
  // half-transparent circle lies on top of it.
  return (
    <View aria-hidden style={styles.glow}>
      <AppGradient start={stitchWallet.activeSurface} end={ui.surface} />
      <View style={[styles.moon, { backgroundColor: stitchWallet.activeTonal }]} />
    </View>
  );
}

/**
 * The glow's radius of 21 is the card's 22 less its border of 1, so the corners follow the inner
 * edge. Clipping matters for the moon: of its 128 by 128 square, 48 stick out above and 32 to the
 * right, which leaves 96 by 80 in view.
 */
const styles = StyleSheet.create({
  badge: { position: 'absolute', right: -4, bottom: -4 },
  glow: { ...StyleSheet.absoluteFill, overflow: 'hidden', borderRadius: 21 },
  moon: {
    position: 'absolute',
    top: -48,
    right: -32,
    width: 128,
    height: 128,
    borderRadius: 64,
    opacity: 0.5,
  },
});
