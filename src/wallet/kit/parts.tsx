// The small things that the wallet's pages are put together from, beside the eight pieces.
import { Children, Fragment, isValidElement, type ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { useFontScale } from '../../design/typography/useFontScale';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { MaterialSymbol } from '../../ui/symbols/MaterialSymbol';
import type { MaterialSymbolName } from '../../ui/symbols/materialSymbols';
import { WalletCard, WalletDivider } from './pieces';
import { type Tint, useTint } from './tints';

/** Two columns side by side would leave each too little room. */
export function useIsTight(): boolean {
  // Both values come from hooks, so a component using this renders again when the window is turned
  // or resized. Large text counts as tight even on a wide window, since it is the room per word
  // that matters.
  const { width } = useWindowDimensions();
  return useFontScale() > 1.2 || width < 360;
}

/**
 * The minWidth of 0 in free lets a long text shrink below its content's width instead of pushing
 * its neighbours out. Spread wraps, so its second item drops to a new line when the two do not
 * fit.
 */
export const layout = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  wrap: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  spread: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
  },
  free: { flex: 1, minWidth: 0 },
  shrink: { flexShrink: 1, maxWidth: '100%' },
  centred: { alignItems: 'center', gap: 10 },
  column: { gap: 16 },
  target: { minWidth: 48, minHeight: 48, alignItems: 'center', justifyContent: 'center' },
});

/**
 * Takes a plain string, and carries the heading role so that screen readers can jump to it. The
 * shrink style keeps a long title inside a row that it shares with something else.
 */
export const Heading = ({ children, center = false }: { children: string; center?: boolean }) => (
  <AppText role="heading" variant="h3" bold center={center} style={layout.shrink}>
    {children}
  </AppText>
);

export const Hint = ({ children, center = false }: { children: string; center?: boolean }) => (
  <AppText variant="caption" colorVariant="secondary" center={center} style={layout.shrink}>
    {children}
  </AppText>
);

/** A large figure. It is large enough already, and would break in the middle if it grew further. */
export function Figure({ text, tint }: { text: string; tint?: Tint | undefined }) {
  // The fallback only satisfies the hook: without a tint the colour is not applied, and the figure
  // keeps the colour AppText gives it.
  const { text: color } = useTint(tint ?? 'action');
  return (
    <AppText
      variant="display"
      bold
      isNum
      maxFontSizeMultiplier={1.2}
      style={[layout.shrink, tint && { color }]}
    >
      {text}
    </AppText>
  );
}

/**
 * A bare symbol in the text shade of its tint, so it matches words of the same tint beside it.
 * Disc is the form with a ground.
 */
export function Glyph({
  name,
  tint = 'muted',
  size = 18,
}: {
  name: MaterialSymbolName;
  tint?: Tint;
  size?: number;
}) {
  return <MaterialSymbol name={name} size={size} color={useTint(tint).text} />;
}

/**
 * Two pairs compete here: a letter replaces the symbol, and colors replaces the tint. The symbol
 * is required even where a letter is given.
 */
interface DiscProps {
  symbol: MaterialSymbolName;
  /** Stands in the symbol's place. */
  letter?: string | undefined;
  tint?: Tint;
  /**
   * Replaces both shades at once, so ground and ink cannot come from different sources.
   */
  colors?: { container: string; text: string };
  size?: number;
}

export function Disc({ symbol, letter, tint = 'action', colors, size = 40 }: DiscProps) {
  // Called even when colors is given, because hooks must run in the same order on each render.
  const tinted = useTint(tint);
  const { container, text } = colors ?? tinted;
  // Everything follows from size: 40 gives a radius of 20, which makes a circle, and a symbol of
  // 20. The letter ignores the system's text size, since the circle does not grow with it. The
  // disc is hidden from screen readers, so its meaning has to be given in text nearby.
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
        <AppText variant="h3" bold allowFontScaling={false} style={{ color: text }}>
          {letter}
        </AppText>
      )}
    </View>
  );
}

/**
 * Ground and ink come from the same tint. The chip is as wide as its text needs, up to the width
 * of its parent, where the text breaks.
 */
export function Chip({ text, tint }: { text: string; tint: Tint }) {
  const { container, text: color } = useTint(tint);
  return (
    <View style={[styles.chip, { backgroundColor: container }]}>
      <AppText variant="caption" medium style={{ color }}>
        {text}
      </AppText>
    </View>
  );
}

/**
 * The symbol keeps its size while the hint may shrink and break, and the pair is centred as a
 * whole.
 */
export function SymbolHint({ symbol, children }: { symbol: MaterialSymbolName; children: string }) {
  return (
    <View style={styles.symbolHint}>
      <Glyph name={symbol} size={16} />
      <Hint>{children}</Hint>
    </View>
  );
}

