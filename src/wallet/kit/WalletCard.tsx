/*
 * Supplies the wallet's surface and the ways to fill it. The colours, border and shadow come from
 * a hook, so that pressables can look like cards without being wrapped in one. Section puts a
 * heading row on such a card and passes its children through Divided, which sets the hairlines
 * between them.
 */
import { Children, Fragment, isValidElement, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import type { MaterialSymbolName } from '../../ui/symbols/materialSymbols';
import { layout } from './layout';
import { Glyph } from './symbols';
import { Heading, Hint } from './typography';

/**
 * Holds only what depends on the theme or makes the surface; radius and padding are left to each
 * user of the hook.
 */
export function useCardLook(): ViewStyle {
  const { ui, walletPage } = useTheme().colors.semantic;
  return {
    backgroundColor: ui.surface,
    borderColor: ui.divider,
    borderWidth: 1,
    boxShadow: [{ offsetX: 0, offsetY: 4, blurRadius: 16, color: walletPage.cardShadow }],
  };
}

/**
 * The caller's style comes last, so it wins: layout.centred, for one, turns the gap of 14 into 10.
 */
export function WalletCard({
  children,
  style,
  testID,
}: {
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}) {
  return (
    <View testID={testID} style={[styles.card, useCardLook(), style]}>
      {children}
    </View>
  );
}

export function WalletDivider() {
  return (
    <View
      style={{
        height: StyleSheet.hairlineWidth,
        backgroundColor: useTheme().colors.semantic.ui.divider,
      }}
    />
  );
}

/** Puts a hairline between its children. */
export function Divided({ children }: { children: ReactNode }) {
  // toArray drops null, undefined and booleans, so a child that is switched off leaves no stray
  // hairline. For A, false, B it returns two children with keys from places 0 and 2, and one line
  // is drawn; when the middle one appears, A and B keep their keys and their state. A fragment
  // passed as a child counts as one.
  return Children.toArray(children).map((child, index) => (
    <Fragment key={isValidElement(child) ? child.key : index}>
      {index > 0 && <WalletDivider />}
      {child}
    </Fragment>
  ));
}

/** Lines under a heading, which may carry a mark before it and something at its end. */
export function Section({
  title,
  subtitle,
  mark,
  aside,
  children,
}: {
  title: string;
  subtitle?: string;
  mark?: MaterialSymbolName;
  aside?: ReactNode;
  children: ReactNode;
}) {
  // The title's side may shrink, and the row wraps, so a wide aside moves to its own line. Divided
  // adds no view around its children, so the card's gap falls on both sides of each hairline.
  return (
    <WalletCard>
      <View style={layout.spread}>
        <View style={[layout.row, layout.shrink]}>
          {mark && <Glyph name={mark} tint="success" size={20} />}
          <View style={layout.shrink}>
            <Heading>{title}</Heading>
            {subtitle !== undefined && <Hint>{subtitle}</Hint>}
          </View>
        </View>
        {aside}
      </View>
      <Divided>{children}</Divided>
    </WalletCard>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: 22, padding: 20, gap: 14 },
});
