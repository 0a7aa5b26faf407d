import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { type MainTabGlyph, MainTabIcon } from '../../design/icons/MainTabIcon';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { HomeText } from './HomeText';
import { type Tone, useCardStyle, useHomeLayout, useTone } from './homeLook';

/** One of the app's own glyphs, or any other icon, drawn in the given colour. */
export type Glyph = MainTabGlyph | ((color: string) => ReactNode);

function GlyphTile({ glyph, tone }: { readonly glyph: Glyph; readonly tone: Tone }) {
  const { tint, ink } = useTone(tone);
  return (
    <View aria-hidden style={[styles.glyph, { backgroundColor: tint }]}>
      {typeof glyph === 'function' ? (
        glyph(ink)
      ) : (
        <MainTabIcon name={glyph} size={22} color={ink} />
      )}
    </View>
  );
}

interface TileProps {
  readonly title: string;
  readonly glyph: Glyph;
  readonly tone: Tone;
  readonly onPress: () => void;
  readonly testID: string;
}

interface CoreTileProps extends TileProps {
  readonly hint: string;
  readonly badge?: string | undefined;
  /** Stands at the bottom of the tile. */
  readonly children?: ReactNode;
}

export function CoreTile({ title, hint, badge, glyph, tone, children, ...rest }: CoreTileProps) {
  const { body } = useTheme().colors.semantic.mainTabs;
  const { tint, ink } = useTone(tone);
  const card = useCardStyle();
  const { stacked } = useHomeLayout();
  return (
    <AppPressable
      role="button"
      aria-label={title}
      {...rest}
      style={[card, styles.tile, stacked && styles.wholeRow]}
    >
      <View style={styles.tileTop}>
        <GlyphTile glyph={glyph} tone={tone} />
        {badge ? (
          <View style={[styles.badge, { backgroundColor: tint }]}>
            <HomeText medium size={10.5} color={ink} numberOfLines={1}>
              {badge}
            </HomeText>
          </View>
        ) : null}
      </View>
      <View style={styles.tileTexts}>
        <HomeText bold size={15}>
          {title}
        </HomeText>
        <HomeText size={12} color={body}>
          {hint}
        </HomeText>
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

interface ToolTileProps extends TileProps {
  readonly hint?: string | undefined;
  /** Shown at the corner of the icon. */
  readonly count?: number | undefined;
}

export function ToolTile({ title, hint, count, glyph, tone, ...rest }: ToolTileProps) {
  const { mainTabs, learningHome } = useTheme().colors.semantic;
  const { stacked } = useHomeLayout();
  return (
    <AppPressable
      role="button"
      aria-label={title}
      accessibilityHint={hint}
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
        {title}
      </HomeText>
    </AppPressable>
  );
}

export function ToolRow({ children }: { readonly children: ReactNode }) {
  return <View style={[useCardStyle(), styles.tools]}>{children}</View>;
}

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
