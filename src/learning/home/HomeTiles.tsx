/*
 * Draws the entries of a learning tab in two forms: large tiles in a wrapping grid and small tools
 * in one shared card. Both take their words as text pairs, resolved by pick at render, and their
 * colours from a tone, and both share one glyph box. Layout flags from useHomeLayout switch the
 * flex basis, which decides how many fit in a row. The icon import is for its type alone and
 * leaves nothing in the running code.
 */
import type BookOpen from 'lucide-react-native/icons/book-open';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { type TextPair, useText } from '../../core/i18n/useText';
import { type MainTabGlyph, MainTabIcon } from '../../design/icons/MainTabIcon';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { HomeText, TitleAndHint } from './HomeText';
import { type Tone, useCardStyle, useHomeLayout, useTone } from './homeLook';

/** What a tile looks like and says. */
export interface TileFace {
  readonly title: TextPair;
  readonly hint?: TextPair;
  readonly badge?: TextPair;
  /** One of the app's own glyphs, or any other icon. */
  readonly glyph: MainTabGlyph | typeof BookOpen;
  readonly tone: Tone;
}

/**
 * The prop is renamed to a capital because JSX treats a lower-case tag as a built-in element. A
 * string names one of the app's own glyphs; anything else is rendered as a component. The box is
 * hidden from screen readers, as the tile around it carries the label.
 */
function GlyphTile({ glyph: Glyph, tone }: Pick<TileFace, 'glyph' | 'tone'>) {
  const { tint, ink } = useTone(tone);
  return (
    <View aria-hidden style={[styles.glyph, { backgroundColor: tint }]}>
      {typeof Glyph === 'string' ? (
        <MainTabIcon name={Glyph} size={22} color={ink} />
      ) : (
        <Glyph size={22} strokeWidth={1.7} color={ink} />
      )}
    </View>
  );
}

interface TileProps {
  readonly onPress: () => void;
  readonly testID: string;
}

interface CoreTileProps extends TileFace, TileProps {
  /**
   * Narrows the optional hint to a required one, because TitleAndHint picks from it without a
   * check.
   */
  readonly hint: TextPair;
  /** Stands at the bottom of the tile. */
  readonly children?: ReactNode;
}

/**
 * The rest props hold onPress and testID and go straight to the pressable. The label read aloud is
 * the title alone. In the style list wholeRow comes after tile, so its basis of 100% wins when the
 * layout is stacked.
 */
export function CoreTile({ title, hint, badge, glyph, tone, children, ...rest }: CoreTileProps) {
  const { pick } = useText();
  const { tint, ink } = useTone(tone);
  const card = useCardStyle();
  const { stacked } = useHomeLayout();
  return (
    <AppPressable
      role="button"
      aria-label={pick(title)}
      {...rest}
      style={[card, styles.tile, stacked && styles.wholeRow]}
    >
      <View style={styles.tileTop}>
        <GlyphTile glyph={glyph} tone={tone} />
        {badge && (
          <View style={[styles.badge, { backgroundColor: tint }]}>
            <HomeText medium size={10.5} color={ink} numberOfLines={1}>
              {pick(badge)}
            </HomeText>
          </View>
        )}
      </View>
      <View style={styles.tileTexts}>
        <TitleAndHint title={title} hint={hint} />
      </View>
      {children}
    </AppPressable>
  );
}

export function CoreGrid({ testID, children }: { testID?: string; children: ReactNode }) {
  return (
    <View testID={testID} style={styles.grid}>
      {children}
    </View>
  );
}

interface ToolTileProps extends Omit<TileFace, 'badge'>, TileProps {
  /** Shown at the corner of the icon. */
  readonly count?: number | undefined;
}

/**
 * The hint is never drawn here; it is passed on as the accessibility hint, and a tool without one
 * passes undefined. The count is tested against undefined and not for truth, so 0 still shows a
 * badge. That badge is placed absolutely inside the view that wraps the glyph, so it follows the
 * icon's corner and not the tile's.
 */
export function ToolTile({ title, hint, count, glyph, tone, ...rest }: ToolTileProps) {
  const { mainTabs, learningHome } = useTheme().colors.semantic;
  const { pick } = useText();
  const { stacked } = useHomeLayout();
  return (
    <AppPressable
      role="button"
      aria-label={pick(title)}
      accessibilityHint={hint && pick(hint)}
      {...rest}
      style={[styles.tool, stacked && styles.halfRow]}
    >
      <View>
        <GlyphTile glyph={glyph} tone={tone} />
        {count !== undefined && (
          <View
            testID={`${rest.testID}-count`}
            style={[
              styles.count,
              { backgroundColor: learningHome.badge, borderColor: mainTabs.surface },
            ]}
          >
            <AppText
              bold
              isNum
              maxFontSizeMultiplier={1.3}
              style={[styles.digits, { color: learningHome.onBadge }]}
            >
              {count}
            </AppText>
          </View>
        )}
      </View>
      <HomeText center medium size={12}>
        {pick(title)}
      </HomeText>
    </AppPressable>
  );
}

export function ToolRow({ children }: { readonly children: ReactNode }) {
  return <View style={[useCardStyle(), styles.tools]}>{children}</View>;
}

/**
 * Two tiles at 47% leave 6% of the row for the gap of 12: in a grid 300 wide, 141 + 12 + 141 = 294
 * fits, and flexGrow takes up the rest, whereas 50% would come to 312 and wrap. The tool row has
 * no gap, so 25% gives exactly four in a row and 50% gives two.
 */
const styles = StyleSheet.create({
  glyph: {
    width: 42,
    height: 42,
    borderRadius: 14,
    alignItems: 'center',
    justifyContent: 'center',
  },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  tile: { flexBasis: '47%', flexGrow: 1, minWidth: 0, gap: 10, padding: 12 },
  wholeRow: { flexBasis: '100%' },
  tileTop: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    justifyContent: 'space-between',
    gap: 6,
  },
  tileTexts: { flexGrow: 1, gap: 2 },
  badge: { flexShrink: 1, paddingHorizontal: 8, paddingVertical: 2, borderRadius: 999 },
  tools: { flexDirection: 'row', flexWrap: 'wrap', padding: 6 },
  tool: {
    flexBasis: '25%',
    flexGrow: 1,
    minWidth: 0,
    alignItems: 'center',
    gap: 6,
    paddingVertical: 10,
    paddingHorizontal: 2,
    borderRadius: 14,
  },
  halfRow: { flexBasis: '50%' },
  count: {
    position: 'absolute',
    top: -7,
    right: -11,
    minWidth: 22,
    alignItems: 'center',
    paddingHorizontal: 4,
    borderWidth: 2,
    borderRadius: 999,
  },
  digits: { fontSize: 11, lineHeight: 16 },
});