/** Puts a hairline between its children. */
export function Divided({ children }: { children: ReactNode }) {
  // Children that are null or false are dropped before counting, so three visible rows get two
  // lines and a single row none. The key of each element moves up to the fragment, which keeps a
  // row's state when others come or go; bare text has no key and falls back to its index.
  return Children.toArray(children).map((child, index) => (
    <Fragment key={isValidElement(child) ? child.key : index}>
      {index > 0 && <WalletDivider />}
      {child}
    </Fragment>
  ));
}

/** Lines under a heading, which may carry something at its end. */
export function Section({
  title,
  aside,
  children,
}: {
  title: string;
  aside?: ReactNode;
  children: ReactNode;
}) {
  // The heading row is outside Divided, so there is no hairline between it and the first child.
  return (
    <WalletCard>
      <View style={layout.spread}>
        <Heading>{title}</Heading>
        {aside}
      </View>
      <Divided>{children}</Divided>
    </WalletCard>
  );
}

/**
 * Everything is centred in one column, and the children follow the heading directly, with the gap
 * of 10 from layout.centred between them.
 */
export function Summary({
  symbol,
  tint = 'action',
  title,
  children,
}: {
  symbol: MaterialSymbolName;
  tint?: Tint;
  title: string;
  children?: ReactNode;
}) {
  return (
    <WalletCard style={layout.centred}>
      <Disc symbol={symbol} tint={tint} size={56} />
      <Heading center>{title}</Heading>
      {children}
    </WalletCard>
  );
}

/** Labelled values side by side, or one under another where they do not fit. */
export function Cells({
  cells,
}: {
  /**
   * The label is also the React key, so two cells of one group must not share it.
   */
  cells: { label: string; value: string; color?: string; light?: boolean }[];
}) {
  const tight = useIsTight();
  // Beside one another, the cells get equal widths through layout.free. When tight, the row
  // direction and that style are both left out, and the cells stack at full width. Each cell is
  // read out as one element, label first.
  return (
    <View style={[styles.cells, !tight && styles.beside]}>
      {cells.map(({ label, value, color, light }) => (
        <View
          key={label}
          accessible
          accessibilityLabel={`${label}: ${value}`}
          style={!tight && layout.free}
        >
          <Hint>{label}</Hint>
          <AppText
            variant="h4"
            isNum
            style={[{ fontWeight: light ? '400' : '600' }, color !== undefined && { color }]}
          >
            {value}
          </AppText>
        </View>
      ))}
    </View>
  );
}

/**
 * A row of tabs that keeps no selection of its own: a tap reports the key, and the highlight moves
 * only when the owner passes a new selected.
 */
export function Segments<Key extends string>({
  tabs,
  selected,
  onSelect,
}: {
  tabs: readonly (readonly [key: Key, label: string])[];
  /**
   * A plain string and not Key, so a value that matches no tab is allowed; no tab is raised then.
   */
  selected: string;
  onSelect: (key: Key) => void;
}) {
  const { ui, stitchWallet } = useTheme().colors.semantic;
  // At the normal text size three share one row, and a long label breaks instead.
  const equal = useFontScale() <= 1 && { flexBasis: 0 };
  // Lifts the chosen tab off the grey strip. Colour and weight of its label change as well, and
  // aria-selected tells screen readers the same.
  const raised = {
    backgroundColor: ui.surface,
    boxShadow: [{ offsetX: 0, offsetY: 1, blurRadius: 3, color: stitchWallet.shadow }],
  };
  // With a basis of 0 the tabs share the row evenly but keep their minimum of 96. Three of them
  // need 3 × 96 + 2 × 4 gap + 2 × 4 padding = 304; a strip 340 wide gives each 108, and a narrower
  // one than 304 wraps. At larger text the basis is the label's own width, so long labels wrap
  // sooner.
  return (
    <View role="tablist" style={[styles.segments, { backgroundColor: stitchWallet.divider }]}>
      {tabs.map(([key, label]) => (
        <AppPressable
          key={key}
          role="tab"
          aria-selected={key === selected}
          accessibilityLabel={label}
          onPress={() => onSelect(key)}
          style={[styles.segment, equal, key === selected && raised]}
        >
          <AppText
            center
            bold={key === selected}
            colorVariant="secondary"
            style={key === selected && { color: stitchWallet.active }}
          >
            {label}
          </AppText>
        </AppPressable>
      ))}
    </View>
  );
}

/**
 * A segment's maxWidth keeps one long label within the strip, and its minHeight lets it grow when
 * the label takes more lines.
 */
const styles = StyleSheet.create({
  disc: { alignItems: 'center', justifyContent: 'center' },
  chip: { maxWidth: '100%', paddingHorizontal: 8, paddingVertical: 2, borderRadius: 10 },
  symbolHint: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  cells: { alignSelf: 'stretch', gap: 10 },
  beside: { flexDirection: 'row' },
  segments: { flexDirection: 'row', flexWrap: 'wrap', gap: 4, padding: 4, borderRadius: 16 },
  segment: {
    flexGrow: 1,
    minWidth: 96,
    minHeight: 44,
    maxWidth: '100%',
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderRadius: 12,
  },
});
