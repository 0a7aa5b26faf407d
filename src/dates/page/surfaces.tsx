// Small shapes that need no page around them.
import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { DatesSourceSymbol, type DatesSymbolVariant } from '../../ui/symbols/DatesSourceSymbol';
import type { MaterialSymbolName } from '../../ui/symbols/materialSymbols';
import { warmCard } from '../common/warmCard';
import { DateText, type DateTone, useDateTones } from './DateText';

/** `warmCard` in the date tones, padded 16. */
export function WarmCard({ radius, style, ...view }: ViewProps & { readonly radius?: number }) {
  const { cardShadow, surface } = useDateTones();
  return <View {...view} style={[warmCard(cardShadow, surface, radius), styles.card, style]} />;
}

interface GlyphProps {
  readonly name: MaterialSymbolName;
  readonly size?: number;
  readonly tone?: DateTone;
  readonly color?: string | undefined;
  readonly variant?: DatesSymbolVariant | undefined;
}

export function Glyph({
  name,
  size = 18,
  tone = 'secondaryText',
  color,
  variant = 'outlined450',
}: GlyphProps) {
  const tones = useDateTones();
  return (
    <DatesSourceSymbol name={name} size={size} color={color ?? tones[tone]} variant={variant} />
  );
}

const PILL_TONES = {
  action: ['coralSoft', 'coral'],
  accent: ['coral', 'onAccent'],
  positive: ['positiveSoft', 'positive'],
  warning: ['warningSoft', 'warning'],
  neutral: ['track', 'secondaryText'],
  ended: ['endedSoft', 'tertiaryText'],
  surface: ['surface', 'primaryText'],
} as const satisfies Record<string, readonly [background: DateTone, ink: DateTone]>;

type PillTone = keyof typeof PILL_TONES;

interface PillProps {
  readonly tone?: PillTone;
  readonly icon?: MaterialSymbolName | undefined;
  readonly iconVariant?: DatesSymbolVariant;
  readonly children: ReactNode;
}

export function Pill({ tone = 'neutral', icon, iconVariant, children }: PillProps) {
  const [background, ink] = PILL_TONES[tone];
  const tones = useDateTones();
  return (
    <View style={[styles.pill, { backgroundColor: tones[background] }]}>
      {icon && <Glyph name={icon} size={14} tone={ink} variant={iconVariant} />}
      <DateText size={12} weight={600} tone={ink}>
        {children}
      </DateText>
    </View>
  );
}

export function Hairline({ color }: { readonly color?: string }) {
  const { hairline } = useDateTones();
  return <View style={[styles.hairline, { backgroundColor: color ?? hairline }]} />;
}

/** Its children side by side; with `wrap` those that do not fit go to the next line. */
export function Row({
  gap = 8,
  wrap = false,
  spread = false,
  style,
  ...view
}: ViewProps & { readonly gap?: number; readonly wrap?: boolean; readonly spread?: boolean }) {
  return (
    <View
      {...view}
      style={[styles.row, { gap }, wrap && styles.wrap, spread && styles.spread, style]}
    />
  );
}

/** The soft coral strip across the top of a card without padding; `radius` is the card's. */
export function Band({ radius, children }: { radius: number; children: ReactNode }) {
  const { coralSoft } = useDateTones();
  const corners = { borderTopLeftRadius: radius, borderTopRightRadius: radius };
  return (
    <Row wrap spread style={[styles.band, corners, { backgroundColor: coralSoft }]}>
      {children}
    </Row>
  );
}

const styles = StyleSheet.create({
  band: { paddingHorizontal: 16, paddingVertical: 10 },
  card: { padding: 16 },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    maxWidth: '100%',
    borderRadius: 16,
    paddingHorizontal: 10,
    paddingVertical: 4,
  },
  hairline: { height: 1, alignSelf: 'stretch' },
  row: { flexDirection: 'row', alignItems: 'center', maxWidth: '100%' },
  wrap: { flexWrap: 'wrap' },
  spread: { justifyContent: 'space-between' },
});
